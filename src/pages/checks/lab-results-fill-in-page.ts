import {
  Component,
  ElementRef,
  OnInit,
  WritableSignal,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { RemarkField } from '../../components/checks/remark-field';
import { RiskFields } from '../../components/checks/risk-fields';
import { SaveState } from '../../components/checks/save-state';
import { ChoiceButtons } from '../../components/forms/choice-buttons';
import { lastEventOf } from '../../components/forms/form-field';
import { QuantityField } from '../../components/forms/quantity-field';
import { SuggestionField } from '../../components/forms/suggestion-field';
import { TextField } from '../../components/forms/text-field';
import { TickButtons } from '../../components/forms/tick-buttons';
import { showFirstMistake } from '../../components/forms/valid-submit';
import { SupportingDocumentField } from './supporting-document-field';
import { FoldHead } from '../../components/screen/fold-head';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { LAB_RESULT } from '../../models/app-constants/check-results';
import type { PageParameters } from '../../models/page-parameters';
import { entriesOf } from '../../providers/checks/lab-result-entries';
import { FIBRE_TYPES } from '../../providers/checks/risk-questions';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';
import { LabResultFillinProvider, type OpenedLabResult } from '../../providers/inspections/lab-result-fillin';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { keepEntries } from '../../providers/screen/kept-entries';
import { escapeMarkup } from '../../providers/screen/message-markup';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving, thisPage } from '../../providers/screen/this-page';
import { Refusal } from '../../providers/server/refusal';
import { paints } from '../../providers/value-lists/inventory-lists';
import { labUnitData, recomendedAction, resultData, sampleUnitData } from '../../providers/value-lists/material-lists';
import { labResultForm, missingIn, mistakeInConclusion, openForm } from './lab-result-form';

type Parameters = PageParameters['LabResultsFillInPage'];

const { LAB_RESULT_FILL_MSG, LEAVING_QUESTIONS, ONBOARDCHECK_TXT, SuccessMessage, WARNINGS } = AppConstants;

/** What the laboratory has found in one sample. Asbestos takes two steps: the conclusion, then the scores of its risk. */
@Component({
  selector: 'lab-results-fill-in-page',
  imports: [
    ChoiceButtons,
    FoldHead,
    IonButton,
    IonContent,
    IonFooter,
    PageHeader,
    QuantityField,
    RemarkField,
    RiskFields,
    SaveState,
    SuggestionField,
    SupportingDocumentField,
    TextField,
    TickButtons,
  ],
  templateUrl: './lab-results-fill-in-page.html',
  styleUrl: './lab-results-fill-in-page.scss',
})
export class LabResultsFillInPage implements OnInit {
  readonly labresultfillindata = input.required<Parameters['labresultfillindata']>();
  readonly isInspectionEditAllowed = input(false);
  readonly prevpagename = input<Parameters['prevpagename']>();
  readonly inspectionId = input.required<string>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly syncRequests = inject(SyncRequests);
  private readonly labResults = inject(LabResultFillinProvider);
  private readonly page = thisPage<'LabResultsFillInPage'>();
  private readonly saving = inject(Saving);

  protected readonly texts = { ...ONBOARDCHECK_TXT, ...LAB_RESULT_FILL_MSG, ...WARNINGS };
  protected readonly results = resultData;
  protected readonly units = sampleUnitData;
  protected readonly contentUnits = labUnitData;
  protected readonly actions = recomendedAction;
  protected readonly fibres = FIBRE_TYPES;

  private readonly content = viewChild(IonContent);
  protected readonly opened = signal<OpenedLabResult | undefined>(undefined);
  protected readonly photos = signal<readonly string[]>([]);
  protected readonly isConclusionOpen = signal(true);
  protected readonly isRiskOpen = signal(false);
  private readonly isSaved = signal(false);
  private readonly wasTried = signal(false);

