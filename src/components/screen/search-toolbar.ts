import { Component, effect, input, model, output, viewChild } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** Searches a page's list while one types: put it below the page's title. It has the cursor at once. */
@Component({
  selector: 'search-toolbar',
  imports: [IonSearchbar, IonToolbar],
  template: `
    <ion-toolbar>
      <ion-searchbar
        showCancelButton="always"
        [placeholder]="placeholder()"
        [value]="text()"
        (ionInput)="text.set($event.detail.value ?? '')"
        (ionCancel)="left.emit()"
      />
    </ion-toolbar>
  `,
})
export class SearchToolbar {
  /** What can be searched for. */
  readonly placeholder = input.required<string>();
  readonly text = model.required<string>();
  readonly left = output();

  private readonly searchbar = viewChild.required(IonSearchbar);

  constructor() {
    effect(() => void focusOn(this.searchbar()));
  }
}

async function focusOn(searchbar: IonSearchbar): Promise<void> {
  const field = await searchbar.getInputElement();
  field.focus();
}
