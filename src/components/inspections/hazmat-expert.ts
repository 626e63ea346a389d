import { Component, OnInit, computed, inject, input, output, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { AppConstants } from '../../models/app-constants';
import { GlobalValidators } from '../../models/global-validators';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { changedFields } from '../../providers/screen/changed-fields';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { namesAnyCompany } from '../../providers/rights/rights';
import { TextField } from '../forms/text-field';
import { ValidSubmit } from '../forms/valid-submit';
import { CompanyField } from './company-field';

const { LEAVING_QUESTIONS } = AppConstants;

const { required, pattern } = Validators;
const english = pattern(GlobalValidators.Allow_All_Regex);

/** The second step: the hazmat expert company. */
@Component({
  selector: 'hazmat-expert',
  imports: [CompanyField, IonButton, ReactiveFormsModule, TextField, ValidSubmit],
  templateUrl: './hazmat-expert.html',
})
export class HazmatExpertComponent implements OnInit {
  readonly isNew = input.required<boolean>();
  readonly isEditable = input.required<boolean>();
  /** Absent as long as the user hasn't said. */
  readonly isExternal = input<boolean>();
  readonly saved = output();

  private readonly creation = inject(InspectionCreationService);
  private readonly saving = inject(Saving);
  protected readonly texts = AppConstants.BUTTON_NAMES;

  protected readonly form = inject(NonNullableFormBuilder).group({
    name: ['', [required, english]],
    address: ['', [required, english]],
    telephone_number: ['', [required, pattern(GlobalValidators.Allow_NumbrsWithPlusSign)]],
    survey_period: ['', [required, english]],
    project_coordinator: ['', english],
    hazmat_experts: ['', [required, english]],
  });
  protected readonly fields = this.form.controls;
  private readonly wasExternal = signal(true);
  protected readonly isFree = computed(() =>
    namesAnyCompany(AppConstants.LOGGED_IN_USER_ROLE, this.isExternal() ?? this.wasExternal()),
  );

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.inspection);
  }

  ngOnInit(): void {
    const company = this.creation.hazmatExpertModel;
    if (company) {
      this.form.reset({ ...company, telephone_number: String(company.telephone_number || '') });
      this.wasExternal.set(this.creation.reportModel?.external_inspection ?? true);
    }
    if (!this.isEditable()) this.form.disable();
  }

  protected async save(): Promise<void> {
    const entries = this.creation.hazmatExpertModel ? changedFields(this.form) : this.form.getRawValue();
    if (!(await this.saving.run(() => this.creation.setHazmatExpertDetails(entries)))) return;
    this.form.markAsPristine();
    this.saved.emit();
  }
}
