import { Component, ElementRef, OnInit, computed, inject, input, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import { showFirstMistake } from '../../components/forms/valid-submit';
import { ExpectedMaterials } from '../../components/locations/expected-materials';
import { InventorySection } from './inventory-section';
import { LocationDetails } from './location-details';
import { locationForm, withEntries } from './location-form';
import { LocationTag } from './location-tag';
import { WizardFrame } from '../../components/screen/wizard-frame';
import { AppConstants } from '../../models/app-constants';
import type { InspectionMode } from '../../models/inspections/inspection-mode';
import { LocationDeletionProvider } from '../../providers/inspections/location-deletion';
import {
  LocationCreationProvider,
  type MaterialEntries,
  type OpenedLocation,
} from '../../providers/locations/location-creation';
import { newLocation } from '../../providers/locations/new-location';
import { MyRights } from '../../providers/rights/my-rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { fillIn } from '../../providers/screen/changed-fields';
import { keepEntries } from '../../providers/screen/kept-entries';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving, thisPage } from '../../providers/screen/this-page';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';

addIcons({ trashOutline });

const { ALERT_TXT, LEAVING_QUESTIONS } = AppConstants;

/** The wizard that adds a location to an inspection's plan, changes one or only shows it. */
@Component({
  selector: 'location-creation-page',
  imports: [ExpectedMaterials, InventorySection, IonButton, IonIcon, LocationDetails, LocationTag, WizardFrame],
  templateUrl: './location-creation-page.html',
})
export class LocationCreationPage implements OnInit {
  readonly inspectionid = input.required<string>();
  readonly locationid = input.required<string>();
  readonly isLocationEditAllowed = input.required<boolean>();
  readonly whichpage = input<InspectionMode>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly deletion = inject(LocationDeletionProvider);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly locations = inject(LocationCreationProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'LocationCreationPage'>();
  private readonly rights = inject(MyRights);
  private readonly saving = inject(Saving);
  private readonly syncRequests = inject(SyncRequests);

  protected readonly may = computed(() =>
    this.rights.in(this.inspectionid(), { mode: this.whichpage(), isEditable: this.isLocationEditAllowed() }),
  );
  private readonly wizard = viewChild.required(WizardFrame);
  protected readonly newTitle = 'New location creation';
  protected readonly steps = ['Inventory section', 'Tag location', 'General details', 'Hazardous material'];
  /** A stored location as it was when the wizard opened; absent for a new one. */
  protected opened?: OpenedLocation;
  protected readonly form = locationForm(inject(NonNullableFormBuilder));
  private readonly entered = toSignal(this.form.valueChanges);
  protected readonly section = computed(() => (this.entered(), this.form.controls.ihm_inventory.getRawValue()));
  protected readonly tag = computed(() => (this.entered(), this.form.controls.tag.value));

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.location);
    const name = () => ['location', this.inspectionid(), this.locationid()].join(' ');
    keepEntries(this.form, name, (entries) => {
      fillIn(this.form, entries);
      this.wizard().goTo(this.stepInHand());
    });
  }

  ngOnInit(): void {
    const id = this.locationid();
    this.opened = id ? this.locations.open(id) : undefined;
    if (id && !this.opened) {
      this.appManager.showFailure(AppConstants.ErrorMessage.SOME_THING_WRONG);
      return void this.page.close();
    }
    this.form.reset(this.opened?.location);
    if (!this.isLocationEditAllowed()) this.form.disable();
  }

  protected async save(materials: MaterialEntries): Promise<void> {
    const id = await this.store(materials);
    if (id) await this.page.close(id);
  }

  protected async inspect(materials: MaterialEntries): Promise<void> {
    const id = await this.store(materials);
    const check = id && this.locations.toInspect(id);
    if (!check) return;
    await this.navigation.replace('OnboardCheckingPage', {
      ...check,
      inspectionId: this.inspectionid(),
      isInspectionEditAllowed: true,
      prevPage: this.whichpage(),
    });
  }

  protected async delete(): Promise<void> {
    const { TIT_CONFIRMATION, TIT_WARN_LOC, TXT_NO, TXT_YES } = ALERT_TXT;
    if ((await this.appManager.ask(TIT_CONFIRMATION, TIT_WARN_LOC, [TXT_YES, TXT_NO])) !== TXT_YES) return;
    if (!(await this.saving.run(() => this.deletion.deleteLocations([this.locationid()])))) return;
    await this.page.close();
  }

  /** The step at which the user was: of a new location the first one that isn't complete. */
  private stepInHand(): number {
    const parts = Object.values(this.form.controls);
    const place = parts.findIndex(({ dirty, invalid }) => (this.opened ? dirty : invalid));
    return place < 0 ? this.steps.length : place + 1;
  }

  /** The first step that has to be corrected; 0 for none. What a stored location lacks may wait, unless it was changed. */
  private wrongStep(): number {
    const { ihm_inventory, tag, general_details } = this.form.controls;
    const isNew = !this.opened;
    const isWrong = [
      ihm_inventory.invalid && (isNew || ihm_inventory.dirty),
      tag.invalid && isNew,
      general_details.invalid && (isNew || ihm_inventory.dirty || general_details.dirty),
    ];
    return isWrong.indexOf(true) + 1;
  }

  /** Completes with the location's id, or with nothing when it couldn't be stored. */
  private async store(materials: MaterialEntries): Promise<string | undefined> {
    const wrong = this.wrongStep();
    if (wrong) return this.goBackTo(wrong);
    const opened = this.opened?.location;
    const location = withEntries(opened ?? newLocation(this.inspectionid()), this.form);
    const isStored = await this.saving.run(() =>
      opened
        ? this.locations.changeLocation(opened, location, materials)
        : this.locations.createLocation(location, materials),
    );
    if (!isStored) return undefined;
    this.syncRequests.ofInspection(this.inspectionid());
    return location._id;
  }

  private goBackTo(step: number): undefined {
    this.form.markAllAsTouched();
    this.wizard().goTo(step);
    this.appManager.showToast(AppConstants.WARNINGS.SELECT_ALL_MANDETORY, 'top');
    showFirstMistake(this.host);
  }
}
