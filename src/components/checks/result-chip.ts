import { Component, computed, input } from '@angular/core';
import { LAB_RESULT, LabResultsData } from '../../models/app-constants/check-results';

const LOOKS: Partial<Record<number, { readonly look: string; readonly name: string }>> = {
  [LabResultsData.PENDING]: { look: 'is-pending', name: LAB_RESULT.PENDING },
  [LabResultsData.CONTAINED]: { look: 'is-contained', name: LAB_RESULT.CONTAINED },
  [LabResultsData.NON_CONTAINED]: { look: 'is-not-contained', name: LAB_RESULT.NOT_CONTAINED },
  [LabResultsData.PCHM]: { look: 'is-contained', name: LAB_RESULT.PCHM },
  [LabResultsData.CONTAINED_BELOW_THRESHOLD]: {
    look: 'is-not-contained',
    name: LAB_RESULT.CONTAINED_BELOW_THRESHOLD,
  },
};

/** The colour and name of a result; nothing for a material that has none to show. */
export const resultLook = (result: number) => LOOKS[result];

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
