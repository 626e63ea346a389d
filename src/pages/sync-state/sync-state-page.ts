import { Component, inject } from '@angular/core';
import {
  IonButton,
  IonCard,
  IonCardHeader,
  IonCardTitle,
  IonContent,
  IonHeader,
  IonTitle,
  IonToolbar,
} from '@ionic/angular';
import { NavigationProvider } from '../../providers/navigation/navigation';

/** Place for the run counters, with a way back to the dashboard. */
@Component({
  selector: 'page-sync-state',
  imports: [IonButton, IonCard, IonCardHeader, IonCardTitle, IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>SyncState</ion-title>
      </ion-toolbar>
    </ion-header>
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
