import { Component, input } from '@angular/core';
import type { RiskLevel } from '../../providers/checks/risk-assessment';

/** What follows from the scores of an asbestos risk assessment, in its colour. */
@Component({
  selector: 'risk-level',
  template: `{{ level() }}`,
  styles: `
    :host {
      display: inline-block;
      padding: 6px 14px;
      border-radius: 8px;
      font-size: 1.1rem;
      font-weight: 700;
    }

    :host(.LOW) {
      background: #ffd84d;
    }

    :host(.MEDIUM) {
      background: #ff9d3c;
    }

    :host(.HIGH) {
      background: #ff6f61;
    }
  `,
  host: { '[class]': 'level()' },
})
export class RiskLevelChip {
  readonly level = input.required<RiskLevel>();
}
