import { Component, OnInit, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { FormControl, FormGroup, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, trashOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import type { InspectionMode } from '../../models/inspections/inspection-mode';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { InspectionCreationService, type SupportingDocument } from '../../providers/inspections/inspection-creation';
import type { FileEntry } from '../../models/pictures/chosen-file';
import { StoredFiles } from '../../providers/pictures/stored-files';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { getReportSupportingDocName } from '../../providers/formats/names';
import { Overlays } from '../../providers/screen/overlays';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { seesSupportingDocument } from '../../providers/rights/rights';
import { ascii } from '../forms/ascii';
import { TextField } from '../forms/text-field';
import { ValidSubmit } from '../forms/valid-submit';
import { PdfSlot } from '../pictures/pdf-slot';

addIcons({ addOutline, trashOutline });

const { BUTTON_NAMES, ErrorMessage, LEAVING_QUESTIONS, WARNINGS } = AppConstants;

const NOT_ENGLISH = `${ErrorMessage.ONLY_ENGLISH_CHARA} in document name`;
/** What every inspection asks for; further documents have names of their own. */
const ASKED = getReportSupportingDocName();

type Slot = FormGroup<{
  name: FormControl<string>;
  file: FormControl<FileEntry>;
  /** Whether the file belongs to the set-up of the inspection. */
  isInitial: FormControl<boolean>;
}>;

/** PDF files that go with the inspection's reports: the last step, and all of the page that adds some later. */
@Component({
  selector: 'supporting-documents',
  imports: [IonButton, IonIcon, PdfSlot, ReactiveFormsModule, TextField, ValidSubmit],
  templateUrl: './supporting-documents.html',
  styleUrl: './supporting-documents.scss',
})
export class SupportingDocumentsComponent implements OnInit {
  readonly isNew = input(false);
  readonly isEditable = input.required<boolean>();
  /** Whether documents are added once the inspection has been set up: what belongs to the set-up stays as it is. */
  readonly isLater = input(false, { transform: booleanAttribute });
  readonly mode = input<InspectionMode>();
  readonly saved = output();

  private readonly appManager = inject(AppManagerProvider);
  private readonly builder = inject(NonNullableFormBuilder);
  private readonly creation = inject(InspectionCreationService);
  private readonly files = inject(StoredFiles);
  private readonly overlays = inject(Overlays);
  private readonly saving = inject(Saving);
  protected readonly texts = BUTTON_NAMES;

  protected readonly asked = ASKED;
  protected readonly slots = this.builder.array<Slot>([]);
  protected readonly form = this.builder.group({ slots: this.slots });
  private received: readonly string[] = [];
  /** Whether the user sees what was added after the set-up. */
  private readonly seesLater = computed(() =>
    seesSupportingDocument(AppConstants.LOGGED_IN_USER_ROLE, false, this.mode() === 'CLOSED_INSPECTION'),
  );

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.inspection);
  }

  ngOnInit(): void {
    this.showStored();
  }

  protected isShown(place: number, slot: Slot): boolean {
    return this.seesLater() || place < ASKED.length || slot.getRawValue().isInitial;
  }

  /** What staff add belongs to the set-up, whenever they do. */
  protected add(): void {
    this.slots.push(this.slot('', '', !this.isLater() || !this.seesLater()));
  }

  protected remove(place: number): void {
    void this.overlays.holdBackDoubleTap();
    this.slots.removeAt(place);
    this.form.markAsDirty();
  }

  protected check(): void {
    const isWrong = (field: 'file' | 'name', mistake: string) =>
      this.slots.controls.some(({ controls }) => controls[field].hasError(mistake));
    if (isWrong('file', 'required')) this.appManager.showToast(WARNINGS.INVALID_SUPPOTING_DOCS, 'top');
    else if (isWrong('name', 'pattern')) this.appManager.showToast(NOT_ENGLISH, 'bottom');
    else if (isWrong('name', 'required')) this.appManager.showToast(WARNINGS.INVALID_SUPPOTING_DOCS_NAME, 'top');
  }

  protected async save(): Promise<void> {
    const documents = this.slots.controls.map((slot) => {
      return { ...slot.getRawValue(), isRenamed: slot.controls.name.dirty };
    });
    if (!(await this.saving.run(() => this.store(documents)))) return;
    this.showStored();
    this.form.markAsPristine();
    this.saved.emit();
  }

  private store(documents: readonly SupportingDocument[]): Promise<unknown> {
    return this.isLater()
      ? this.creation.updateInspectionModel(documents, this.received)
      : this.creation.setSupportDocDetails(documents, this.received);
  }

  private showStored(): void {
    this.received = this.creation.inspectnModel?.supporting_documents ?? [];
    this.slots.clear();
    const places = Math.max(ASKED.length, this.received.length);
    for (let place = 0; place < places; place++) this.show(this.received[place] ?? '');
  }

  private show(id: string): void {
    const asked = ASKED[this.slots.length];
    const document = this.files.document<PdfModel>(id);
    const isInitial = document?.is_from_initial ?? true;
    const slot = this.slot(id, asked ?? document?.display_name ?? '', isInitial);
    const { file, name } = slot.controls;
    if (asked) name.disable();
    // It keeps its place, without a name that could be checked, until another file takes it.
    if (id && !document && !asked) {
      name.disable();
      file.valueChanges.subscribe(() => name.enable());
    }
    const isLocked = !this.isEditable() || (this.isLater() && isInitial);
    // Nobody can correct what doesn't show.
    if (isLocked || !this.isShown(this.slots.length, slot)) slot.disable();
    this.slots.push(slot);
  }

  /** Only what every inspection asks for may stay open. */
  private slot(file: FileEntry, name: string, isInitial: boolean): Slot {
    const isAsked = this.slots.length < ASKED.length;
    return this.builder.group({
      name: [name, [Validators.required, ascii]],
      file: this.builder.control(file, isAsked ? null : Validators.required),
      isInitial,
    });
  }
}
