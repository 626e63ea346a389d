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
  signal,
} from '@angular/core';
import { NonNullableFormBuilder, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, trashOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { LEAVING_QUESTIONS } from '../../models/app-constants/alert-texts';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { MaterialEntries, MaterialEntry } from '../../providers/locations/location-creation';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { askBeforeLeaving } from '../../providers/screen/this-page';
import { LovHelperProvider } from '../../providers/value-lists/lov-helper';
import { ChoiceField } from '../forms/choice-field';
import { showFirstMistake } from '../forms/valid-submit';
import { ReferenceField } from '../inspections/reference-field';

addIcons({ add, trashOutline });

const { RCF_CONFIRMATION, TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;

type Material = Stored<ExpectedHazardMaterialModel>;
type Row = ReturnType<typeof newRow>;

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
  protected readonly rows = signal<readonly Row[]>([]);
  private removed: readonly string[] = [];

  protected readonly names = computed(() => {
    const { hazardMaterialData, rcf } = this.lists;
    return this.mayAddCeramicFibre() ? [...hazardMaterialData, rcf] : hazardMaterialData;
  });

  constructor() {
    const isChanged = () => this.removed.length > 0 || this.rows().some(({ form }) => form.dirty);
    askBeforeLeaving(isChanged, LEAVING_QUESTIONS.location);
  }

  ngOnInit(): void {
    for (const material of this.materials()) this.add(material);
    if (!this.rows().length) this.add();
  }

  protected add(material?: Material): void {
    const row = newRow(this.builder, material);
    if (!this.isEditable()) row.form.disable();
    this.rows.update((rows) => [...rows, row]);
  }

  protected remove(removed: Row): void {
    this.rows.update((rows) => rows.filter((row) => row !== removed));
    if (removed.opened) this.removed = [...this.removed, removed.opened._id];
  }

  protected async confirmRcf({ material_name }: Row['form']['controls']): Promise<void> {
    if (material_name.value !== this.lists.rcf) return;
    const answer = await this.appManager.ask(TIT_CONFIRMATION, RCF_CONFIRMATION, [TXT_CANCEL, TXT_CONFIRM]);
    if (answer === TXT_CANCEL) material_name.setValue('');
  }

  /** Hands the materials on, once each of them is complete. */
  protected finish(outcome: OutputEmitterRef<MaterialEntries>): void {
    for (const { form } of this.rows()) form.markAllAsTouched();
    if (this.rows().every(({ form }) => form.valid)) {
      const listed = this.rows().map(({ opened, form }) => ({ opened, entry: form.getRawValue() }));
      return outcome.emit({ listed, removed: this.removed });
    }
    this.appManager.showToast(AppConstants.WARNINGS.SELECT_ALL_MANDETORY, 'top');
    setTimeout(() => showFirstMistake(this.host));
  }
}

function newRow(builder: NonNullableFormBuilder, opened?: Material) {
  const form = builder.group({
    material_name: [opened?.material_name ?? '', Validators.required],
    doc_analysis_result: [opened?.doc_analysis_result ?? '', Validators.required],
    check_procedures: [opened?.check_procedures ?? ('' as MaterialEntry['check_procedures']), Validators.required],
    doc_ref: [opened?.doc_ref ?? ''],
  });
  return { opened, form };
}
