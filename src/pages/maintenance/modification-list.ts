import { Component, input, output } from '@angular/core';
import { RecordRow } from '../../components/screen/record-row';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { ListedModification } from '../../providers/maintenance/listed-modification';
import { inBatches } from '../../providers/screen/in-batches';

/** Modifications, each with its place, its day, and why it waits. */
@Component({
  selector: 'modification-list',
  imports: [RecordRow],
  template: `
    <ul class="record-list">
      @for (record of drawn(); track record.material._id) {
        <li>
          <record-row
            [name]="record.material.material_name"
            [number]="record.material.display_uid"
            [date]="record.date"
            (chosen)="chosen.emit(record)"
          >
            {{ record.locname }}<br />{{ record.sublocname }}
            @if (record.note) {
              <span state class="note" [class]="isDenied(record) ? 'is-refused' : 'is-pending'">{{ record.note }}</span>
            }
          </record-row>
        </li>
      }
    </ul>
  `,
  styles: `
    .note {
      display: -webkit-box;
      overflow: hidden;
      padding-inline-start: 8px;
      border-inline-start: 4px solid var(--status);
      font-size: 0.95rem;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
    }
  `,
})
export class ModificationList {
  readonly records = input.required<readonly ListedModification[]>();
  readonly chosen = output<ListedModification>();

  protected readonly drawn = inBatches(this.records);

  protected isDenied({ material }: ListedModification): boolean {
    return Number(material.last_modification_status) === MODIFICATION_HISTORY.DECLINED;
  }
}
