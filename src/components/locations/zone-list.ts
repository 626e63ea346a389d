import { Component, computed, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { chevronDown, chevronUp, createOutline, eyeOutline } from 'ionicons/icons';
import { AppConstants } from '../../models/app-constants';
import type { LocationGroupViewModel } from '../../models/locations/location-group-view-model';
import { LocationLine } from './location-line';
import { ListIcon } from '../screen/list-icon';
import { StateMark } from '../screen/state-mark';

const { BUTTON_NAMES } = AppConstants;

/**
 * The locations of an inspection by zone. Zones open and close; a location is opened, or ticked while some are chosen. What
 * stands inside it comes above the list.
 */
@Component({
  selector: 'zone-list',
  imports: [IonButton, IonCard, IonCheckbox, ListIcon, LocationLine, StateMark],
  templateUrl: './zone-list.html',
  styleUrl: './zone-list.scss',
})
export class ZoneList {
  readonly zones = input.required<readonly LocationGroupViewModel[]>();
  /** The names of the open zones. */
  readonly open = model.required<ReadonlySet<string>>();
  readonly isEditable = input(false);
  readonly canTick = input(false);
  /** The ids of the ticked locations. */
  readonly ticked = model<ReadonlySet<string>>(new Set());
  readonly chosen = output<string>();

  protected readonly icons = { chevronDown, chevronUp, createOutline, eyeOutline };
  protected readonly texts = BUTTON_NAMES;
  private readonly names = computed(() => this.zones().map(({ locationName }) => locationName));
  protected readonly areAllOpen = computed(() => this.names().every((name) => this.open().has(name)));

  protected toggleAll(): void {
    this.open.set(new Set(this.areAllOpen() ? [] : this.names()));
  }

  protected toggle(zone: string): void {
    this.open.update((open) => toggled(open, zone));
  }

  protected tick(locationId: string): void {
    this.ticked.update((ticked) => toggled(ticked, locationId));
  }
}

function toggled(set: ReadonlySet<string>, entry: string): ReadonlySet<string> {
  const next = new Set(set);
  if (!next.delete(entry)) next.add(entry);
  return next;
}
