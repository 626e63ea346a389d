import { Component, inject, input } from '@angular/core';
import { NavigationProvider } from '../../providers/screen/navigation';
import { FieldFrame } from '../forms/form-field';
import { PickerField } from '../forms/picker-field';

/** Documents to which an entry refers, out of those that the inspection names. The control holds them with ", " between. */
@Component({
  selector: 'reference-field',
  imports: [FieldFrame],
  templateUrl: '../forms/picker-field.html',
})
export class ReferenceField extends PickerField {
  readonly inspectionId = input.required<string>();
  private readonly navigation = inject(NavigationProvider);

  protected override pick(selectdData: string): Promise<string | undefined> {
    const parameters = { selectdData, inspection_id: this.inspectionId() };
    return this.navigation.openModal('DocReferencePage', parameters, { cssClass: 'docRefModel' });
  }
}
