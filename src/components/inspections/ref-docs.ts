import { Component, OnInit, inject, input, output } from '@angular/core';
import {
  FormArray,
  FormControl,
  FormGroup,
  NonNullableFormBuilder,
  ReactiveFormsModule,
  Validators,
} from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, trashOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { newDocumentId } from '../../providers/store/new-document';
import {
  InspectionCreationService,
  type ReferenceDocument,
  type ReferenceDocuments,
} from '../../providers/inspections/inspection-creation';
import { REFERENCE_KINDS, kindOf, nameOfKind } from '../../providers/inspections/reference-kinds';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Overlays } from '../../providers/screen/overlays';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { ListField, eachRow } from '../forms/list-field';
import { TextField } from '../forms/text-field';
import { ValidSubmit } from '../forms/valid-submit';

addIcons({ addOutline, trashOutline });

const { LEAVING_QUESTIONS } = AppConstants;

const { ADD_CHILD_REF, ADD_REF } = AppConstants.WARNINGS;

type Reference = FormGroup<{
  _id: FormControl<string>;
  name: FormControl<string>;
  details_array: FormControl<string[]>;
  isUsed: FormControl<boolean>;
}>;

/** The documents that the inspection uses for reference: the fourth step, and all of the page that adds some later. */
@Component({
  selector: 'ref-docs',
  imports: [IonButton, IonCheckbox, IonIcon, ListField, ReactiveFormsModule, TextField, ValidSubmit],
  templateUrl: './ref-docs.html',
  styleUrl: './ref-docs.scss',
})
export class RefDocsComponent implements OnInit {
  readonly isNew = input.required<boolean>();
  readonly isEditable = input.required<boolean>();
  readonly saved = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly builder = inject(NonNullableFormBuilder);
  private readonly creation = inject(InspectionCreationService);
  private readonly overlays = inject(Overlays);
  private readonly saving = inject(Saving);
  protected readonly texts = AppConstants.BUTTON_NAMES;
  protected readonly labels = REFERENCE_KINDS.map(({ label }) => label);
  protected readonly missingName = ADD_REF;
  protected readonly missingReference = ADD_CHILD_REF;

  protected readonly kinds = this.builder.array(REFERENCE_KINDS.map(() => this.reference(ADD_REF)));
  protected readonly others = this.builder.array<Reference>([]);
  protected readonly form = this.builder.group({ kinds: this.kinds, others: this.others });
  /** The ids of what the inspection no longer names. */
  private unticked: string[] = [];
  private removed: string[] = [];
  /** The texts of documents that became one here. */
  private readonly united: FormControl<string[]>[] = [];

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.inspection);
  }

  ngOnInit(): void {
    const { org, other } = this.creation.referenceModels;
    for (const document of org) this.showKind(document);
    for (const document of other) this.add(document);
    if (!this.isEditable()) this.form.disable();
  }

  /** What was entered for a kind comes back with its tick, in a new document. */
  protected tick(kind: number, isUsed: boolean): void {
    const { _id, name, details_array } = this.kinds.at(kind).controls;
    if (!isUsed) {
      this.unticked.push(_id.value);
      return details_array.disable();
    }
    _id.setValue(newDocumentId());
    name.setValue(nameOfKind(kind, this.isNew()));
    details_array.enable();
  }

  protected add(document: ReferenceDocument = { _id: newDocumentId(), name: '', details_array: [] }): void {
    const reference = this.reference(ADD_CHILD_REF);
    reference.controls.name.addValidators(Validators.required);
    use(reference, document);
    this.others.push(reference);
  }

  protected remove(place: number): void {
    void this.overlays.holdBackDoubleTap();
    this.removed.push(this.others.at(place).controls._id.value);
    this.others.removeAt(place);
    this.form.markAsDirty();
  }

  /** Says what is missing. What was removed is off the inspection's list all the same. */
  protected async check(): Promise<void> {
    if (this.form.valid) return;
    const other = this.others.controls.find(({ invalid }) => invalid);
    const isNameMissing = this.kinds.invalid || other?.controls.name.invalid;
    this.appManager.showToast(isNameMissing ? ADD_REF : ADD_CHILD_REF, 'top');
    if (this.removed.length) await this.store({ org: [], other: [], removed: this.removed });
  }

  protected async save(): Promise<void> {
    // They count once anything is saved: until then nobody has changed them.
    for (const texts of this.united.splice(0)) texts.markAsDirty();
    const removed = [...this.unticked, ...this.removed];
    if (!(await this.store({ org: changed(this.kinds), other: changed(this.others), removed }))) return;
    this.unticked = [];
    this.form.markAsPristine();
    this.saved.emit();
  }

  private async store(documents: ReferenceDocuments): Promise<boolean> {
    const isStored = (await this.saving.run(() => this.creation.setRefDocDetails(documents))) !== undefined;
    if (isStored) this.removed = [];
    return isStored;
  }

  /** Two documents of one kind, made on devices that were apart, become one; one of no kind goes with the next save. */
  private showKind(document: ReferenceDocument): void {
    const reference = this.kinds.controls[kindOf(document.name)];
    if (reference && !reference.value.isUsed) return use(reference, document);
    this.unticked.push(document._id);
    const texts = reference?.controls.details_array;
    texts?.setValue([...new Set([...texts.value, ...document.details_array])]);
    if (texts) this.united.push(texts);
  }

  private reference(missing: string): Reference {
    const rows = eachRow((text) => (text ? undefined : missing));
    return this.builder.group({
      _id: '',
      name: '',
      details_array: this.builder.control<string[]>({ value: [], disabled: true }, [Validators.required, rows]),
      isUsed: this.builder.control<boolean>(false),
    });
  }
}

function use(reference: Reference, { _id, name, details_array = [] }: ReferenceDocument): void {
  reference.reset({ _id, name, details_array, isUsed: true });
  reference.controls.details_array.enable();
}

/** Of what is used, the documents that the user has changed. */
function changed(references: FormArray<Reference>): ReferenceDocument[] {
  return references.controls
    .filter(({ dirty, value }) => dirty && value.isUsed)
    .map((reference) => {
      const { _id, name, details_array } = reference.getRawValue();
      return { _id, name, details_array };
    });
}
