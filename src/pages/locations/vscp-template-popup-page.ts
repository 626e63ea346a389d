import { Component, OnInit, inject, input } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { ChoiceField } from '../../components/forms/choice-field';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { AppConstants } from '../../models/app-constants';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import { PlanReplacementProvider } from '../../providers/locations/plan-replacement';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';
import { LovHelperProvider } from '../../providers/value-lists/lov-helper';

const { ErrorMessage, LoaderMessage } = AppConstants;

/** Fills an inspection's plan with the locations that ships of a type have. */
@Component({
  selector: 'vscp-template-popup',
  imports: [ChoiceField, DialogFrame, IonButton],
  template: `
    <dialog-frame heading="Select VSCP Template">
      <p>
        Please select the most suitable ship type from the following list.<br />
        Generic VSCP data will be downloaded for you to include additional ship specific information.
      </p>
      <choice-field [control]="shipType" label="Ship type" placeholder="Select from list" [choices]="shipTypes" />
      <ion-button fill="outline" (click)="page.close()">Cancel</ion-button>
      <ion-button (click)="apply()">Apply</ion-button>
    </dialog-frame>
  `,
})
export class VSCPTemplatePopupPage implements OnInit {
  readonly inspectnData = input.required<InspectionViewModel>();
  readonly vsccreatedlength = input.required<number>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly plans = inject(PlanReplacementProvider);
  private readonly saving = inject(Saving);
  protected readonly page = thisPage<'VSCPTemplatePopupPage'>();
  protected readonly shipTypes = inject(LovHelperProvider).VSCPTemplateLov;
  protected readonly shipType = new FormControl('', { nonNullable: true, validators: Validators.required });

  ngOnInit(): void {
    this.shipType.setValue(this.plans.templateFor(this.inspectnData().id));
  }

  protected async apply(): Promise<void> {
    if (this.shipType.invalid) return this.appManager.showAlert('', 'Please select Ship Type');
    const plan = await this.appManager.during(() => this.plans.readTemplate(this.shipType.value));
    if (plan === 'fail') return this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    if (plan.length === 0) return this.appManager.showAlert('', ErrorMessage.LOCATION_NOT_FOUND);
    const question =
      'You are about the lose all the VSCP data that you have already created. Do you want to continue? ';
    if (this.vsccreatedlength() > 0 && !(await this.appManager.confirm(question))) return;
    const replace = () => this.saving.run(() => this.plans.replacePlan(this.inspectnData().id, plan));
    if (!(await this.appManager.during(replace, LoaderMessage.COPY_VSCP_LOADER))) return;
    await this.page.close('SAVE');
  }
}
