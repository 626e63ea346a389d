import { Component, inject, input } from '@angular/core';
import { NavigationProvider } from '../../providers/screen/navigation';
import { FieldFrame } from '../../components/forms/form-field';
import { PickerField } from '../../components/forms/picker-field';

/** Some of the inspection's supporting documents. The control holds their names with ", " between. */
@Component({
  selector: 'supporting-document-field',
  imports: [FieldFrame],
  templateUrl: '../../components/forms/picker-field.html',
})
export class SupportingDocumentField extends PickerField {
  readonly inspectionId = input.required<string>();
  private readonly navigation = inject(NavigationProvider);

  /** Without an answer none is chosen any more. */
  protected override async pick(selectdData: string): Promise<string> {
    const parameters = { selectdData, inspection_id: this.inspectionId(), isSupporting: true };
    return (await this.navigation.openModal('DocReferencePage', parameters, { cssClass: 'docRefModel' })) ?? '';
  }
}
