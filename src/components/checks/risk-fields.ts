import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import type { FormControl } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { helpCircleOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { riskOf } from '../../providers/checks/risk-assessment';
import { FIBRE_TYPES, RISK_QUESTIONS, type RiskQuestionText } from '../../providers/checks/risk-questions';
import { NavigationProvider } from '../../providers/screen/navigation';
import { ChoiceButtons } from '../forms/choice-buttons';
import { lastEventOf } from '../forms/form-field';
import { TickButtons } from '../forms/tick-buttons';
import type { RiskForm } from './risk-form';
import { RiskLevelChip } from './risk-level';

addIcons({ helpCircleOutline });

/** The risk assessment of asbestos: the scores, what each of them means, and what follows from them. */
@Component({
  selector: 'risk-fields',
  imports: [ChoiceButtons, IonButton, IonIcon, RiskLevelChip, TickButtons],
  templateUrl: './risk-fields.html',
  styleUrl: './risk-fields.scss',
})
export class RiskFields {
  readonly scores = input.required<RiskForm>();
  /** The fibre types, where they are chosen here; otherwise only their score shows. */
  readonly fibreTypes = input<FormControl<string>>();
  readonly isHelpDisabled = input(false, { transform: booleanAttribute });

  private readonly navigation = inject(NavigationProvider);
  protected readonly texts = AppConstants.ONBOARDCHECK_TXT;
  protected readonly questions = RISK_QUESTIONS.map((question) => ({
    ...question,
    scores: question.answers.map(({ score }) => score),
  }));
  protected readonly types = FIBRE_TYPES;

  private readonly lastEvent = lastEventOf(this.scores);
  private readonly answers = computed(() => {
    this.lastEvent();
    return this.scores().getRawValue();
  });
  protected readonly risk = computed(() => riskOf(this.answers()));

  protected meaningOf({ name, answers }: RiskQuestionText): string {
    return answers.find(({ score }) => score === this.answers()[name])?.meaning ?? '';
  }

  protected explain({ help: name }: RiskQuestionText): void {
    void this.navigation.openModal('RiskAssessmentModalPage', { name });
  }
}
