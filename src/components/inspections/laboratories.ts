import { Component, OnInit, computed, inject, input, output, signal } from '@angular/core';
import {
  AbstractControl,
  FormControl,
  FormRecord,
  ReactiveFormsModule,
  ValidationErrors,
  Validators,
} from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, trashOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { GlobalValidators } from '../../models/global-validators';
import { newDocumentId } from '../../providers/store/new-document';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { changedFields } from '../../providers/screen/changed-fields';
import { Overlays } from '../../providers/screen/overlays';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { namesAnyCompany } from '../../providers/rights/rights';
import { LabTypeData } from '../../providers/value-lists/company-lists';
import { ChoiceField } from '../forms/choice-field';
import { SuggestionField } from '../forms/suggestion-field';
import { ValidSubmit } from '../forms/valid-submit';

addIcons({ addOutline, trashOutline });

const { LEAVING_QUESTIONS } = AppConstants;

const { required, pattern } = Validators;

/** The third step: the laboratories that analyse the samples. */
@Component({
  selector: 'laboratories',
  imports: [ChoiceField, IonButton, IonIcon, ReactiveFormsModule, SuggestionField, ValidSubmit],
  templateUrl: './laboratories.html',
  styleUrl: './laboratories.scss',
})
export class LaboratoriesComponent implements OnInit {
  readonly isNew = input.required<boolean>();
  readonly isEditable = input.required<boolean>();
  /** Absent as long as the user hasn't said. */
  readonly isExternal = input<boolean>();
  readonly saved = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly creation = inject(InspectionCreationService);
  private readonly overlays = inject(Overlays);
  private readonly saving = inject(Saving);
  protected readonly texts = AppConstants.BUTTON_NAMES;
  protected readonly known = LabTypeData;

  /** The texts by the ids of their documents. */
  protected readonly form = new FormRecord<FormControl<string>>({}, areDistinct);
  private removed: string[] = [];
  private readonly wasExternal = signal(false);
  protected readonly isFree = computed(() =>
    namesAnyCompany(AppConstants.LOGGED_IN_USER_ROLE, this.isExternal() ?? this.wasExternal()),
  );

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.inspection);
  }

  ngOnInit(): void {
    const laboratories = this.creation.laboratoryModels;
    for (const { _id, laboratory } of laboratories) this.add(_id, laboratory);
    // Those that aren't on this device keep their places.
    if (this.creation.inspectnModel?.laboratories?.length) {
      this.wasExternal.set(this.creation.reportModel?.external_inspection ?? false);
    } else {
      this.add();
    }
    if (!this.isEditable()) this.form.disable();
  }

  protected get rows(): [id: string, laboratory: FormControl<string>][] {
    return Object.entries(this.form.controls);
  }

  protected add(id = newDocumentId(), laboratory = ''): void {
    const validators = [required, pattern(GlobalValidators.Allow_All_Regex)];
    this.form.addControl(id, new FormControl(laboratory, { nonNullable: true, validators }));
  }

  protected remove(id: string): void {
    void this.overlays.holdBackDoubleTap();
    this.form.removeControl(id);
    this.form.markAsDirty();
    this.removed.push(id);
  }

  protected checkList(): void {
    if (this.form.errors) this.appManager.showToast('Please enter a valid laboratorie details', 'bottom');
  }

  protected async save(): Promise<void> {
    const changed = Object.entries(changedFields(this.form)).map(([_id, laboratory]) => ({ _id, laboratory }));
    if (!(await this.saving.run(() => this.creation.setLaboratoriesDetails(changed, this.removed)))) return;
    this.removed = [];
    this.form.markAsPristine();
    this.saved.emit();
  }
}

/** No laboratory is missing or named twice, however it is written. */
function areDistinct({ value }: AbstractControl<Record<string, string>>): ValidationErrors | null {
  const names = Object.values(value).map((name) => name.toLowerCase());
  return names.includes('') || new Set(names).size < names.length ? { laboratories: true } : null;
}
