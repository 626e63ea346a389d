import { Component, booleanAttribute, computed, input } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import { isUnfinished } from '../../providers/documents/inspection-state';
import { ShipSummary } from '../ships/ship-summary';

/** One inspection in a list: its ship, its number, how far the laboratories are, and where it stands. */
@Component({
  selector: 'inspection-card',
  imports: [IonCard, ShipSummary],
  template: `
    <ion-card button>
      <ship-summary [ship]="inspection()">
        <p>{{ inspection().inspectionNumber }}</p>
        <p>{{ inspection().labResultCount }} lab results</p>
        @if (hasState()) {
          <span class="status-chip" [class]="state().look">{{ state().name }}</span>
        }
      </ship-summary>
    </ion-card>
  `,
  styles: `
    ion-card {
      height: 100%;
    }

    p {
      margin: 4px 0;
    }
  `,
})
export class InspectionCard {
  readonly inspection = input.required<InspectionViewModel>();
  readonly hasState = input(false, { transform: booleanAttribute });

  protected readonly state = computed(() => {
    const inspection = this.inspection();
    if (!inspection.isCompleted) return { name: 'Draft', look: 'is-pending' };
    return isUnfinished(inspection)
      ? { name: 'Ongoing', look: 'is-done' }
      : { name: 'Closed', look: 'is-not-contained' };
  });
}
