import { Component, ElementRef, OnInit, computed, inject, input, signal, viewChild, viewChildren } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { checkmark } from 'ionicons/icons';
import type { Photograph } from './check-photos';
import { MaterialCheck, type SavedCheck } from './material-check';
import { ListIcon } from '../../components/screen/list-icon';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { Status } from '../../models/app-constants/status';
import { LabResultViewModel } from '../../models/checks/lab-result-view-model';
import type { PageParameters } from '../../models/page-parameters';
import type { CheckRow } from '../../providers/checks/check-row';
import { OnboardInspectionProvider } from '../../providers/checks/onboard-inspection';
import { MaterialChecks } from '../../providers/checks/material-checks';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';
import { MyRights } from '../../providers/rights/my-rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { inBatches } from '../../providers/screen/in-batches';
import { LeavingProvider } from '../../providers/screen/leaving';
import { NavigationProvider } from '../../providers/screen/navigation';
import { askBeforeLeaving, thisPage } from '../../providers/screen/this-page';

const { ErrorMessage, LEAVING_QUESTIONS, SuccessMessage } = AppConstants;
const { MSG_CPY_IMG_TO_ALL, TIT_CONFIRMATION, TXT_NO, TXT_YES } = AppConstants.ALERT_TXT;

type Parameters = PageParameters['OnboardCheckingPage'];

/** At most, from the one that is open on. */
const ROWS_IN_SIGHT = 6;

/** The checks of one location on board: a row for each of its materials. */
@Component({
  selector: 'onboard-checking-page',
  imports: [IonContent, ListIcon, MaterialCheck, PageHeader],
  templateUrl: './onboard-checking-page.html',
  styleUrl: './onboard-checking-page.scss',
})
export class OnboardCheckingPage implements OnInit {
  readonly location = input.required<Parameters['location']>();
  readonly inspectionId = input.required<string>();
  readonly hazardID = input.required<string>();
  readonly isInspectionEditAllowed = input.required<boolean>();
  readonly prevPage = input<Parameters['prevPage']>();
  readonly isSingleHazmat = input(false);

  private readonly appManager = inject(AppManagerProvider);
  private readonly checks = inject(OnboardInspectionProvider);
  private readonly materialChecks = inject(MaterialChecks);
  private readonly syncRequests = inject(SyncRequests);
  private readonly leaving = inject(LeavingProvider);
  private readonly myRights = inject(MyRights);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'OnboardCheckingPage'>();
  private readonly content = viewChild(IonContent);
  private readonly forms = viewChildren(MaterialCheck);
  private readonly elements = viewChildren(MaterialCheck, { read: ElementRef<HTMLElement> });

  protected readonly checkmark = checkmark;
  protected readonly rows = signal<readonly CheckRow[]>([]);
  /** Below 0 when the page was opened for the whole location. */
  private readonly asked = computed(() => this.rows().findIndex(({ material }) => material._id === this.hazardID()));
  protected readonly drawnRows = inBatches(this.rows, () => this.asked() + ROWS_IN_SIGHT);
  protected readonly openRows = signal<ReadonlySet<string>>(new Set());
  protected laboratories: readonly string[] = [];
  /** The furthest row that the page has opened by itself. After the last one it closes as soon as all are done. */
  private reached = 0;
  protected readonly rights = computed(() =>
    this.myRights.in(this.inspectionId(), { mode: this.prevPage(), isEditable: this.isInspectionEditAllowed() }),
  );
  protected readonly doneCount = computed(() => this.rows().filter(isDone).length);

  constructor() {
    askBeforeLeaving(
      () => this.forms().some((form) => form.isChanged()),
      () => this.mayDropEntries(),
    );
  }

  ngOnInit(): void {
    const opened = this.checks.openLocation({
      location: this.location(),
      inspectionId: this.inspectionId(),
      hazardID: this.hazardID(),
      isInspectionEditAllowed: this.isInspectionEditAllowed(),
      prevPage: this.prevPage(),
      isSingleHazmat: this.isSingleHazmat(),
    });
    if (opened === 'fail') {
      this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
      return void this.page.close();
    }
    this.laboratories = opened.laboratories;
    this.rows.set(opened.rows);
    const asked = this.asked();
    const first = opened.rows[asked] ?? opened.rows[0];
    if (first) this.setOpen(first, true);
    this.reached = Math.max(asked, 0);
    // Only the page's own content: the page itself may still be sliding in.
    if (asked > 0) setTimeout(() => this.content()?.scrollToPoint(0, this.elements()[asked]?.nativeElement.offsetTop));
  }

