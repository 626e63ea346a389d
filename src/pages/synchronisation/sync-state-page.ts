import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCardHeader } from '@ionic/angular/ion-card-header';
import { IonCardTitle } from '@ionic/angular/ion-card-title';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavigationProvider } from '../../providers/screen/navigation';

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
