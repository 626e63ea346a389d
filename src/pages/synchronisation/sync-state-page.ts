import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCardHeader } from '@ionic/angular/ion-card-header';
import { IonCardTitle } from '@ionic/angular/ion-card-title';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '../../components/screen/page-header';
import { NavigationProvider } from '../../providers/screen/navigation';

/** Place for the run counters, with a way back to the dashboard. */
@Component({
  selector: 'page-sync-state',
  imports: [IonButton, IonCard, IonCardHeader, IonCardTitle, IonContent, PageHeader],
  template: `
    <page-header heading="SyncState" />
    <ion-content>
      <div class="page narrow">
        <ion-card>
          <ion-card-header>
            <ion-card-title>Logger Data</ion-card-title>
          </ion-card-header>
        </ion-card>
        <ion-button (click)="okCLicked()">Close</ion-button>
      </div>
    </ion-content>
  `,
  styles: `
    .page {
      text-align: center;
    }

    ion-button {
      margin-top: 16px;
    }
  `,
})
export class SyncStatePage {
  private readonly navigation = inject(NavigationProvider);

  protected okCLicked(): void {
    void this.navigation.setRoot('DashboardPage');
  }
}
