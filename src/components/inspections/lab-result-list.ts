import { Component, input, model, output } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import { LAB_RESULT, LabResultsData } from '../../models/app-constants/check-results';
import { isPending } from '../../providers/inspections/lab-result-summary';
import type { ListedLabResult } from '../../providers/inspections/listed-location';
import { inBatches } from '../../providers/screen/in-batches';

addIcons({ chevronDown, chevronUp });

/** What the laboratory has found, in words. */
const RESULTS: Partial<Record<number, { readonly look: string; readonly name: string }>> = {
  [LabResultsData.CONTAINED]: { look: 'is-contained', name: LAB_RESULT.CONTAINED },
  [LabResultsData.NON_CONTAINED]: { look: 'is-not-contained', name: LAB_RESULT.NOT_CONTAINED },
  [LabResultsData.CONTAINED_BELOW_THRESHOLD]: { look: 'is-not-contained', name: LAB_RESULT.CONTAINED_BELOW_THRESHOLD },
};

const PENDING = { look: 'is-pending', name: LAB_RESULT.PENDING };

/** The samples that were sent to a laboratory: either those that wait for a result, or those that have one. */
@Component({
  selector: 'lab-result-list',
  imports: [IonCard, IonIcon],
  templateUrl: './lab-result-list.html',
  styleUrl: './lab-result-list.scss',
})
export class LabResultList {
  readonly results = input.required<readonly ListedLabResult[]>();
  readonly heading = input.required<string>();
  readonly isOpen = model(false);
  readonly chosen = output<ListedLabResult>();

  protected readonly drawn = inBatches(this.results);

  protected findingOf({ lab_result }: ListedLabResult) {
    return isPending(lab_result) ? PENDING : RESULTS[Number(lab_result.check_result)];
  }
}
