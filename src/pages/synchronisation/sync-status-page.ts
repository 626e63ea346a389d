import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/screen/page-header';
import { SyncStatusProvider } from '../../providers/synchronisation/sync-status';

@Component({
  selector: 'page-sync-status',
  imports: [IonContent, PageHeader],
  template: `
    <page-header heading="Sync Status" />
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
