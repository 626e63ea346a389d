import { Component, OnInit, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/screen/page-header';
import { ZoomPicture } from '../../components/pictures/zoom-picture';
import { AppManagerProvider } from '../../providers/screen/app-manager';

/** One picture, as large as the screen allows. */
@Component({
  selector: 'zoomimage-page',
  imports: [IonContent, PageHeader, ZoomPicture],
  template: `
    <page-header [heading]="title()" [subheading]="subtitle()" />
    <ion-content [scrollY]="false">
      <zoom-picture growsOnDoubleTap [picture]="image()" [description]="title()" />
    </ion-content>
  `,
})
export class ZoomimagePage implements OnInit {
  readonly image = input('');
  readonly title = input('');
  readonly subtitle = input('');

  private readonly appManager = inject(AppManagerProvider);

  ngOnInit(): void {
    if (!this.image()) void this.appManager.returnUserToHomePage();
  }
}