  protected readonly form = labResultForm();
  protected readonly fields = this.form.controls;
  private readonly lastEvent = lastEventOf(signal(this.form));
  protected readonly result = computed(() => {
    this.lastEvent();
    return this.fields.result.value;
  });
  protected readonly missing = computed(() => {
    this.lastEvent();
    return missingIn(this.form);
  });
  /** Whether the store has it like this, be it since the page was opened. */
  protected readonly isStored = computed(() => {
    this.lastEvent();
    return this.form.pristine && this.missing().length === 0;
  });
  protected readonly isPaint = computed(() => this.labresultfillindata().ihm_section === paints);
  protected readonly isContained = computed(() => this.result() === LAB_RESULT.CONTAINED);
  protected readonly riskState = computed(() => (this.isContained() && this.opened()?.risk?.state) || 'hidden');
  /** The inventory doesn't announce that the risk comes next. */
  protected readonly saveText = computed(() => {
    const isRiskNext = this.riskState() === 'open' && !this.isRiskOpen() && !this.wasTried();
    return isRiskNext && this.prevpagename() !== 'IHM_INVENTORY' ? this.texts.RISK_ASSESMENT : 'Save';
  });

  constructor() {
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.inspection);
    keepEntries(this.form, () => (this.opened() ? `lab result ${this.opened()?.labResult._id}` : ''));
  }

  ngOnInit(): void {
    const visit = { mode: this.prevpagename(), isEditable: this.isInspectionEditAllowed() };
    const opened = this.labResults.open(this.labresultfillindata(), visit, this.inspectionId());
    if (opened instanceof Refusal) return void this.turnAway(opened);
    openForm(this.form, opened, this.isPaint());
    this.opened.set(opened);
    void this.labResults.photosOf(opened.labResult).then((photos) => this.photos.set(photos));
    if (visit.isEditable) return;
    this.form.disable();
    this.isRiskOpen.set(this.riskState() !== 'hidden');
  }

  protected applyResult(): void {
    if (!this.isContained()) this.isRiskOpen.set(false);
  }

  /** Of contained asbestos, the first press leads on to the risk. */
  protected async save(opened: OpenedLabResult): Promise<void> {
    const mistake = mistakeInConclusion(this.form);
    if (mistake !== WARNINGS.SELECT_ALL_MANDETORY) this.wasTried.set(true);
    if (mistake) return this.refuse(mistake, this.isConclusionOpen);
    if (this.riskState() === 'open') {
      if (!this.isRiskOpen()) return this.leadToRisk();
      if (this.fields.risk.invalid) return this.refuse('Please complete Risk assessment!', this.isRiskOpen);
    }
    if (this.isSaved()) return;
    const replaced = await this.replaced(opened);
    if (replaced) await this.store(replaced);
  }

  private leadToRisk(): void {
    this.isRiskOpen.set(true);
    this.isConclusionOpen.set(false);
    void this.content()?.scrollToTop();
  }

  private refuse(mistake: string, section: WritableSignal<boolean>): void {
    section.set(true);
    this.form.markAllAsTouched();
    if (section === this.isConclusionOpen) this.fields.risk.markAsUntouched();
    this.appManager.showToast(mistake, 'top');
    showFirstMistake(this.element);
  }

  /** Completes with what is to be replaced: a result that somebody else has stored meanwhile only if the user wants to. */
  private async replaced(opened: OpenedLabResult): Promise<OpenedLabResult | undefined> {
    const newer = this.labResults.newerResultOf(opened.labResult);
    if (!newer) return opened;
    const { result, quantity, unit, content, contentUnit } = entriesOf(newer);
    const found = [result, `${quantity} ${unit}`, `${content} ${contentUnit}`].filter((part) => part.trim());
    const question = `Somebody else has stored a result for this sample meanwhile:<br><b>${escapeMarkup(found.join(', '))}</b><br>Do you want to replace it?`;
    return (await this.appManager.confirm(question)) ? { ...opened, labResult: newer } : undefined;
  }

  private async store(opened: OpenedLabResult): Promise<void> {
    const { risk, ...entries } = this.form.getRawValue();
    const [listed, inspectionId] = [this.labresultfillindata(), this.inspectionId()];
    const save = () => this.labResults.store(opened, entries, risk, listed, inspectionId);
    if (!(await this.saving.run(save))) return;
    this.isSaved.set(true);
    this.form.markAsPristine();
    this.appManager.showToast(SuccessMessage.DETAILS_SAVED, 'top');
    this.syncRequests.ofInspection(inspectionId);
    await this.page.close();
  }

  private async turnAway(refusal: Refusal): Promise<void> {
    await this.appManager.tell(refusal);
    await this.page.close();
  }
}
