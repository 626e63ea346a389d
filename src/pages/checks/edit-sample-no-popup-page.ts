import { Component, OnInit, inject, input } from '@angular/core';
import { FormControl } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { TextField } from '../../components/forms/text-field';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import { CheckRowsProvider } from '../../providers/checks/check-rows';
import { TO_BE_TYPED } from '../../providers/checks/sample-number';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { stayOpenWith, thisPage } from '../../providers/screen/this-page';

const { TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;

/** A dialog that replaces a sample number by one of the user's own: the one on a label that exists already. */
@Component({
  selector: 'edit-sample-no-popup-page',
  imports: [DialogFrame, IonButton, TextField],
  template: `
    <dialog-frame heading="Change sample number">
      <text-field
        label="Sample No"
        [control]="SampleNo"
        (focusin)="markWhatIsOpen($event)"
        (keydown.enter)="saveClicked()"
      />
      <ion-button fill="outline" (click)="page.close()">Cancel</ion-button>
      <ion-button (click)="saveClicked()">Save</ion-button>
    </dialog-frame>
  `,
})
export class EditSampleNoPopupPage implements OnInit {
  readonly selectdData = input.required<string>();
  readonly inspectnId = input.required<string>();

  private readonly appManager = inject(AppManagerProvider);
  protected readonly page = thisPage<'EditSampleNoPopupPage'>();
  private readonly rows = inject(CheckRowsProvider);
  protected readonly SampleNo = new FormControl('', { nonNullable: true });

  constructor() {
    stayOpenWith(() => this.SampleNo.dirty);
  }

  ngOnInit(): void {
    this.SampleNo.setValue(this.selectdData());
  }

  /** Typing replaces it. */
  protected markWhatIsOpen({ target }: Event): void {
    const field = target as HTMLInputElement;
    const start = field.value.indexOf(TO_BE_TYPED);
    if (start >= 0) field.setSelectionRange(start, start + TO_BE_TYPED.length);
  }

  protected async saveClicked(): Promise<void> {
    const number = this.SampleNo.value;
    if (!number || number.includes(TO_BE_TYPED)) {
      return this.appManager.showAlert('', 'Please enter valid sample number');
    }
    if (!this.chkIfDuplicate(number) || (await this.mayRepeat())) await this.page.close(number);
  }

  private chkIfDuplicate(number: string): boolean {
    return this.rows.checksOf(this.inspectnId()).some(({ display_uid }) => display_uid === number);
  }

  private async mayRepeat(): Promise<boolean> {
    const title = 'The sample number that you have entered already exists in the inspection.';
    const question = 'Do you want to continue with this value?';
    return (await this.appManager.ask(title, question, [TXT_CONFIRM, TXT_CANCEL])) === TXT_CONFIRM;
  }
}
