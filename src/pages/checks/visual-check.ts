import { Component, computed, input, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { createOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import { LAB_RESULT } from '../../models/app-constants/check-results';
import { PCHM_QUANTITY, quantityAfter } from '../../providers/checks/check-entries';
import type { CheckRow } from '../../providers/checks/check-row';
import type { InspectionRights } from '../../providers/rights/inspection-rights';
import { recomendedAction, resultData_visual, sampleUnitData } from '../../providers/value-lists/material-lists';
import { ChoiceButtons } from '../../components/forms/choice-buttons';
import { lastEventOf } from '../../components/forms/form-field';
import { QuantityField } from '../../components/forms/quantity-field';
import { SuggestionField } from '../../components/forms/suggestion-field';
import { TextField } from '../../components/forms/text-field';
import { ReferenceField } from '../../components/inspections/reference-field';
import type { VisualForm } from './check-forms';
import { RemarkField } from '../../components/checks/remark-field';
import { RiskFields } from '../../components/checks/risk-fields';

addIcons({ createOutline });

/** The entries of a visual check but its photos: the result, and what it asks for. */
@Component({
  selector: 'visual-check',
  imports: [
    ChoiceButtons,
    IonButton,
    IonIcon,
    QuantityField,
    ReferenceField,
    RemarkField,
    RiskFields,
    SuggestionField,
    TextField,
  ],
  templateUrl: './visual-check.html',
  styleUrl: './visual-check.scss',
})
export class VisualCheck {
  readonly form = input.required<VisualForm>();
  readonly row = input.required<CheckRow>();
  readonly rights = input.required<InspectionRights>();
  readonly isPaint = input.required<boolean>();
  /** What "Contained" brings back. */
  readonly formerQuantity = model.required<string>();

  protected readonly texts = AppConstants.ONBOARDCHECK_TXT;
  protected readonly results = resultData_visual;
  protected readonly units = sampleUnitData;
  protected readonly actions = recomendedAction;
  protected readonly undetermined = PCHM_QUANTITY;

  protected readonly quantityLabel = computed(() =>
    this.rights().tellRemains ? this.texts.TXT_QUNTITY_COMPONENT1 : this.texts.TXT_QUNTITY_COMPONENT,
  );
  private readonly lastEvent = lastEventOf(this.form);
  private readonly entered = computed(() => {
    this.lastEvent();
    return this.form().getRawValue();
  });
  protected readonly result = computed(() => this.entered().result);
  protected readonly isPchm = computed(() => this.result() === LAB_RESULT.PCHM);
  protected readonly isThere = computed(() => this.isPchm() || this.result() === LAB_RESULT.CONTAINED);
  protected readonly isUndetermined = computed(() => this.isPchm() && this.entered().quantity === PCHM_QUANTITY);

  protected applyResult(): void {
    const { quantity, result } = this.form().controls;
    const isGiven = quantity.value !== '' && quantity.value !== PCHM_QUANTITY;
    if (result.value === LAB_RESULT.PCHM && isGiven) this.formerQuantity.set(quantity.value);
    this.setQuantity(quantityAfter(result.value, quantity.value, this.formerQuantity()));
  }

  /** What may be there has a quantity, or none yet. */
  protected toggleQuantity(): void {
    this.setQuantity(this.isUndetermined() ? '' : PCHM_QUANTITY);
  }

  /** One that has yet to be typed isn't wrong already. */
  private setQuantity(text: string): void {
    const { quantity } = this.form().controls;
    quantity.reset(text);
    if (text) quantity.markAsDirty();
  }
}
