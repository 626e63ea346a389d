import { Component, OnInit, inject, input, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { TextField } from '../../components/forms/text-field';
import { ValidSubmit } from '../../components/forms/valid-submit';
import { CONFIRMATION_DURATION, GenerateMessageComponent } from '../../components/screen/generate-message';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { GlobalValidators } from '../../models/global-validators';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { DeviceFacts } from '../../providers/device/device-facts';
import { Refused, isRefused } from '../../providers/store/refusals';
import type { Written } from '../../providers/store/writes';
import { ResponsiblePersonProvider } from '../../providers/people/responsible-person';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { changedFields } from '../../providers/screen/changed-fields';
import { keepEntries } from '../../providers/screen/kept-entries';
import { Saving } from '../../providers/screen/saving';
import { askBeforeLeaving, thisPage } from '../../providers/screen/this-page';
import { Refusal } from '../../providers/server/refusal';
import { MyRights } from '../../providers/rights/my-rights';
import { isManager, isShipOwner, isStaff } from '../../providers/rights/rights';

const { ErrorMessage, LEAVING_QUESTIONS, SuccessMessage } = AppConstants;
const { EMAIL_REGEX, Allow_NumbrsWithPlusSign } = GlobalValidators;

/** Who answers for a ship's inventory on board, and who buys for the ship. */
@Component({
  selector: 'reponsible-person-page',
  imports: [GenerateMessageComponent, IonButton, IonContent, PageHeader, ReactiveFormsModule, TextField, ValidSubmit],
  templateUrl: './reponsible-person-page.html',
})
export class ReponsiblePersonPage implements OnInit {
  readonly shipData = input.required<ShipViewModel>();
  readonly prevPage = input.required<ShipOrigin>();

  protected readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(DeviceFacts);
  private readonly forms = inject(NonNullableFormBuilder);
  private readonly page = thisPage<'ReponsiblePersonPage'>();
  private readonly people = inject(ResponsiblePersonProvider);
  private readonly rights = inject(MyRights);
  private readonly saving = inject(Saving);

  protected readonly texts = SuccessMessage;
  protected readonly form = this.forms.group({
    responsible_person: this.forms.group({
      full_name: ['', Validators.required],
      position: '',
      email: ['', [Validators.required, Validators.pattern(EMAIL_REGEX)]],
      phone_number: ['', [Validators.required, Validators.pattern(Allow_NumbrsWithPlusSign)]],
    }),
    procurement_manager: this.forms.group({
      full_name: ['', Validators.required],
      email: ['', [Validators.required, Validators.pattern(EMAIL_REGEX)]],
      phone_number: ['', Validators.pattern(Allow_NumbrsWithPlusSign)],
    }),
  });
  protected readonly onBoard = this.form.controls.responsible_person;
  protected readonly procurement = this.form.controls.procurement_manager;

  private readonly roles = AppConstants.LOGGED_IN_USER_ROLE;
  protected readonly isPMFormShow = isManager(this.roles) || isShipOwner(this.roles);
  protected readonly isActionShow = signal(false);
  protected readonly isConfirmBox = signal(false);

  constructor() {
    this.form.disable();
    askBeforeLeaving(() => this.form.dirty, LEAVING_QUESTIONS.ship);
    // What is saved of one of them doesn't come back when the other one is refused.
    const of = (who: string) => () => (this.isActionShow() ? `${who} of ${this.shipData().client}` : '');
    keepEntries(this.onBoard, of('person on board'));
    keepEntries(this.procurement, of('procurement manager'));
  }

  ngOnInit(): void {
    void this.initResponsiblePerson();
  }

  private async initResponsiblePerson(): Promise<void> {
    const { client, shipClientModel } = this.shipData();
    if (this.prevPage() === 'SEARCH') return this.form.reset(shipClientModel || {});
    const [onBoard, procurement] = await Promise.all([
      this.people.getClientData(client),
      this.people.getprocurementManager(client),
    ]);
    if (onBoard === 'nodata' || procurement === 'nodata') {
      return this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    }
    this.form.reset({ responsible_person: onBoard, procurement_manager: procurement });
    const isInCharge = await this.rights.mayMaintainFor(onBoard);
    if (isInCharge || isStaff(this.roles)) this.allowChanges();
  }

  private allowChanges(): void {
    this.onBoard.enable();
    if (this.isPMFormShow) this.procurement.enable();
    this.isActionShow.set(true);
  }

  protected async savedData(): Promise<void> {
    if (!this.device.isInternetAvaliable()) {
      return this.appManager.showAlert(ErrorMessage.NO_NETWRK_FOUND_TITLE, ErrorMessage.NO_NEWTROK_FOUND_MESSAGE);
    }
    if (await this.saving.run(() => this.savePeople())) await this.showConfirmBox();
  }

  /** Each of them has to have the ship. The person on board stays nominated when the other one is refused. */
  private async savePeople(): Promise<Written | Refused | Refusal> {
    const { client } = this.shipData();
    if (!(await this.isRecognised(this.onBoard.getRawValue())))
      return notRecognised('The responsible person on-board Email Address entered is not recognized in Navorel Info.');
    const written = await this.people.createNewOrUpdateResponsiblePerson(changedFields(this.onBoard), client);
    if (isRefused(written)) return written;
    this.onBoard.markAsPristine();
    if (!this.isPMFormShow) return written;
    if (!(await this.isRecognised(this.procurement.getRawValue())))
      return notRecognised('The Procurement Manager on-board Email Address entered is not recognized in Navorel Info.');
    return this.people.createNewOrUpdateProcurementManager(changedFields(this.procurement), client);
  }

  private isRecognised({ email }: { email: string }): Promise<boolean> {
    return this.people.isShipOf(email, this.shipData());
  }

  private async showConfirmBox(): Promise<void> {
    this.form.markAsPristine();
    this.isConfirmBox.set(true);
    await new Promise((resolve) => setTimeout(resolve, CONFIRMATION_DURATION));
    if (await this.page.isTop()) await this.page.close();
  }
}

function notRecognised(message: string): Refusal {
  return new Refusal(message, ErrorMessage.NO_NETWRK_FOUND_TITLE);
}
