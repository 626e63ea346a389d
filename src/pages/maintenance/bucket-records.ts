import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModal } from '@ionic/angular/ion-modal';
import { addIcons } from 'ionicons';
import {
  checkmarkDoneOutline,
  createOutline,
  documentTextOutline,
  eyeOutline,
  helpCircleOutline,
  informationCircleOutline,
  trashOutline,
} from 'ionicons/icons';
import type { Choice } from '../../components/screen/choice-list';
import { EntryActions } from '../../components/screen/entry-actions';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { Reports } from '../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { BucketType } from '../../models/maintenance/bucket-type';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { MaterialChecks } from '../../providers/checks/material-checks';
import { BUCKETS } from '../../providers/maintenance/buckets';
import {
  type ListedModification,
  type ModificationGroup,
  countInWords,
  reasonForDenial,
} from '../../providers/maintenance/listed-modification';
import { ModificationPages } from '../../providers/maintenance/modification-pages';
import { ModificationRecords } from '../../providers/maintenance/modification-records';
import { type RecordAction, recordActions } from '../../providers/maintenance/record-actions';
import { isShipOwner } from '../../providers/rights/rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { escapeMarkup } from '../../providers/screen/message-markup';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { MaintenanceReports } from './maintenance-reports';
import { ModificationList } from './modification-list';

addIcons({ checkmarkDoneOutline, documentTextOutline, informationCircleOutline });

const { ALERT_TXT, ErrorMessage, MODIFICATION_RECORD_PAGE_INFO: INFO } = AppConstants;
const { DECLINED, DRAFT, READY_FOR_ZL_SURVEY, REQUESTING_PENDING_EXPERT, VALIDATED } = MODIFICATION_HISTORY;

interface ActionChoice extends Choice {
  readonly action: RecordAction;
}

const CHOICES: Readonly<Record<RecordAction, Omit<ActionChoice, 'action'>>> = {
  view: { text: INFO.TXT_VIEW, icon: eyeOutline, hint: 'The last check with its photos' },
  modify: { text: 'Modify', icon: createOutline },
  reason: { text: INFO.TXT_RESON_DENIAL, icon: helpCircleOutline },
  job: { text: INFO.TXT_JOB_NUM, icon: documentTextOutline },
  delete: { text: 'Delete', icon: trashOutline, isDanger: true },
};

/** What brings a modification on from where it waits. */
const WAYS_ON: Partial<Record<BucketType, string>> = {
  [DRAFT]: 'Complete the check, or enter its lab result',
  [DECLINED]: 'Answer the surveyor with a new check',
};

/** The modifications that wait at one stage, and what can be done with each and with all of them. */
@Component({
  selector: 'bucket-records',
  imports: [
    EntryActions,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonModal,
    ListState,
    MaintenanceReports,
    ModificationList,
    PageHeader,
  ],
  templateUrl: './bucket-records.html',
  styleUrl: './bucket-records.scss',
})
export class BucketRecords {
  readonly type = input.required<BucketType>();
  readonly inspectionId = input.required<string>();
  readonly shipData = input.required<ShipViewModel>();
  readonly groups = input.required<readonly ModificationGroup[] | undefined>();
  readonly hasFailed = input.required<boolean>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly checks = inject(MaterialChecks);
  private readonly navigation = inject(NavigationProvider);
  private readonly pages = inject(ModificationPages);
  private readonly records = inject(ModificationRecords);
  private readonly saving = inject(Saving);

  protected readonly title = computed(() => BUCKETS[this.type()].title);
  protected readonly isOwner = isShipOwner(AppConstants.LOGGED_IN_USER_ROLE);
  protected readonly failure = ErrorMessage.SOME_THING_WRONG;
  protected readonly Type = { READY_FOR_ZL_SURVEY, REQUESTING_PENDING_EXPERT, VALIDATED };

