import { Component, computed, input } from '@angular/core';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { RISK_QUESTIONS } from '../../providers/checks/risk-questions';

/** What the scores of one question of the risk assessment mean. */
@Component({
  selector: 'risk-assessment-modal-page',
  imports: [DialogFrame],
  template: `
    <dialog-frame [heading]="question()?.label ?? ''">
      <table>
        <thead>
          <tr>
            <th>Score</th>
            <th>Description</th>
          </tr>
        </thead>
        <tbody>
          @for (answer of question()?.answers; track answer.score) {
            <tr>
              <th scope="row">{{ answer.score }}</th>
              <td>{{ answer.meaning }}</td>
            </tr>
          }
        </tbody>
      </table>
    </dialog-frame>
  `,
  styles: `
    th,
    td {
      padding: 6px 16px 6px 0;
      text-align: start;
      vertical-align: baseline;
    }

    tbody th {
      font-size: 1.4rem;
    }
  `,
})
export class RiskAssessmentModalPage {
  readonly name = input.required<string>();
  protected readonly question = computed(() => RISK_QUESTIONS.find(({ help }) => help === this.name()));
}
