import { Component, computed, effect, inject, input, model, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { addIcons } from 'ionicons';
import { addCircle, chevronBack, chevronForward, colorPaletteOutline, mapOutline } from 'ionicons/icons';
import { LocationChecks } from './location-checks';
import { ListState } from '../../components/screen/list-state';
import { AppConstants } from '../../models/app-constants';
import { LocationDeletionProvider } from '../../providers/inspections/location-deletion';
import { INVENTORY_FILTERS, InventoryFilter } from '../../providers/inspections/location-filter';
import {
  type ListedLocation,
  type ListedMaterial,
  type ListedZone,
  missingDetails,
} from '../../providers/inspections/listed-location';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { waysIntoLocation } from '../../providers/rights/inspection-rights';
import type { OpenInspection } from './open-inspection';

addIcons({ addCircle, chevronBack, chevronForward, colorPaletteOutline, mapOutline });

const { ErrorMessage, INSPECTION_CONTENT } = AppConstants;

/** The checks on board, zone by zone: every material leads to its check. */
@Component({
  selector: 'onboard-tab',
  imports: [
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonIcon,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    ListState,
    LocationChecks,
  ],
  templateUrl: './onboard-tab.html',
  styleUrl: './tabs.scss',
})
export class OnboardTab {
  readonly inspection = input.required<OpenInspection>();
  readonly zones = input.required<readonly ListedZone[]>();
  /** What to say when there are no zones. */
  readonly emptyText = input.required<string>();
  readonly isFiltered = input(false);
  readonly showAll = model.required<boolean>();
  readonly inventoryFilter = model.required<InventoryFilter>();
  /** Which of the zones is in view. */
  readonly position = model.required<number>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly deletion = inject(LocationDeletionProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly saving = inject(Saving);

  private readonly saved = signal<string | undefined>(undefined);
  protected readonly texts = INSPECTION_CONTENT;
  protected readonly inventoryFilters = INVENTORY_FILTERS;
  protected readonly isInventory = computed(() => this.inspection().mode === 'IHM_INVENTORY');
  /** The last zone takes the place of one that has gone. */
  protected readonly place = computed(() => Math.min(this.position(), this.zones().length - 1));
  protected readonly zone = computed(() => this.zones()[this.place()]);

  constructor() {
    // The first location opens at once then, also where the signal has just gone.
    void import('../checks/onboard-checking-page').catch(() => undefined);
    effect(() => this.showSaved());
  }

  /** Once the list holds the location that the wizard has stored. */
  private showSaved(): void {
    const isSaved = ({ locid }: ListedLocation) => locid === this.saved();
    const place = this.zones().findIndex(({ locationViewModels }) => locationViewModels.some(isSaved));
    if (place < 0) return;
    this.saved.set(undefined);
    this.position.set(place);
  }

  protected nameOf({ locationName, totalPending, totalCompleted }: ListedZone): string {
    return `${locationName} (${totalPending}/${totalPending + totalCompleted})`;
  }

  protected waysInto(location: ListedLocation): readonly boolean[] {
    return waysIntoLocation(this.inspection(), location.is_editable, AppConstants.LOGGED_IN_USER_ROLE);
  }

  protected async openLocation(locationid: string, isLocationEditAllowed: boolean): Promise<void> {
    const { card, mode: whichpage } = this.inspection();
    const parameters = { inspectionid: card.id, locationid, isLocationEditAllowed, whichpage };
    this.saved.set(await this.navigation.visit('LocationCreationPage', parameters));
  }

  protected async openCheck(location: ListedLocation, hazardID: string): Promise<void> {
    const missing = missingDetails(location);
    if (missing.length > 0) {
      return this.appManager.showAlert('', `${ErrorMessage.LOCATION_INFO_MISSING} Missing: ${missing.join(', ')}.`);
    }
    const { card, isEditable: isInspectionEditAllowed, may, mode } = this.inspection();
    const parameters = { location, inspectionId: card.id, hazardID, isInspectionEditAllowed };
    if (may.seeModifications) {
      await this.navigation.push('ModificationHistoryClientPage', { ...parameters, prevPage: 'IHM_INVENTORY' });
    } else {
      await this.navigation.push('OnboardCheckingPage', { ...parameters, prevPage: mode });
    }
  }

  protected showPicture(location: ListedLocation): void {
    const { card, mode: whichpage } = this.inspection();
    void this.navigation.push('ZoomimagePage', {
      image: location.imagepath || location.taggedImageId || AppConstants.IMAGE_PATH.DEFAULT_IMG_PATH,
      title: location.locName,
      subtitle: location.compartmentEquipment,
      whichpage,
      locationId: location.locid,
      inspection_id: card.id,
    });
  }

  protected showCode(qrcode: string): void {
    void this.navigation.push('ShowQrcodePage', { qrcode });
  }

  protected explainColours(): void {
    void this.navigation.openModal('ColorCodePopupPage', undefined, { cssClass: 'riskAssesmentModal' });
  }

  protected async deleteMaterial({ locid }: ListedLocation, { _id }: ListedMaterial): Promise<void> {
    const isLast = this.deletion.isLastAt(locid, _id);
    const question = isLast ? ErrorMessage.DELETE_HAZMAT_LOC_MSG : ErrorMessage.DELETE_HAZMAT_MSG;
    if (!(await this.appManager.confirm(question))) return;
    await this.saving.run(() => this.deletion.deleteMaterial(_id, locid));
  }
}
