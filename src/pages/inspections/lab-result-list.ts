import { Component, input, model, output } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import { LabResultsData } from '../../models/app-constants/check-results';
import { isPending } from '../../providers/inspections/lab-result-summary';
import type { ListedLabResult } from '../../providers/inspections/listed-location';
import { inBatches } from '../../providers/screen/in-batches';
import { ResultChip } from '../../components/checks/result-chip';

addIcons({ chevronDown, chevronUp });

/** The samples that were sent to a laboratory: either those that wait for a result, or those that have one. */
@Component({
  selector: 'lab-result-list',
  imports: [IonCard, IonIcon, ResultChip],
  templateUrl: './lab-result-list.html',
  styleUrl: './lab-result-list.scss',
})
export class LabResultList {
  readonly results = input.required<readonly ListedLabResult[]>();
  readonly numbersGivenTwice = input.required<ReadonlySet<string>>();
  readonly heading = input.required<string>();
  readonly isOpen = model(false);
  readonly chosen = output<ListedLabResult>();

  protected readonly drawn = inBatches(this.results);

  protected resultOf({ lab_result }: ListedLabResult): LabResultsData {
    return isPending(lab_result) ? LabResultsData.PENDING : Number(lab_result.check_result);
  }
}
