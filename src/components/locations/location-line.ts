import { Component, computed, input } from '@angular/core';
import { NO_DECK } from '../../models/locations/location-sections';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import { StateMark } from '../screen/state-mark';

/** One location in the list of a zone: its state, what and where it is. */
@Component({
  selector: 'location-line',
  imports: [StateMark],
  template: `
    <state-mark [status]="location().locStatus" />
    <span>
      {{ title() }}
      <small>{{ location().compartmentEquipmentdesc }}</small>
    </span>
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      gap: 12px;
      min-width: 0;
      text-align: start;
      overflow-wrap: break-word;
    }

    small {
      display: block;
      color: var(--quiet-text);
      font-size: 0.95em;
    }
  `,
})
export class LocationLine {
  readonly location = input.required<LocationViewModel>();
  protected readonly title = computed(() => {
    const { compartmentEquipment, components, deck } = this.location();
    return [compartmentEquipment, components, ...(deck && deck !== NO_DECK ? [deck] : [])].join(' - ');
  });
}
