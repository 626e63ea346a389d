import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { HazmatExpertComponent } from '../../components/inspections/hazmat-expert';
import { LaboratoriesComponent } from '../../components/inspections/laboratories';
import { RefDocsComponent } from '../../components/inspections/ref-docs';
import { ReportPreparedByComponent } from '../../components/inspections/report-prepared-by';
import { SupportingDocumentsComponent } from '../../components/inspections/supporting-documents';
import { ListState } from '../../components/screen/list-state';
import { WizardFrame } from '../../components/screen/wizard-frame';
import { AppConstants } from '../../models/app-constants';
import type { InspectionMode } from '../../models/inspections/inspection-mode';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { LeavingProvider } from '../../providers/screen/leaving';
import { thisPage } from '../../providers/screen/this-page';
import { isShipOwner } from '../../providers/rights/rights';
import { SyncRequests } from '../../providers/synchronisation/sync-requests';

const { ErrorMessage, PAGINATION_SECTION_NM: STEPS } = AppConstants;

/** The wizard that sets an inspection up, and in which that can be looked at and changed later on. */
@Component({
  selector: 'inspection-page',
  imports: [
    HazmatExpertComponent,
    LaboratoriesComponent,
    ListState,
    RefDocsComponent,
    ReportPreparedByComponent,
    SupportingDocumentsComponent,
    WizardFrame,
  ],
  providers: [InspectionCreationService],
  templateUrl: './inspection-page.html',
})
export class InspectionPage implements OnInit {
  /** Empty for a new inspection. */
  readonly inspectnData = input.required<InspectionViewModel | ''>();
  readonly isInspectionEditAllowed = input.required<boolean>();
  /** The ship of a new inspection, and where it was opened. */
  readonly shipSearchData = input<ShipViewModel>();
  readonly prevPage = input<ShipOrigin>('INSPECTION_DASHBOARD');
  /** For what the content of the inspection was opened, if this was opened from there. */
  readonly previouspage = input<InspectionMode>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly creation = inject(InspectionCreationService);
  private readonly leaving = inject(LeavingProvider);
  private readonly syncRequests = inject(SyncRequests);
  private readonly page = thisPage<'InspectionPage'>();

  protected readonly steps = [
    STEPS.INSP_IHM_REPORT,
    STEPS.INSP_IHM_HAZMAT,
    STEPS.INSP_LABORATORY,
    STEPS.INSP_DOC_USED,
    STEPS.SUPPORTING_DOCS,
  ];
  protected readonly heading = computed(() => {
    const inspection = this.inspectnData();
    return inspection ? inspection.shipName : 'New Inspection Creation';
  });
  protected readonly isNew = computed(() => !this.inspectnData());
  /** A ship owner's users leave the first two steps as they are. */
  protected readonly isReportEditable = computed(
    () => this.isInspectionEditAllowed() && !isShipOwner(AppConstants.LOGGED_IN_USER_ROLE),
  );
  /** What the user has said about it in the first step; the next two depend on it. */
  protected readonly isExternal = signal<boolean | undefined>(undefined);
  protected readonly failure = signal('');

  ngOnInit(): void {
    const inspection = this.inspectnData();
    if (!inspection) return this.creation.setShipModelData(this.shipSearchData()?.id ?? '', this.prevPage());
    this.creation.setInspectionModelData(inspection.id);
    if (!this.creation.inspectnModel) this.failure.set(ErrorMessage.SOME_THING_WRONG);
  }

  protected async finish(): Promise<void> {
    const { SUCCESS, INSP_CREATED, INSP_UPDATED } = AppConstants.SuccessMessage;
    await this.appManager.showAlert(SUCCESS, this.isNew() ? INSP_CREATED : INSP_UPDATED);
    // The numbers also lead away from a step whose changes nobody has saved.
    const mayClose = await this.leaving.mayLeaveTop();
    // Without a connection this asks whether to go on offline: one question after the other.
    this.syncRequests.ofInspection(this.creation.inspectnModel?._id ?? '');
    if (mayClose) await this.page.close();
  }
}
