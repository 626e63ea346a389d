import { Component, computed, input } from '@angular/core';
import type { Size } from '../../providers/files/picture-size';
import type { Shape } from '../../providers/pictures/mark-shapes';
import { markingArea } from '../../providers/pictures/marks';

/** The marks on a picture, as they will be drawn into it. Stands inside a `zoom-picture`. */
@Component({
  selector: 'svg[pictureMarks]',
  template: `
    @for (mark of pictureMarks(); track $index) {
      <svg:path
        [attr.d]="mark.path"
        [attr.fill]="mark.fill"
        [attr.stroke]="mark.stroke"
        [attr.stroke-width]="mark.strokeWidth"
      />
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0;
      width: 100%;
      height: 100%;
      stroke-linejoin: round;
    }
  `,
  host: { 'aria-hidden': 'true', '[attr.viewBox]': 'viewBox()' },
})
export class PictureMarks {
  readonly pictureMarks = input.required<readonly Shape[]>();
  readonly pictureSize = input.required<Size>();

  protected readonly viewBox = computed(() => {
    const { width, height } = markingArea(this.pictureSize());
    return `0 0 ${width} ${height}`;
  });
}
