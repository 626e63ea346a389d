import { Signal, computed, inject, signal } from '@angular/core';
import { NonNullableFormBuilder } from '@angular/forms';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import type { ListedLocation } from '../../providers/inspections/listed-location';
import {
  type InventoryFilter,
  type LocationFilter,
  filterGroups,
  hasChoices,
} from '../../providers/inspections/location-filter';
import { groupLocations, pendingCounts } from '../../providers/inspections/location-groups';

const { ErrorMessage, INSPECTION_CONTENT } = AppConstants;

/** Which zones of an inspection are in view; the choices last as long as the page that makes it. */
export class ZoneView {
  /** Counts from `apply` on. */
  readonly form = inject(NonNullableFormBuilder).group({ deck: '', material: '', inspected: '' });
  readonly showAll = signal(false);
  readonly inventoryFilter = signal<InventoryFilter>('All');
  /** The zone whose checks are in view. */
  readonly position = signal(0);

  private readonly filter = signal<LocationFilter>('Pending');
  readonly isFiltered = computed(() => typeof this.filter() === 'object');
  private readonly all = computed(() => groupLocations(this.locations()));
  readonly shown = computed(() => filterGroups(this.all(), this.filter()));
  readonly counts = computed(() => pendingCounts(this.all()));
  readonly emptyText = computed(() => {
    if (this.all().length === 0) return ErrorMessage.NO_LOC;
    return this.filter() === 'Pending' ? 'All locations have been checked.' : ErrorMessage.LOCATION_NOT_FOUND;
  });
  readonly materials = computed(() => [
    ...new Set(this.locations().flatMap(({ materialArrayList }) => materialArrayList.map((m) => m.material_name))),
  ]);

  constructor(
    private readonly locations: Signal<readonly ListedLocation[]>,
    private readonly isInventory: Signal<boolean>,
  ) {}

  /** What was chosen in the form comes before everything else. */
  apply(): void {
    const { deck, material, inspected } = this.form.getRawValue();
    const choices = { deck, material, status: STATUS[inspected] ?? '' } as const;
    if (hasChoices(choices)) this.filter.set(choices);
    else if (this.isInventory()) this.filter.set(this.inventoryFilter());
    else this.filter.set(this.showAll() ? 'All' : 'Pending');
  }

  restart(): void {
    this.position.set(0);
    this.apply();
  }

  clear(): void {
    this.form.reset();
    this.restart();
  }

  setShowAll(showAll: boolean): void {
    this.showAll.set(showAll);
    this.restart();
  }

  /** Takes effect even while the form holds choices. */
  setInventoryFilter(filter: InventoryFilter): void {
    this.inventoryFilter.set(filter);
    this.position.set(0);
    this.filter.set(filter);
  }
}

const STATUS: Readonly<Record<string, Status>> = {
  [INSPECTION_CONTENT.TXT_INSP]: Status.COMPLETED,
  [INSPECTION_CONTENT.TXT_NOT_INSP]: Status.PENDING,
};
