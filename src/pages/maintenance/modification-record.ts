import { Component, computed, inject, input, signal } from '@angular/core';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { BucketType } from '../../models/maintenance/bucket-type';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { showDocuments } from '../../providers/documents/show-documents';
import type { ModificationGroup } from '../../providers/maintenance/listed-modification';
import type { MaintenanceEntry } from '../../providers/maintenance/maintenance-entries';
import { ModificationRecords } from '../../providers/maintenance/modification-records';
import { BucketRecords } from './bucket-records';
import { MaintenanceRecords } from './maintenance-records';

/** What ship owners have changed of an inventory: the modifications of one bucket, or all that has ever happened. */
@Component({
  selector: 'modification-record',
  imports: [BucketRecords, MaintenanceRecords],
  template: `
    @if (type() === all) {
      <maintenance-records [shipName]="shipData().shipName" [entries]="entries()" [hasFailed]="hasFailed()" />
    } @else {
      <bucket-records
        [type]="type()"
        [inspectionId]="inspectionId()"
        [shipData]="shipData()"
        [groups]="groups()"
        [hasFailed]="hasFailed()"
      />
    }
  `,
})
export class ModificationRecord {
  readonly type = input.required<BucketType>();
  readonly inspectionId = input.required<string>();
  readonly shipData = input.required<ShipViewModel>();

  private readonly records = inject(ModificationRecords);

  protected readonly all = MODIFICATION_HISTORY.ALL;
  /** Absent until they have been read; so are the groups. */
  protected readonly entries = signal<readonly MaintenanceEntry[] | undefined>(undefined);
  protected readonly groups = signal<readonly ModificationGroup[] | undefined>(undefined);
  private readonly isLoading = showDocuments(() => this.load());
  protected readonly hasFailed = computed(() => !this.isLoading() && !this.entries() && !this.groups());

  private async load(): Promise<void> {
    const [type, inspectionId] = [this.type(), this.inspectionId()];
    const entries = type === this.all ? await this.records.everything(inspectionId, this.shipData().id) : undefined;
    const groups = type === this.all ? undefined : await this.records.groupsOf(type, inspectionId);
    this.entries.set(entries);
    this.groups.set(groups);
  }
}
