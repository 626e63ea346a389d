import { Component, computed, input } from '@angular/core';
import { correction, generate } from 'lean-qr';
import { toSvgPath } from 'lean-qr/extras/svg';

/** Without this much white around it a scanner doesn't see the code. */
const MARGIN = 4;
const LEVEL = { minCorrectionLevel: correction.M, maxCorrectionLevel: correction.M };

/** A text as a QR code, as large as its place. */
@Component({
  selector: 'qr-code',
  template: `
    <svg role="img" aria-label="QR Code" shape-rendering="crispEdges" [attr.viewBox]="drawing().frame">
      <path [attr.d]="drawing().path" />
    </svg>
  `,
  styles: `
    :host {
      display: block;
      aspect-ratio: 1;
      background: #fff;
      fill: #000;
      forced-color-adjust: none;
    }

    svg {
      display: block;
    }
  `,
})
export class QrCode {
  readonly text = input.required<string>();

  protected readonly drawing = computed(() => {
    const code = generate(this.text(), LEVEL);
    const size = code.size + 2 * MARGIN;
    return { path: toSvgPath(code), frame: `${-MARGIN} ${-MARGIN} ${size} ${size}` };
  });
}
