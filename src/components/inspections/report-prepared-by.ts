import { Component, OnInit, inject, input, output, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { AppConstants } from '../../models/app-constants';
import { GlobalValidators } from '../../models/global-validators';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { changedFields, fillIn } from '../../providers/screen/changed-fields';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { isDigitalOffice, isExpert, isShipOwner } from '../../providers/rights/rights';
import { ChoiceField } from '../forms/choice-field';
import { DateField } from '../forms/date-field';
import { TextField } from '../forms/text-field';
import { ValidSubmit } from '../forms/valid-submit';
import { CompanyField } from './company-field';

const { LEAVING_QUESTIONS } = AppConstants;

const { required, pattern, minLength } = Validators;
const english = [required, pattern(GlobalValidators.Allow_All_Regex)];
/** Older versions have stored "Invalid date". */
const day = [required, pattern(/^\d\d\/\d\d\/\d{4}$/)];

/** The first step: what kind of inspection it is, and who prepares its report. To save it begins a new inspection. */
@Component({
  selector: 'report-prepared-by',
  imports: [ChoiceField, CompanyField, DateField, IonButton, IonCheckbox, ReactiveFormsModule, TextField, ValidSubmit],
  templateUrl: './report-prepared-by.html',
})
export class ReportPreparedByComponent implements OnInit {
  readonly isNew = input.required<boolean>();
  readonly isEditable = input.required<boolean>();
  /** The user has ticked the box, or taken the tick away. */
  readonly externalInspectionChanged = output<boolean>();
  readonly saved = output();

  private readonly creation = inject(InspectionCreationService);
  private readonly navigation = inject(NavigationProvider);
  private readonly saving = inject(Saving);
  protected readonly texts = AppConstants.BUTTON_NAMES;

  private readonly roles = AppConstants.LOGGED_IN_USER_ROLE;
  protected readonly isExpert = isExpert(this.roles);
  protected readonly isDigitalOffice = isDigitalOffice(this.roles);
  protected readonly isOwner = isShipOwner(this.roles);

  protected readonly form = inject(NonNullableFormBuilder).group({
    external_inspection: false,
    ship_owner_inspection: this.isDigitalOffice && !this.isExpert,
    old_inspection: false,
    initials: ['', english],
    full_name: ['', [required, pattern(GlobalValidators.Allow_Only_Alphbts)]],
    company: ['', english],
    address: ['', english],
    position: ['', english],
    date_report: ['', day],
    connecting_dist: ['', [...english, minLength(4)]],
  });
  protected readonly fields = this.form.controls;
  protected readonly isExternal = signal(false);

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.inspection);
  }

  ngOnInit(): void {
    const report = this.creation.reportModel;
    // Whether it is an old inspection, the ship tells.
    const old_inspection = !this.isNew() && this.creation.isOldInspection;
    this.form.reset({ ...report, old_inspection });
    this.isExternal.set(this.fields.external_inspection.value);
    this.fields.ship_owner_inspection.disable();
    if (this.isExternal()) this.fields.old_inspection.disable();
    if (!this.isEditable()) this.form.disable();
  }

  protected async changeExternalInspectnStatus(isExternal: boolean): Promise<void> {
    this.isExternal.set(isExternal);
    this.externalInspectionChanged.emit(isExternal);
    if (!isExternal) return this.fields.old_inspection.enable();
    fillIn(this.form, { old_inspection: false });
    this.fields.old_inspection.disable();
    await this.navigation.openModal('ExternalInspectionInfoPopupPage');
  }

  protected async save(): Promise<void> {
    const entries = this.creation.reportModel ? changedFields(this.form) : this.form.getRawValue();
    if (!(await this.saving.run(() => this.creation.setReportPreparedByDetails(entries)))) return;
    this.form.markAsPristine();
    this.saved.emit();
  }
}
