import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FoldHead } from '../../components/screen/fold-head';
import { PageHeader } from '../../components/screen/page-header';
import { GroupByPipe } from '../../pipes/group-by';

interface SampleEvent {
  readonly id: number;
  readonly title: string;
}

const EVENTS: readonly { readonly date: string; readonly events: readonly SampleEvent[] }[] = [
  {
    date: '2017-12-26',
    events: [
      { id: 1, title: 'First inspection' },
      { id: 3, title: 'Third inspection' },
    ],
  },
  {
    date: '2017-12-26',
    events: [
      { id: 4, title: 'Fourth inspection' },
      { id: 5, title: 'Fifth inspection' },
    ],
  },
  { date: '2017-12-30', events: [{ id: 2, title: 'Second inspection' }] },
  { date: '2017-12-31', events: [{ id: 4, title: 'Last inspection' }] },
];

/** Shows by samples how what waits for an expert could be listed. The client's maintenance has its own list. */
@Component({
  selector: 'pending-expert-page',
  imports: [FoldHead, GroupByPipe, IonContent, PageHeader],
  template: `
    <page-header heading="Pending expert" />
    <ion-content>
      <div class="page narrow">
        @for (group of events | groupByDate; track group.date) {
          <h2 class="section-title">{{ group.date }}</h2>
          <ul class="record-list">
            @for (event of group.events; track event) {
              <li>
                <fold-head [isOpen]="open() === event" (isOpenChange)="open.set($event ? event : undefined)">
                  <strong>{{ event.id }} {{ event.title }}</strong>
                </fold-head>
                @if (open() === event) {
                  <p>Modify<br />Cancel</p>
                }
              </li>
            }
          </ul>
        }
      </div>
    </ion-content>
  `,
  styles: `
    p {
      margin: 0;
      padding: 0 16px 12px;
    }
  `,
})
export class PendingExpertPage {
  protected readonly events = EVENTS;
  /** One at a time. */
  protected readonly open = signal<SampleEvent | undefined>(undefined);
}
