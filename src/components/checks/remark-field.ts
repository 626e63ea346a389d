import { Component, inject } from '@angular/core';
import { NavigationProvider } from '../../providers/screen/navigation';
import { FieldFrame } from '../forms/form-field';
import { PickerField } from '../forms/picker-field';

/** Remarks: usual ones and the user's own. The control holds them with ", " between. */
@Component({
  selector: 'remark-field',
  imports: [FieldFrame],
  templateUrl: '../forms/picker-field.html',
})
export class RemarkField extends PickerField {
  private readonly navigation = inject(NavigationProvider);

  protected override pick(selectdData: string): Promise<string | undefined> {
    return this.navigation.openModal('RemarksModalPage', { selectdData });
  }
}
