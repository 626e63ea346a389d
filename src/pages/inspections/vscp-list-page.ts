import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { addIcons } from 'ionicons';
import { mapOutline } from 'ionicons/icons';
import { ZoneList } from '../../components/locations/zone-list';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import { LocationsearchPipe } from '../../pipes/locationsearch';
import { showDocuments } from '../../providers/documents/show-documents';
import { InspectionLocationsProvider } from '../../providers/inspections/inspection-locations';
import { type ListedLocation, materialsOfSurvey } from '../../providers/inspections/listed-location';
import { LocationDeletionProvider } from '../../providers/inspections/location-deletion';
import { groupLocations, pendingCounts } from '../../providers/inspections/location-groups';
import { ShipInspections } from '../../providers/inspections/ship-inspections';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';

addIcons({ mapOutline });

const { ALERT_TXT, BUTTON_NAMES, ErrorMessage, SHIP_ASSIGN } = AppConstants;

/** The locations of another ship, to look at before they are copied; or those of an inspection, to delete some. */
@Component({
  selector: 'vscp-list-page',
  imports: [IonButton, IonCheckbox, IonContent, IonFooter, ListState, LocationsearchPipe, PageHeader, ZoneList],
  templateUrl: './vscp-list-page.html',
  styles: `
    p {
      margin: 0;
    }
  `,
})
export class VSCPListPage {
  readonly shipname = input.required<string>();
  readonly shipid = input('');
  readonly inspectionId = input('');
  readonly isToDeleteLocs = input(false);

  private readonly appManager = inject(AppManagerProvider);
  private readonly contents = inject(InspectionLocationsProvider);
  private readonly deletion = inject(LocationDeletionProvider);
  private readonly inspections = inject(ShipInspections);
  private readonly navigation = inject(NavigationProvider);
  private readonly saving = inject(Saving);
  protected readonly page = thisPage<'VSCPListPage'>();

  protected readonly texts = { ...ALERT_TXT, ...BUTTON_NAMES, ...SHIP_ASSIGN, ...ErrorMessage };
  private readonly shownInspection = computed(
    () => this.inspectionId() || (this.inspections.newest(this.shipid())?._id ?? ''),
  );
  private readonly locations = signal<readonly ListedLocation[]>([]);
  protected readonly zones = computed(() => groupLocations(this.locations()));
  protected readonly counts = computed(() => pendingCounts(this.zones()));
  protected readonly openZones = signal<ReadonlySet<string>>(new Set());
  protected readonly locationName = signal('');
  protected readonly ticked = signal<ReadonlySet<string>>(new Set());
  protected readonly areAllTicked = computed(() => this.ticked().size === this.locations().length);

  constructor() {
    showDocuments(() => this.load());
  }

  /** As they are stored, whatever has become of the inspection. What only the client has added isn't copied. */
  private async load(): Promise<void> {
    const view = { isOngoing: true, isMaintenance: false };
    const locations = await this.contents.listLocations(this.shownInspection(), view);
    const isFirst = this.locations().length === 0;
    const isListed = ({ materialArrayList: materials }: ListedLocation) =>
      this.isToDeleteLocs() || materialsOfSurvey(materials).length > 0;
    this.locations.set(locations.filter(isListed));
    this.ticked.update((ticked) => new Set(this.allIds().filter((id) => ticked.has(id))));
    if (isFirst && this.isToDeleteLocs())
      this.openZones.set(new Set(this.zones().map(({ locationName }) => locationName)));
  }

  private allIds(): readonly string[] {
    return this.locations().map(({ locid }) => locid);
  }

  protected tickAll(): void {
    this.ticked.set(new Set(this.areAllTicked() ? [] : this.allIds()));
  }

  protected openLocation(locationid: string): void {
    const inspectionid = this.shownInspection();
    void this.navigation.push('LocationCreationPage', { inspectionid, locationid, isLocationEditAllowed: false });
  }

  protected async deleteTicked(): Promise<void> {
    const count = this.ticked().size;
    const question = ErrorMessage.DELETE_LOCATION_MSG.replace(
      'locations',
      count === 1 ? 'location' : `${count} locations`,
    );
    const checked = this.locations().filter(({ locid, materialArrayList: materials }) => {
      return this.ticked().has(locid) && materials.some(({ status }) => Number(status) === Status.COMPLETED);
    });
    const warning = checked.length > 0 ? `Checked on board already: ${checked.length}` : undefined;
    if (!(await this.appManager.confirm(question, warning))) return;
    if (!(await this.saving.run(() => this.deletion.deleteLocations([...this.ticked()])))) return;
    await this.page.close();
  }
}