  protected setOpen({ material }: CheckRow, isOpen: boolean): void {
    const others = [...this.openRows()].filter((id) => id !== material._id);
    this.openRows.set(new Set(isOpen ? [...others, material._id] : others));
    if (isOpen) void this.page.reopenWith({ hazardID: material._id });
  }

  /** One photo may do for all materials of a location, as long as none of them is done. */
  protected async offerCopies(photograph: Photograph): Promise<void> {
    if (this.rows().length < 2 || this.doneCount() > 0) return;
    if ((await this.appManager.ask(TIT_CONFIRMATION, MSG_CPY_IMG_TO_ALL, [TXT_NO, TXT_YES])) !== TXT_YES) return;
    for (const form of this.forms()) form.takeCopy(photograph);
  }

  /** A label belongs to one sample. */
  protected async scanQrCode(row: CheckRow): Promise<void> {
    const code = await this.navigation.visit('ScanQrcodePage');
    if (!code) return;
    const others = this.forms().filter((form) => form.row() !== row);
    const isUsed =
      this.checks.checkQrCodeUsedOrNot(code) || others.some(({ sample }) => sample.controls.qrCode.value === code);
    if (isUsed) return this.appManager.showToast('This Qrcode is already used.', 'top');
    const qrCode = this.forms().find((form) => form.row() === row)?.sample.controls.qrCode;
    qrCode?.setValue(code);
    qrCode?.markAsDirty();
  }

  protected async goOn(index: number, { row, wantsLabResult }: SavedCheck): Promise<void> {
    this.rows.update((rows) => rows.with(index, row));
    this.appManager.showToast(SuccessMessage.DETAILS_SAVED, 'top');
    this.syncRequests.ofInspection(this.inspectionId());
    if (wantsLabResult) return this.enterLabResult(row);

    const next = this.prevPage() === 'CLIENT_MAINTAINANCE' ? undefined : this.rows()[index + 1];
    const isAtEnd = !next || this.reached >= this.rows().length - 1;
    this.reached = Math.max(this.reached, index + 1);
    const isFinished = this.isSingleHazmat() || (isAtEnd && this.doneCount() === this.rows().length);
    if (isFinished && (await this.leaving.mayLeaveTop())) return this.page.close(row.material._id);
    this.setOpen(row, false);
    if (next) this.setOpen(next, true);
    const numbering = this.checks.numberingOf(this.inspectionId());
    for (const form of this.forms()) form.refreshNumber(numbering);
    // The message covers the saved material, not the name of the next one.
    setTimeout(() => this.elements()[index]?.nativeElement.scrollIntoView({ behavior: 'smooth' }));
  }

  /** Takes the place of this page. */
  private async enterLabResult({ inspection, material, sample, sampleCheck }: CheckRow): Promise<void> {
    const { locName, mainSectionName } = this.location();
    const lab_result = sampleCheck && this.materialChecks.labResultOf(sampleCheck);
    if (!lab_result) return this.appManager.showFailure(ErrorMessage.SOME_THING_WRONG);
    if (!(await this.leaving.mayLeaveTop())) return;
    await this.navigation.replace('LabResultsFillInPage', {
      labresultfillindata: Object.assign(new LabResultViewModel(), {
        hazard_id: material._id,
        hazard_name: material.material_name,
        ihm_section: mainSectionName,
        lab_result,
        loc_zone: locName,
        sample_displayid: sample.sampleNumber,
      }),
      isInspectionEditAllowed: this.isInspectionEditAllowed(),
      prevpagename: inspection.isOngoing ? undefined : 'IHM_INVENTORY',
      inspectionId: inspection.id,
    });
  }

  private async mayDropEntries(): Promise<boolean> {
    const hasTyped = this.forms().some((form) => form.hasTyped());
    const question = hasTyped
      ? LEAVING_QUESTIONS.inspection
      : 'You are about the lose the unsaved on-board photos that you have uploaded. Do you want to continue? ';
    return (await this.appManager.ask(TIT_CONFIRMATION, question, [TXT_YES, TXT_NO])) === TXT_YES;
  }
}

function isDone({ material }: CheckRow): boolean {
  return Number(material.status) === Status.COMPLETED;
}
