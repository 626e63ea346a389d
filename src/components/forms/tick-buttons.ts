import { Component, computed, input } from '@angular/core';
import { betweenCommas } from '../../providers/formats/lists';
import { FieldFrame, FormField } from './form-field';

/**
 * Any number of entries out of a few. The control holds them in the order of the list, with ", " between. Stored
 * entries that the list doesn't hold are offered as well.
 */
@Component({
  selector: 'tick-buttons',
  imports: [FieldFrame],
  template: `
    <field-frame [field]="this">
      <div
        class="choices medium"
        role="group"
        tabindex="-1"
        [attr.aria-label]="label()"
        [attr.aria-invalid]="isMistaken()"
        [attr.aria-describedby]="id + '-message'"
      >
        @for (choice of offered(); track choice) {
          <label class="choice ticked">
            <input
              type="checkbox"
              [checked]="chosen().includes(choice)"
              [disabled]="isDisabled()"
              (change)="toggle(choice)"
            />{{ choice }}
          </label>
        }
      </div>
    </field-frame>
  `,
})
export class TickButtons extends FormField {
  readonly choices = input.required<readonly string[]>();

  protected readonly chosen = computed(() => betweenCommas(this.value()));
  protected readonly offered = computed(() => [...new Set([...this.choices(), ...this.chosen()])]);

  protected toggle(choice: string): void {
    const isChosen = (name: string) => this.chosen().includes(name) !== (name === choice);
    this.control().setValue(this.offered().filter(isChosen).join(', '));
    this.control().markAsDirty();
  }
}
