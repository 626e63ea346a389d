import { Component, inject, input } from '@angular/core';
import { FieldFrame, FormField } from '../forms/form-field';
import { NavigationProvider } from '../../providers/screen/navigation';

/** Documents to which an entry refers, out of those that the inspection names. The control holds them with ", " between. */
@Component({
  selector: 'reference-field',
  imports: [FieldFrame],
  template: `
    <field-frame [field]="this">
      <button
        type="button"
        class="picker"
        [class.empty]="!value()"
        [id]="id"
        [disabled]="isDisabled()"
        (click)="choose()"
      >
        {{ value() || placeholder() }}
      </button>
    </field-frame>
  `,
})
export class ReferenceField extends FormField {
  readonly inspectionId = input.required<string>();

  private readonly navigation = inject(NavigationProvider);

  protected async choose(): Promise<void> {
    const control = this.control();
    const chosen = await this.navigation.openModal(
      'DocReferencePage',
      { selectdData: control.value, inspection_id: this.inspectionId() },
      { cssClass: 'docRefModel' },
    );
    if (chosen === undefined) return;
    control.setValue(chosen);
    control.markAsDirty();
  }
}
