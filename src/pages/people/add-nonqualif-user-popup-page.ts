import { TitleCasePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { TextField } from '../../components/forms/text-field';
import { ValidSubmit } from '../../components/forms/valid-submit';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import { UserRole } from '../../models/app-constants/users';
import { DeviceFacts } from '../../providers/device/device-facts';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { stayOpenWith, thisPage } from '../../providers/screen/this-page';

const { ADD_NON_QUALIF_MSG, TIT_CONFIRMATION, TXT_CANCEL, TXT_CONFIRM } = AppConstants.ALERT_TXT;

type Role = UserRole.EXPERT | UserRole.MANAGER;

/** Asks whom to admit without a qualification, and as what. */
@Component({
  selector: 'add-nonqualif-user-popup',
  imports: [DialogFrame, IonButton, IonCheckbox, ReactiveFormsModule, TextField, TitleCasePipe, ValidSubmit],
  templateUrl: './add-nonqualif-user-popup-page.html',
})
export class AddNonQualifUserPopupPage {
  protected readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  protected readonly page = thisPage<'AddNonQualifUserPopupPage'>();

  protected readonly texts = AppConstants.ErrorMessage;
  protected readonly roles: readonly Role[] = [UserRole.EXPERT, UserRole.MANAGER];
  protected readonly form = inject(NonNullableFormBuilder).group({
    email: ['', [Validators.required, Validators.pattern(/\S/)]],
    userType: [[UserRole.EXPERT] as readonly Role[], Validators.required],
  });
  protected readonly fields = this.form.controls;

  constructor() {
    stayOpenWith(() => this.form.dirty);
  }

  protected choose(role: Role, isChosen: boolean): void {
    const chosen = this.roles.filter((each) => (each === role ? isChosen : this.fields.userType.value.includes(each)));
    this.fields.userType.setValue(chosen);
  }

  protected async submitClicked(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      return this.appManager.showFailure(AppConstants.ErrorMessage.NO_NEWTROK_FOUND_MESSAGE);
    }
    const answer = await this.appManager.ask(TIT_CONFIRMATION, ADD_NON_QUALIF_MSG, [TXT_CANCEL, TXT_CONFIRM]);
    if (answer !== TXT_CONFIRM) return;
    const { email, userType } = this.form.getRawValue();
    await this.page.close({ email: email.trim().toLowerCase(), userType });
  }
}
