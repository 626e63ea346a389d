import { Component, ElementRef, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { NavigationProvider } from '../../providers/screen/navigation';

addIcons({ close });

/** Title, content and buttons of a dialog: the buttons directly inside it stand in its foot, and stay in sight. */
@Component({
  selector: 'dialog-frame',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <h1 tabindex="-1">{{ heading() }}</h1>
        @if (canBeLeft()) {
          <ion-buttons slot="end">
            <ion-button aria-label="Close" (click)="leave()">
              <ion-icon slot="icon-only" name="close" aria-hidden="true" />
            </ion-button>
          </ion-buttons>
        }
      </ion-toolbar>
    </ion-header>
    <div class="content"><ng-content /></div>
    <div class="footer-bar"><ng-content select="ion-button" /></div>
  `,
  styleUrl: './dialog-frame.scss',
})
export class DialogFrame {
  readonly heading = input.required<string>();
  /** Whether the dialog can be closed without an answer. */
  readonly canBeLeft = input(true);

  private readonly navigation = inject(NavigationProvider);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  protected leave(): void {
    void this.navigation.close(this.host.nativeElement);
  }
}
