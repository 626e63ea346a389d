import {
  Component,
  ElementRef,
  OnInit,
  OutputEmitterRef,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, FormRecord, NonNullableFormBuilder, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, trashOutline } from 'ionicons/icons';
import { map } from 'rxjs';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { MaterialEntries, MaterialEntry } from '../../providers/locations/location-creation';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { type Values, fillIn } from '../../providers/screen/changed-fields';
import { keepEntries } from '../../providers/screen/kept-entries';
import { Overlays } from '../../providers/screen/overlays';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { newDocumentId } from '../../providers/store/new-document';
import { LovHelperProvider } from '../../providers/value-lists/lov-helper';
import { ChoiceField } from '../forms/choice-field';
import { showFirstMistake } from '../forms/valid-submit';
import { ReferenceField } from '../inspections/reference-field';

addIcons({ add, trashOutline });

const { ErrorMessage, LEAVING_QUESTIONS } = AppConstants;

const { RCF_CONFIRMATION, TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;

type Material = Stored<ExpectedHazardMaterialModel>;

/** The hazardous materials that are expected at a location: a form that ends with "Save" or "Inspect now". */
@Component({
  selector: 'expected-materials',
  imports: [ChoiceField, IonButton, IonCard, IonIcon, ReferenceField],
  templateUrl: './expected-materials.html',
  styleUrl: './expected-materials.scss',
})
export class ExpectedMaterials implements OnInit {
  /** Those that are stored, in the order of the location. */
  readonly materials = input<readonly Material[]>([]);
  readonly inspectionId = input.required<string>();
  /** Empty for a new location. */
  readonly locationId = input.required<string>();
  readonly isEditable = input(true);
  /** Whether the form is for one new material and no more. */
  readonly isSingle = input(false, { transform: booleanAttribute });
  readonly mayAddCeramicFibre = input(true);
  readonly saved = output<MaterialEntries>();
  readonly inspected = output<MaterialEntries>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly builder = inject(NonNullableFormBuilder);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly lists = inject(LovHelperProvider);
  private readonly overlays = inject(Overlays);
  private readonly form = new FormGroup({
    /** By id: of the stored material, or of the one that is to be made. */
    rows: new FormRecord<MaterialForm>({}),
    removed: this.builder.control<readonly string[]>([]),
  });
  protected readonly rows = toSignal(this.form.controls.rows.valueChanges.pipe(map(() => this.listRows())), {
    initialValue: [],
  });

  protected readonly names = computed(() => {
    const { hazardMaterialData, rcf } = this.lists;
    return this.mayAddCeramicFibre() ? [...hazardMaterialData, rcf] : hazardMaterialData;
  });

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.location);
    const name = () => [this.isSingle() ? 'new material' : 'materials', this.inspectionId(), this.locationId()];
    keepEntries(
      this.form,
      () => name().join(' '),
      (entries) => this.takeBack(entries),
    );
  }

  ngOnInit(): void {
    for (const material of this.isSingle() ? [] : this.materials()) this.add(material);
    if (this.listRows().length === 0) this.add();
  }

  protected add(material?: Material): void {
    const row = materialForm(this.builder, material);
    if (!this.isEditable()) row.disable();
    this.form.controls.rows.addControl(material?._id ?? newDocumentId(), row);
  }

  /** With a material goes what was found of it. */
  protected async askToRemove(id: string): Promise<void> {
    void this.overlays.holdBackDoubleTap();
    const isChecked = Number(this.openedAs(id)?.status) === Status.COMPLETED;
    if (!isChecked || (await this.appManager.confirm(ErrorMessage.DELETE_HAZMAT_MSG))) this.remove(id);
  }

  private remove(id: string): void {
    const { rows, removed } = this.form.controls;
    rows.removeControl(id);
    rows.markAsDirty();
    if (this.openedAs(id)) fillIn(this.form, { removed: [...removed.value, id] });
  }

  protected async confirmRcf({ material_name }: MaterialForm['controls']): Promise<void> {
    if (material_name.value !== this.lists.rcf) return;
    const answer = await this.appManager.ask(TIT_CONFIRMATION, RCF_CONFIRMATION, [TXT_CANCEL, TXT_CONFIRM]);
    if (answer === TXT_CANCEL) material_name.setValue('');
  }

  /** Hands the materials on, once each of them is complete. */
  protected finish(outcome: OutputEmitterRef<MaterialEntries>): void {
    const { rows, removed } = this.form.controls;
    rows.markAllAsTouched();
    if (rows.valid) {
      const listed = this.listRows().map(({ id, form }) => ({ opened: this.openedAs(id), entry: form.getRawValue() }));
      return outcome.emit({ listed, removed: removed.value });
    }
    this.appManager.showToast(AppConstants.WARNINGS.SELECT_ALL_MANDETORY, 'top');
    showFirstMistake(this.host);
  }

  /** New materials take the place of the empty card with which the form begins. */
  private takeBack({ rows = {}, removed = [] }: Values<typeof this.form.controls>): void {
    const ids = this.listRows().map(({ id }) => id);
    const added = Object.keys(rows).filter((id) => !ids.includes(id));
    const blank = added.length > 0 ? ids.filter((id) => !this.openedAs(id)) : [];
    for (const id of [...removed, ...blank]) this.remove(id);
    for (const id of added) this.form.controls.rows.addControl(id, materialForm(this.builder));
    fillIn(this.form, { rows });
  }

  private listRows() {
    return Object.entries(this.form.controls.rows.controls).map(([id, form]) => ({ id, form }));
  }

  private openedAs(id: string): Material | undefined {
    return this.materials().find(({ _id }) => _id === id);
  }
}

type MaterialForm = ReturnType<typeof materialForm>;

function materialForm(builder: NonNullableFormBuilder, opened?: Material) {
  return builder.group({
    material_name: [opened?.material_name ?? '', Validators.required],
    doc_analysis_result: [opened?.doc_analysis_result ?? '', Validators.required],
    check_procedures: [opened?.check_procedures ?? ('' as MaterialEntry['check_procedures']), Validators.required],
    doc_ref: [opened?.doc_ref ?? ''],
  });
}
