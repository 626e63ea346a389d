import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { SyncStatusProvider } from '../../providers/synchronisation/sync-status';

@Component({
  selector: 'page-sync-status',
  imports: [IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>Sync Status</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class SyncStatusPage {
  private readonly syncStatus = inject(SyncStatusProvider);

  constructor() {
    void this.getSyncData();
  }

  private async getSyncData(): Promise<void> {
    this.syncStatus.getFileCount(await this.syncStatus.getsyncstatusdata());
  }
}
