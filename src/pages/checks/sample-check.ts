import { Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { qrCodeOutline, trashOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import type { CheckRow } from '../../providers/checks/check-row';
import { DeviceFacts } from '../../providers/device/device-facts';
import type { InspectionRights } from '../../providers/rights/inspection-rights';
import { sampleUnitData } from '../../providers/value-lists/material-lists';
import { ChoiceButtons } from '../../components/forms/choice-buttons';
import { ChoiceField } from '../../components/forms/choice-field';
import { lastEventOf } from '../../components/forms/form-field';
import { QuantityField } from '../../components/forms/quantity-field';
import { SuggestionField } from '../../components/forms/suggestion-field';
import type { SampleForm } from './check-forms';

addIcons({ qrCodeOutline, trashOutline });

/** So many laboratories stand as buttons; more make a list. */
const MOST_BUTTONS = 3;

/** The entries about a sample but its photos. */
@Component({
  selector: 'sample-check',
  imports: [ChoiceButtons, ChoiceField, IonButton, IonIcon, QuantityField, SuggestionField],
  templateUrl: './sample-check.html',
  styleUrl: './sample-check.scss',
})
export class SampleCheck {
  readonly form = input.required<SampleForm>();
  readonly row = input.required<CheckRow>();
  readonly rights = input.required<InspectionRights>();
  /** To choose from. */
  readonly laboratories = input.required<readonly string[]>();
  readonly scanAsked = output();

  protected readonly texts = AppConstants.ONBOARDCHECK_TXT;
  protected readonly noLaboratory = AppConstants.ErrorMessage.SEL_LAB;
  protected readonly units = sampleUnitData;
  protected readonly isPhone = !inject(DeviceFacts).isPlatformBrowser();
  protected readonly areLaboratoriesFew = computed(() => this.laboratories().length <= MOST_BUTTONS);

  protected readonly quantityLabel = computed(() =>
    this.rights().tellRemains
      ? 'Estimated quantity of HM remaining on-board'
      : 'Estimated quantity of the component / material / parts of use containing HM',
  );
  private readonly lastEvent = lastEventOf(this.form);
  protected readonly qrCode = computed(() => {
    this.lastEvent();
    return this.form().controls.qrCode.value;
  });

  protected removeCode(): void {
    const { qrCode } = this.form().controls;
    qrCode.setValue('');
    qrCode.markAsDirty();
  }
}
