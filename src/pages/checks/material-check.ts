import { Component, ElementRef, OnInit, computed, inject, input, model, output, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { AbstractControl, FormGroup } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { createOutline } from 'ionicons/icons';
import { merge } from 'rxjs';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import { quantityAfter, summaryOf } from '../../providers/checks/check-entries';
import type { CheckRow } from '../../providers/checks/check-row';
import type { Check } from '../../providers/checks/check-versions';
import { missingInSample, missingInVisual } from '../../providers/checks/missing-entries';
import { OnboardInspectionProvider } from '../../providers/checks/onboard-inspection';
import { isProvisional, shownNumber } from '../../providers/checks/sample-number';
import { DbHelperProvider } from '../../providers/documents/db-helper';
import type { InspectionRights } from '../../providers/rights/inspection-rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { changedFields, fillIn } from '../../providers/screen/changed-fields';
import { keepEntries } from '../../providers/screen/kept-entries';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { paints } from '../../providers/value-lists/inventory-lists';
import { TextField } from '../../components/forms/text-field';
import { filesAreReady, showFirstMistake } from '../../components/forms/valid-submit';
import { FoldHead } from '../../components/screen/fold-head';
import { StateMark } from '../../components/screen/state-mark';
import { type SampleForm, type VisualForm, sampleForm, visualForm } from './check-forms';
import { CheckPhotos, type Photograph } from './check-photos';
import { ResultChip } from '../../components/checks/result-chip';
import { SampleCheck } from './sample-check';
import { SaveState } from '../../components/checks/save-state';
import { VisualCheck } from './visual-check';

addIcons({ createOutline });

const { ALERT_TXT, BUTTON_NAMES, LEAVING_QUESTIONS } = AppConstants;

const CHECKED_MEANWHILE = 'Somebody else has checked this material meanwhile. Do you want your check to count instead?';

const PHOTOS = ['photo1', 'photo2'];
const SHARED = [...PHOTOS, 'sampleNumber'];

/** A stored check, and whether its lab result is to be entered next. */
export interface SavedCheck {
  readonly row: CheckRow;
  readonly wantsLabResult: boolean;
}

/** One material of a location: its head, and while it is open its visual or its sample check. */
@Component({
  selector: 'material-check',
  imports: [
    CheckPhotos,
    FoldHead,
    IonButton,
    IonIcon,
    ResultChip,
    SampleCheck,
    SaveState,
    StateMark,
    TextField,
    VisualCheck,
  ],
  templateUrl: './material-check.html',
  styleUrl: './material-check.scss',
})
export class MaterialCheck implements OnInit {
  readonly row = input.required<CheckRow>();
  readonly location = input.required<LocationViewModel>();
  readonly rights = input.required<InspectionRights>();
  readonly laboratories = input.required<readonly string[]>();
  readonly isOpen = model.required<boolean>();
  readonly photographed = output<Photograph>();
  readonly scanAsked = output();
  readonly saved = output<SavedCheck>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly checks = inject(OnboardInspectionProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigation = inject(NavigationProvider);
  private readonly saving = inject(Saving);
  protected readonly buttons = BUTTON_NAMES;

  readonly visual = visualForm();
  readonly sample = sampleForm();
  protected readonly isVisual = signal(true);
  protected readonly formerQuantity = signal('');

  /** Forms aren't signals: whatever is computed from them depends on this. */
  private readonly lastEvent = toSignal(merge(this.visual.events, this.sample.events));
  protected readonly number = this.follow(() => this.shown.controls.sampleNumber.value);
  protected readonly isProvisional = computed(() => isProvisional(this.number()));
  protected readonly isGivenTwice = computed(() => {
    // The other material may get another number while this one is open.
    this.database.changes();
    return this.checks.isNumberGivenTwice(this.row(), this.number());
  });
  readonly isChanged = this.follow(() => this.visual.dirty || this.sample.dirty);
  protected readonly isExpertAsked = this.follow(() => !this.isVisual() && this.sample.controls.isExpertAsked.value);
  /** An expert who is to take the sample needs nothing but a comment. */
  protected readonly isLeftToExpert = computed(() => this.isExpertAsked() && this.rights().leaveSamples);
  protected readonly isPaint = computed(() => this.location().mainSectionName === paints);
  /** Found by devices that have checked the material apart: whoever saves decides. */
  protected readonly others = computed(() => this.checks.othersChecks(this.row()));
  protected readonly summaryOf = summaryOf;
  protected readonly commentLabel = computed(() => {
    if (!this.isVisual() && !this.rights().comment) return "Client's comment";
    return this.isExpertAsked() ? 'Comment - Request to IHM Expert' : 'Comment - Reason for survey request';
  });
  protected readonly missing = this.follow(() => {
    const { comment, recommendActions } = this.rights();
    const circumstances = {
      isClient: !recommendActions,
      mayComment: comment,
      isPaint: this.isPaint(),
      isRiskScored: this.row().riskAssessment === 'open',
    };
    return this.isVisual()
      ? missingInVisual(this.visual.getRawValue(), circumstances)
      : missingInSample(this.sample.getRawValue(), circumstances);
  });
  /** The photos are refused last, but stand first on the screen. */
  protected readonly missingNames = computed(() => {
    const names = this.missing().map(({ name }) => name);
    return names.sort((a, b) => Number(b.includes('photo')) - Number(a.includes('photo')));
  });
  protected readonly isSaved = computed(() => {
    const { sampleCheck, visualCheck } = this.row();
    const isStored = (this.isVisual() ? visualCheck : sampleCheck) !== undefined;
    return isStored && !this.isChanged() && !this.missing().length && !this.others().length;
  });

  constructor() {
    const of = (kind: string) => () => `${kind} of ${this.row().material._id}`;
    keepEntries(this.visual, of('visual check'), (entries) => this.bringBack(this.visual, entries));
    keepEntries(this.sample, of('sample'), (entries) => this.bringBack(this.sample, entries));
  }

  ngOnInit(): void {
    const row = this.row();
    this.isVisual.set(row.isVisual);
    this.enterVisual(row);
    this.sample.reset(row.sample);
    this.lock(row);
  }

  /** Whether anything but photos was entered. */
  hasTyped(): boolean {
    return [this.visual, this.sample].some((form) => holdsMoreThan(PHOTOS, form));
  }

  /** The photo serves whichever check is made. */
  takeCopy({ place, file }: Photograph): void {
    if (!this.row().isEditable) return;
    for (const { controls } of [this.visual, this.sample]) {
      if (controls[place].value === file) continue;
      controls[place].setValue(file.copy());
      controls[place].markAsDirty();
    }
  }

  /** Others may have taken the number that the form proposes. */
  refreshNumber(next = this.checks.numberingOf(this.row().inspection.id)): void {
    const { sampleNumber } = this.shown.controls;
    const other = (this.isVisual() ? this.sample : this.visual).controls.sampleNumber.value;
    sampleNumber.setValue(shownNumber(sampleNumber.value, other, () => next(this.row().material.material_name)));
  }

  protected toggleButtonStatus(isVisual: boolean): void {
    this.isVisual.set(isVisual);
    this.refreshNumber();
  }

  /** The expert brings his own photos. */
  protected expertChange(): void {
    const isExpertAsked = !this.sample.controls.isExpertAsked.value;
    fillIn(this.sample, { isExpertAsked, laboratory: '', photo1: '', photo2: '', quantity: '' });
    this.sample.markAsUntouched();
  }

  protected async editSampleNoClick(): Promise<void> {
    const { sampleNumber } = this.shown.controls;
    const parameters = { selectdData: sampleNumber.value, inspectnId: this.row().inspection.id };
    const typed = await this.navigation.openModal('EditSampleNoPopupPage', parameters);
    if (typed === undefined) return;
    sampleNumber.setValue(typed);
    sampleNumber.markAsDirty();
  }

  protected async saveClicked(wantsLabResult: boolean): Promise<void> {
    if (this.saving.isRunning()) return;
    await filesAreReady(this.shown);
    if (this.isExpertAsked() && !(await this.mayAskExpert())) return;
    if (this.missing().length) return this.refuse();
    if (this.checks.isCheckedMeanwhile(this.row()) && !(await this.appManager.confirm(CHECKED_MEANWHILE))) return;
    await this.saveBy(() => this.store(), wantsLabResult);
  }

  /** The form of its kind shows it then, in place of what was entered there. */
  protected async letCount(check: Check): Promise<void> {
    const { dirty } = check.type === DocumentType.VISUAL_CHECK ? this.visual : this.sample;
    if (dirty && !(await this.appManager.confirm(LEAVING_QUESTIONS.inspection))) return;
    await this.saveBy(() => this.checks.letCount(this.row(), check));
  }

  private async saveBy(store: () => ReturnType<MaterialCheck['store']>, wantsLabResult = false): Promise<void> {
    const row = await this.appManager.during(() => this.saving.run(store), 'saving data...');
    if (!row) return;
    this.isVisual.set(row.isVisual);
    this.takeOver(row);
    this.saved.emit({ row, wantsLabResult });
  }

  protected get shown(): VisualForm | SampleForm {
    return this.isVisual() ? this.visual : this.sample;
  }

  private follow<V>(read: () => V) {
    return computed(() => {
      this.lastEvent();
      return read();
    });
  }

  private store() {
    return this.isVisual()
      ? this.checks.saveVisualCheckRelatedDocs(this.row(), this.visual.getRawValue())
      : this.checks.saveSampleCheckRelatedDocs(this.row(), this.sample.getRawValue());
  }

  /** The form shows what is stored now. What both checks have in common doesn't make the other one unsaved. */
  private takeOver(row: CheckRow): void {
    if (row.isVisual) this.enterVisual(row);
    else this.sample.reset(row.sample);
    const other = row.isVisual ? this.sample : this.visual;
    if (!holdsMoreThan(SHARED, other)) other.markAsPristine();
  }

  private enterVisual({ visual }: CheckRow): void {
    const quantity = quantityAfter(visual.result, visual.quantity, visual.quantity);
    this.visual.reset({ ...visual, quantity });
    this.formerQuantity.set(visual.quantity);
  }

  private lock({ isEditable, isUnitFixed, riskAssessment }: CheckRow): void {
    const { controls } = this.visual;
    const fixed: AbstractControl[] = [
      ...(isEditable ? [] : [this.visual, this.sample]),
      ...(isUnitFixed ? [controls.unit, this.sample.controls.unit] : []),
      ...(riskAssessment === 'open' ? [] : [controls.fibreTypes, controls.risk]),
      ...(this.rights().comment ? [] : [controls.comment, this.sample.controls.comment]),
    ];
    for (const entry of fixed) entry.disable();
  }

  /** Shows the check that was under way. Photos alone tell which one it was unless they had been copied to both. */
  private bringBack(form: FormGroup, entries: object): void {
    form.patchValue(entries);
    for (const name of Object.keys(entries)) form.get(name)?.markAsDirty();
    const isVisual = form === this.visual;
    const other = isVisual ? this.sample : this.visual;
    if (holdsMoreThan(PHOTOS, form)) {
      this.toggleButtonStatus(isVisual);
      this.isOpen.set(true);
    } else if (!holdsMoreThan(PHOTOS, other)) {
      this.toggleButtonStatus(other.dirty ? this.row().isVisual : isVisual);
    }
  }

  private async mayAskExpert(): Promise<boolean> {
    if (this.rights().recommendActions) return true;
    const buttons = [ALERT_TXT.TXT_CANCEL, ALERT_TXT.TXT_CONFIRM];
    const question =
      'This sample check will be collected in the Request IHM Expert for Sampling bucket, please confirm the survey request when all sample checks are collected from this bucket on the maintain IHM Inventory page.';
    if ((await this.appManager.ask('', question, buttons)) === ALERT_TXT.TXT_CONFIRM) return true;
    this.sample.controls.isExpertAsked.setValue(false);
    return false;
  }

  /** Tells the first reason, marks all of them, and goes to the field that the message names. */
  private refuse(): void {
    const { photo1, photo2 } = this.shown.controls;
    photo1.markAsTouched();
    photo2.markAsTouched();
    for (const { field } of this.missing()) {
      const entry = (this.shown as FormGroup).get(field);
      entry?.markAllAsTouched();
      if (entry?.valid) entry.setErrors({ pattern: true });
    }
    const [first] = this.missing();
    if (!first) return;
    this.appManager.showToast(first.message, 'top');
    const part = this.element.querySelector<HTMLElement>(first.field.startsWith('photo') ? 'check-photos' : '.answers');
    if (part) showFirstMistake(part);
  }
}

function holdsMoreThan(names: readonly string[], form: FormGroup): boolean {
  return Object.keys(changedFields(form)).some((name) => !names.includes(name));
}
