import { Component, input } from '@angular/core';
import { ListState } from '../screen/list-state';

/** What stands on the dark ground in place of a picture: that it is on its way, or that it can't be had. */
@Component({
  selector: 'picture-state',
  imports: [ListState],
  template: `
    <list-state
      loading="loading.."
      empty="This picture can't be shown. Please check your internet connection."
      [isLoading]="!hasFailed()"
    />
  `,
  styles: `
    :host {
      --quiet-text: #fff;
      --ion-color-primary: #fff;
    }
  `,
})
export class PictureState {
  readonly hasFailed = input.required<boolean>();
}