  protected readonly count = computed(() => this.groups()?.reduce((sum, { records }) => sum + records.length, 0) ?? 0);
  protected readonly info = computed(() => countInWords(this.type(), this.count()));
  protected readonly isSurveyUnderWay = computed(
    () => this.groups() !== undefined && this.records.isSurveyUnderWay(this.inspectionId()),
  );

  protected readonly chosen = signal<ListedModification | undefined>(undefined);
  protected readonly isMenuOpen = signal(false);
  protected readonly choices = computed(() =>
    recordActions(this.type(), AppConstants.LOGGED_IN_USER_ROLE).map((action) => ({
      ...(action === 'modify' && { hint: WAYS_ON[this.type()] }),
      ...CHOICES[action],
      action,
    })),
  );

  private readonly actions: Readonly<Record<RecordAction, (record: ListedModification) => Promise<void>>> = {
    view: ({ material }) => this.pages.view(material),
    modify: ({ material }) => this.pages.modify(material, 'Modificatn_Record'),
    reason: ({ material }) => this.tell('Reason for denial', reasonForDenial(this.records.newestOf(material))),
    job: ({ material }) => this.tell('Job number', this.records.newestOf(material)?.soc_id),
    delete: (record) => this.remove(record),
  };

  protected choose(record: ListedModification): void {
    this.chosen.set(record);
    this.isMenuOpen.set(true);
  }

  protected async act({ action }: ActionChoice): Promise<void> {
    const record = this.chosen();
    this.isMenuOpen.set(false);
    if (record) await this.actions[action](record);
  }

  private async remove({ material }: ListedModification): Promise<void> {
    const isNew = material.created_by_client && !this.checks.isAnyValidated([material._id]);
    const question = questionBeforeDeleting(material, isNew);
    const { TIT_CONFIRMATION, TXT_NO, TXT_YES } = ALERT_TXT;
    if ((await this.appManager.ask(TIT_CONFIRMATION, question, [TXT_YES, TXT_NO])) !== TXT_YES) return;
    await this.saving.run(() => this.records.remove(material._id));
  }

  /** What others have written shows letter by letter. */
  private async tell(title: string, text = ''): Promise<void> {
    await this.appManager.ask(title, escapeMarkup(text), ['Close']);
  }

  protected async explainKinds(): Promise<void> {
    await this.appManager.showAlertWithoutTitle(
      '',
      '<b> Minor modification</b> : changes that will update the IHM Manual but will not affect the IHM Inventory.<br/><br/> <b> Major modification</b> : changes that will  affect the IHM Inventory.',
    );
  }

  protected async explainSurvey(): Promise<void> {
    const { MSG_SUB_READY_SRVY, MSG_SUCCESS_READY_SRVY } = ALERT_TXT;
    await this.appManager.showAlert(
      ErrorMessage.INFORMATION,
      this.isSurveyUnderWay() ? MSG_SUCCESS_READY_SRVY : MSG_SUB_READY_SRVY,
    );
  }

  protected async requestExpert(): Promise<void> {
    if (!this.count()) return this.appManager.showToast('No data found', 'top');
    const inspectnId = this.inspectionId();
    const answer = await this.navigation.openModal('EmailToManagerPopupPage', { inspectnId });
    if (answer === 'SAVE') await this.navigation.pop();
  }

  protected async openReports(): Promise<void> {
    await this.navigation.push('ReportTabsPage', {
      data: {
        id: this.inspectionId(),
        shipData: this.shipData(),
        isCreateReport: false,
        isExpertDoingMaintenance: false,
        maintainanceData: [],
        selectedTab: Reports.MAINTENANCE_TITLE,
      },
    });
  }
}

function questionBeforeDeleting({ last_modification_status }: ListedModification['material'], isNew: boolean): string {
  if (Number(last_modification_status) === DRAFT) {
    return 'You are about to delete the Hazardous material that you have created. You will not find it anymore in Vantor IHM. Do you confirm ?';
  }
  return isNew
    ? 'You are about to delete the new hazardous material that you have created during the maintenance. Do you confirm ?'
    : 'You are about to delete your modification. What was known of the hazardous material before counts again. Do you confirm ?';
}
