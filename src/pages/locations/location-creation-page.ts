import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { ExpectedMaterials } from '../../components/locations/expected-materials';
import { InventorySection } from '../../components/locations/inventory-section';
import { LocationDetails } from '../../components/locations/location-details';
import { LocationTag } from '../../components/locations/location-tag';
import { WizardFrame } from '../../components/screen/wizard-frame';
import { AppConstants } from '../../models/app-constants';
import { LEAVING_QUESTIONS } from '../../models/app-constants/alert-texts';
import type { InspectionMode } from '../../models/inspections/inspection-mode';
import {
  GeneralDetailsModel,
  IHMInventoryModel,
  type LocationCreateModel,
  TagImageModel,
} from '../../models/locations/location-create-model';
import { InspectionContentProvider } from '../../providers/inspections/inspection-content';
import { LocationDeletionProvider } from '../../providers/inspections/location-deletion';
import {
  LocationCreationProvider,
  type MaterialEntries,
  type OpenedLocation,
} from '../../providers/locations/location-creation';
import { newLocation } from '../../providers/locations/new-location';
import { detailsAfterMove } from '../../providers/locations/section-lists';
import { MyRights } from '../../providers/rights/my-rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving, thisPage } from '../../providers/screen/this-page';

addIcons({ trashOutline });

const { ALERT_TXT, PAGINATION_SECTION_NM } = AppConstants;

/** The wizard that adds a location to an inspection's plan, changes one or only shows it. */
@Component({
  selector: 'location-creation-page',
  imports: [ExpectedMaterials, InventorySection, IonButton, IonIcon, LocationDetails, LocationTag, WizardFrame],
  templateUrl: './location-creation-page.html',
  styles: `
    [role='status'] {
      margin: 0;
      padding: 8px 12px;
      background: var(--ion-background-color);
    }
  `,
})
export class LocationCreationPage implements OnInit {
  readonly inspectionid = input.required<string>();
  readonly locationid = input.required<string>();
  readonly isLocationEditAllowed = input.required<boolean>();
  readonly whichpage = input<InspectionMode>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly deletion = inject(LocationDeletionProvider);
  private readonly inspections = inject(InspectionContentProvider);
  private readonly locations = inject(LocationCreationProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'LocationCreationPage'>();
  private readonly rights = inject(MyRights);
  private readonly saving = inject(Saving);

  protected readonly may = computed(() =>
    this.rights.in(this.inspectionid(), { mode: this.whichpage(), isEditable: this.isLocationEditAllowed() }),
  );
  protected readonly newTitle = AppConstants.PageTitle.NEW_LOC_CREATION;
  protected readonly steps = [
    PAGINATION_SECTION_NM.LB_INVENTORY_SEC,
    PAGINATION_SECTION_NM.LB_TAG_LOC,
    PAGINATION_SECTION_NM.LB_GEN_DETAILS,
    PAGINATION_SECTION_NM.LB_HAZARDOUS,
  ];
  /** A stored location as it was when the wizard opened; absent for a new one. */
  protected opened?: OpenedLocation;
  // What the steps have taken over with "Next", and what is saved at the end.
  protected readonly section = signal(new IHMInventoryModel());
  protected readonly tag = signal(new TagImageModel());
  protected readonly details = signal(new GeneralDetailsModel());
  /** Those at the start, as JSON. */
  private former = JSON.stringify(this.entries());

  constructor() {
    askBeforeLeaving(() => JSON.stringify(this.entries()) !== this.former, LEAVING_QUESTIONS.location);
  }

  ngOnInit(): void {
    const id = this.locationid();
    this.appManager.fourPaginationStartNo = 1;
    this.appManager.fourPaginationMaxClickedNo = id ? this.steps.length : 1;
    if (!id) return;
    this.opened = this.locations.open(id);
    if (!this.opened) {
      this.appManager.showFailure(AppConstants.ErrorMessage.SOME_THING_WRONG);
      return void this.page.close();
    }
    const { ihm_inventory, tag, general_details } = this.opened.location;
    this.section.set({ ...this.section(), ...ihm_inventory });
    this.tag.set({ ...this.tag(), ...tag });
    this.details.set({ ...this.details(), ...general_details });
    this.former = JSON.stringify(this.entries());
  }

  protected goOn(): void {
    this.appManager.goToStep('four', this.appManager.fourPaginationStartNo + 1);
  }

  protected takeSection(section: IHMInventoryModel): void {
    this.details.set(detailsAfterMove(this.details(), this.section(), section));
    this.section.set(section);
  }

  protected async save(materials: MaterialEntries): Promise<void> {
    if (await this.store(materials)) await this.page.close();
  }

  protected async inspect(materials: MaterialEntries): Promise<void> {
    const id = await this.store(materials);
    const check = id && this.locations.toInspect(id);
    if (!check) return;
    const whichpage = this.whichpage();
    await this.navigation.replace('OnboardCheckingPage', {
      ...check,
      inspectionId: this.inspectionid(),
      isInspectionEditAllowed: true,
      prevPage: whichpage,
      isUserDoingMaintenance: this.may().modifyInventory,
    });
  }

  protected async delete(): Promise<void> {
    const { TIT_CONFIRMATION, TIT_WARN_LOC, TXT_NO, TXT_YES } = ALERT_TXT;
    if ((await this.appManager.ask(TIT_CONFIRMATION, TIT_WARN_LOC, [TXT_YES, TXT_NO])) !== TXT_YES) return;
    if (!(await this.saving.run(() => this.deletion.deleteLocations([this.locationid()])))) return;
    await this.page.close();
  }

  private entries(): Pick<LocationCreateModel, 'ihm_inventory' | 'tag' | 'general_details'> {
    return { ihm_inventory: this.section(), tag: this.tag(), general_details: this.details() };
  }

  /** Completes with the location's id, or with nothing when it couldn't be stored. */
  private async store(materials: MaterialEntries): Promise<string | undefined> {
    const opened = this.opened?.location;
    const location = {
      ...(opened ?? newLocation(this.inspectionid())),
      ...this.entries(),
    };
    const isStored = await this.saving.run(() =>
      opened
        ? this.locations.changeLocation(opened, location, materials)
        : this.locations.createLocation(location, materials),
    );
    if (!isStored) return undefined;
    void this.inspections.publishSyncStartEvent('INSPECTION', this.inspectionid());
    return location._id;
  }
}
