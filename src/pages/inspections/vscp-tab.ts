import { Component, effect, inject, input, model, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addCircle, mapOutline } from 'ionicons/icons';
import { ZoneList } from '../../components/locations/zone-list';
import { ListState } from '../../components/screen/list-state';
import { AppConstants } from '../../models/app-constants';
import { Reports } from '../../models/app-constants/reports';
import type { ListedZone } from '../../providers/inspections/listed-location';
import { NavigationProvider } from '../../providers/screen/navigation';
import type { OpenInspection } from './open-inspection';

addIcons({ addCircle, mapOutline });

const { INSPECTION_CONTENT } = AppConstants;

/** The check plan: every location that is to be looked at, by zone. */
@Component({
  selector: 'vscp-tab',
  imports: [IonButton, IonCheckbox, IonContent, IonFooter, IonIcon, ListState, ZoneList],
  templateUrl: './vscp-tab.html',
  styleUrl: './tabs.scss',
})
export class VscpTab {
  readonly inspection = input.required<OpenInspection>();
  readonly zones = input.required<readonly ListedZone[]>();
  /** How many zones and locations are pending. */
  readonly counts = input.required<string>();
  /** What to say when there are no zones. */
  readonly emptyText = input.required<string>();
  readonly isFiltered = input(false);
  readonly showAll = model.required<boolean>();
  readonly openZones = model.required<ReadonlySet<string>>();
  readonly planWanted = output<Event>();

  private readonly navigation = inject(NavigationProvider);

  private readonly saved = signal<string | undefined>(undefined);
  protected readonly texts = INSPECTION_CONTENT;
  protected readonly reports = Reports;

  constructor() {
    effect(() => this.showSaved());
  }

  protected async openLocation(locationid: string): Promise<void> {
    const { card, isEditable: isLocationEditAllowed } = this.inspection();
    const parameters = { inspectionid: card.id, locationid, isLocationEditAllowed };
    this.saved.set(await this.navigation.visit('LocationCreationPage', parameters));
  }

  /** Once the list holds the location that the wizard has stored. */
  private showSaved(): void {
    const id = this.saved();
    const zone = this.zones().find(({ locationViewModels: members }) => members.some(({ locid }) => locid === id));
    if (!id || !zone) return;
    this.saved.set(undefined);
    this.openZones.update((open) => new Set([...open, zone.locationName]));
    setTimeout(() => document.getElementById(`location-${id}`)?.scrollIntoView({ block: 'center' }));
  }

  protected openReport(title: string, type: string): void {
    const inspectionId = this.inspection().card.id;
    const parameters = { inspectionId, title, type, isCreatedReport: true, isExpertDoingMaintenance: false };
    void this.navigation.push('ReportDownloadPage', parameters);
  }
}
