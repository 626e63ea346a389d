import { Component, OnInit, computed, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonListHeader } from '@ionic/angular/ion-list-header';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { type Tick, TickList, tickedTexts, ticksOf } from '../../components/forms/tick-list';
import { thisPage } from '../../providers/screen/this-page';

const { MODIFICATION_SELECTED_FILTER_TEXT } = AppConstants;

addIcons({ checkmark });

/** The shared pick list: hands back the text that was tapped, or the list of those that were ticked. */
@Component({
  selector: 'page-popover',
  imports: [IonButton, IonContent, IonFooter, IonIcon, IonItem, IonList, IonListHeader, TickList],
  template: `
    @if (showCheckboxes()) {
      <ion-content class="ticks">
        <h2>{{ heading }}</h2>
        <tick-list canTickAll [(ticks)]="ticks" />
      </ion-content>
      <ion-footer>
        <div class="footer-bar"><ion-button (click)="applyFilter()">Done</ion-button></div>
      </ion-footer>
    } @else {
      <ion-content>
        @for (group of groups(); track group.heading) {
          <ion-list>
            @if (group.heading) {
              <ion-list-header>{{ group.heading }}</ion-list-header>
            }
            @for (text of group.texts; track $index) {
              <ion-item
                button
                [detail]="false"
                [attr.aria-current]="text === chosen() || null"
                (click)="page.close(text)"
              >
                {{ text }}
                @if (text === chosen()) {
                  <ion-icon slot="end" name="checkmark" aria-hidden="true" />
                }
              </ion-item>
            }
          </ion-list>
        }
      </ion-content>
    }
  `,
  styles: `
    .ticks {
      --padding-top: 16px;
      --padding-start: 16px;
      --padding-end: 16px;
    }
  `,
})
export class PopoverPage implements OnInit {
  readonly dataArr = input<readonly string[]>([]);
  /** Turns the plain list into the filter of the maintenance records, with three headed groups. */
  readonly recordType = input<readonly string[]>();
  readonly commentArr = input<readonly string[]>([]);
  readonly showCheckboxes = input(false);
  /** The choice that is in force. */
  readonly chosen = input('');

  protected readonly page = thisPage<'PopoverPage'>();
  protected readonly heading = MODIFICATION_SELECTED_FILTER_TEXT.SELECT_DOC;
  protected readonly ticks = signal<readonly Tick[]>([]);
  protected readonly groups = computed(() => {
    const recordType = this.recordType();
    if (!recordType) return [{ heading: '', texts: this.dataArr() }];
    return [
      { heading: '', texts: [MODIFICATION_SELECTED_FILTER_TEXT.ALL] },
      { heading: 'Hazardous Materials', texts: this.dataArr() },
      { heading: 'IHM Library', texts: recordType },
      { heading: 'Comments', texts: this.commentArr() },
    ];
  });

  ngOnInit(): void {
    this.ticks.set(ticksOf(this.dataArr()));
  }

  protected applyFilter(): void {
    void this.page.close(tickedTexts(this.ticks()));
  }
}
