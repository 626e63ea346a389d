import { Component, computed, input } from '@angular/core';
import { LabResultsData, RESULT_NAMES } from '../../models/app-constants/check-results';

const LOOKS: Readonly<Partial<Record<number, string>>> = {
  [LabResultsData.PENDING]: 'is-pending',
  [LabResultsData.CONTAINED]: 'is-contained',
  [LabResultsData.NON_CONTAINED]: 'is-not-contained',
  [LabResultsData.PCHM]: 'is-contained',
  [LabResultsData.CONTAINED_BELOW_THRESHOLD]: 'is-not-contained',
} satisfies Record<LabResultsData, string>;

/** The colour and name of a result; nothing for a material that has none to show. */
export function resultLook(result: number) {
  const [look, name] = [LOOKS[result], RESULT_NAMES[result]];
  return look && name ? { look, name } : undefined;
}

/** The result of a check, in its colour. Nothing without a result. */
@Component({
  selector: 'result-chip',
  template: `
    @if (shown(); as shown) {
      <span class="status-chip" [class]="shown.look">{{ shown.name }}</span>
    }
  `,
  styles: '.status-chip { white-space: normal }',
})
export class ResultChip {
  readonly result = input.required<number>();
  protected readonly shown = computed(() => resultLook(this.result()));
}
