import { Component, inject, input } from '@angular/core';
import { type AbstractControl, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { lightFormat } from 'date-fns';
import { DateField } from '../../components/forms/date-field';
import { toIsoDate } from '../../components/forms/date-text';
import { TextField } from '../../components/forms/text-field';
import { ValidSubmit } from '../../components/forms/valid-submit';
import { DialogFrame } from '../../components/screen/dialog-frame';
import { GlobalValidators } from '../../models/global-validators';
import { DeviceFacts } from '../../providers/device/device-facts';
import { ExpertSampling } from '../../providers/maintenance/expert-sampling';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { Saving } from '../../providers/screen/saving';
import { stayOpenWith, thisPage } from '../../providers/screen/this-page';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';

const WAITING = 'Your request is kept on this device and goes out with the next synchronisation.';

/** Asks for an expert who takes samples on board. */
@Component({
  selector: 'email-to-manager-popup-page',
  imports: [DateField, DialogFrame, IonButton, ReactiveFormsModule, TextField, ValidSubmit],
  template: `
    <dialog-frame heading="Requester Information">
      @if (isOffline) {
        <div class="notice is-pending">
          <p>No connection: the request is kept and goes out with the next synchronisation.</p>
        </div>
      }
      <form class="form-grid" id="expert-request" [formGroup]="form" (validSubmit)="request()">
        <text-field
          [control]="form.controls.emailRequester"
          label="Email requester"
          placeholder="Type email"
          inputmode="email"
          message="Please enter valid email-Id"
        />
        <text-field
          [control]="form.controls.phoneRequester"
          label="Telephone no requester"
          placeholder="Type number"
          inputmode="tel"
          message="Please enter telephone no"
        />
        <text-field [control]="form.controls.portRequest" label="Port of survey request" placeholder="type port" />
        <date-field
          [control]="form.controls.surveyDate"
          label="Proposed survey date (DD/MM/YYYY)"
          message="Please choose today or a later day"
          [min]="today"
        />
      </form>
      <ion-button fill="outline" (click)="page.close('CANCEL')">Cancel</ion-button>
      <ion-button class="main" type="submit" form="expert-request">Request IHM Expert for Sampling</ion-button>
    </dialog-frame>
  `,
  styles: `
    .notice {
      background: var(--ground);
    }

    .main {
      flex-basis: 17rem;
    }
  `,
})
export class EmailToManagerPopupPage {
  readonly inspectnId = input.required<string>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly sampling = inject(ExpertSampling);
  private readonly saving = inject(Saving);
  private readonly syncRequests = inject(SyncRequests);
  protected readonly page = thisPage<'EmailToManagerPopupPage'>();

  protected readonly isOffline = !inject(DeviceFacts).isInternetAvaliable();
  protected readonly today = lightFormat(new Date(), 'yyyy-MM-dd');
  protected readonly form = inject(NonNullableFormBuilder).group({
    emailRequester: ['', [Validators.required, Validators.pattern(GlobalValidators.EMAIL_REGEX)]],
    phoneRequester: ['', Validators.required],
    portRequest: '',
    // Not every phone's picker keeps to the first day that it is given, and who types may choose any.
    surveyDate: [
      '',
      ({ value }: AbstractControl<string>) => (value && toIsoDate(value) < this.today ? { past: true } : null),
    ],
  });

  constructor() {
    stayOpenWith(() => this.form.dirty);
  }

  protected async request(): Promise<void> {
    const { emailRequester, phoneRequester, portRequest, surveyDate } = this.form.getRawValue();
    const outcome = await this.saving.run(() =>
      this.sampling.request(this.inspectnId(), {
        email_requester: emailRequester,
        phone_requester: phoneRequester,
        port_request: portRequest || undefined,
        survey_date: toIsoDate(surveyDate) || undefined,
      }),
    );
    if (!outcome) return;
    this.syncRequests.ofInspection(this.inspectnId());
    await this.page.close('SAVE');
    this.appManager.showToast(
      outcome === 'sent' ? 'Your request sent to Zelmar Solutions. You will be contacted very shortly.' : WAITING,
      'top',
    );
  }
}
