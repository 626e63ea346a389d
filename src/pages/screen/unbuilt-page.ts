import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/screen/page-header';

/** Stands in for a registered page that this version doesn't have: its name and a way back. */
@Component({
  selector: 'unbuilt-page',
  imports: [IonContent, PageHeader],
  template: `
    <page-header [heading]="pageName()" />
    <ion-content />
  `,
})
export class UnbuiltPage {
  readonly pageName = input('');
}
