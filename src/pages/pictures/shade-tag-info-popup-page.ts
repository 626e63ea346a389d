import { Component } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DialogFrame } from '../../components/screen/dialog-frame';

const { IMAGE_TEXTS } = AppConstants;

/** Explains the two ways of marking a picture. */
@Component({
  selector: 'shade-tag-info-popup-page',
  imports: [DialogFrame],
  template: `
    <dialog-frame heading="Help">
      <ul>
        @for (explanation of explanations; track explanation) {
          <li>{{ explanation }}</li>
        }
      </ul>
    </dialog-frame>
  `,
})
export class ShadeTagInfoPopupPage {
  protected readonly explanations = IMAGE_TEXTS.TAG_SHADE_HELP_TOOLTIP.split('\n');
}
