import { Component, computed, input } from '@angular/core';

/** What `ion-icon` styles its drawings with. */
const STYLE =
  '<style>.ionicon{stroke:#000}.ionicon-fill-none{fill:none}.ionicon-stroke-width{stroke-width:32px}</style>';

/** One of ionicons' drawings, for rows that come by the hundred: there an `ion-icon` each would hold up the screen. */
@Component({
  selector: 'list-icon',
  template: '',
  styles: `
    :host {
      display: block;
      flex: none;
      width: 1em;
      height: 1em;
      background: currentcolor;
      mask: center / contain no-repeat;
    }

    @media (forced-colors: active) {
      :host {
        forced-color-adjust: none;
        background: CanvasText;
      }
    }
  `,
  host: { 'aria-hidden': 'true', '[style.mask-image]': 'image()' },
})
export class ListIcon {
  readonly icon = input.required<string>();
  protected readonly image = computed(() => {
    const drawing = this.icon().slice(this.icon().indexOf('<')).replace('</svg>', `${STYLE}</svg>`);
    return `url("data:image/svg+xml,${encodeURIComponent(drawing)}")`;
  });
}
