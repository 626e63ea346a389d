import { Component, computed, inject, input, signal } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { chevronForward, timeOutline } from 'ionicons/icons';
import { modificationLook } from '../../components/maintenance/modification-look';
import { ListIcon } from '../../components/screen/list-icon';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import type { BucketType } from '../../models/maintenance/bucket-type';
import type { ShipViewModel } from '../../models/ships/ship-view-model';
import { showDocuments } from '../../providers/documents/show-documents';
import { BUCKETS } from '../../providers/maintenance/buckets';
import { MaintenanceFigures, MaintenanceHubProvider } from '../../providers/maintenance/maintenance-hub';
import { isManager } from '../../providers/rights/rights';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider, PAGE_LOADER } from '../../providers/screen/navigation';

const {
  ALL,
  DECLINED,
  DRAFT,
  PENDING_EXPERT,
  PENDING_REVIEW,
  READY_FOR_ZL_SURVEY,
  REQUESTING_PENDING_EXPERT,
  VALIDATED,
} = MODIFICATION_HISTORY;

/** Where the ship owner keeps up the inventory: what waits for whom, and the way to each of it. */
@Component({
  selector: 'ihm-invenoty-client-page',
  imports: [IonContent, ListIcon, PageHeader],
  templateUrl: './ihm-invenoty-client-page.html',
  styleUrl: './ihm-invenoty-client-page.scss',
})
export class IhmInvenotyClientPage implements ViewDidEnter {
  readonly inspectionData = input.required<InspectionViewModel>();
  readonly sumhazardSampleVisual = input.required<number>();
  readonly shipData = input.required<ShipViewModel>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly hub = inject(MaintenanceHubProvider);
  private readonly loadPage = inject(PAGE_LOADER);
  private readonly navigation = inject(NavigationProvider);

  protected readonly icons = { chevronForward, timeOutline };
  protected readonly buckets = BUCKETS;
  protected readonly all = ALL;
  protected readonly lookOf = modificationLook;
  protected readonly isEditable = !isManager(AppConstants.LOGGED_IN_USER_ROLE);
  protected readonly figures = signal<MaintenanceFigures | undefined>(undefined);
  protected readonly materialCount = computed(() => this.figures()?.materialCount ?? this.sumhazardSampleVisual());
  protected readonly groups: readonly { readonly name: string; readonly types: readonly BucketType[] }[] = [
    {
      name: this.isEditable ? 'Pending: waiting for you' : 'Pending: waiting for the ship owner',
      types: [DECLINED, DRAFT, REQUESTING_PENDING_EXPERT, READY_FOR_ZL_SURVEY, VALIDATED],
    },
    { name: 'Pending: waiting for others', types: [PENDING_EXPERT, PENDING_REVIEW] },
  ];

  constructor() {
    showDocuments(() => this.load());
  }

  /** The code of the lists comes while the user reads the figures. */
  ionViewDidEnter(): void {
    void this.loadPage('ModificationRecord', 'ahead');
  }

  private async load(): Promise<void> {
    const figures = await this.hub.figuresOf(this.inspectionData().id);
    if (figures) this.figures.set(figures);
    else this.appManager.showFailure(AppConstants.ErrorMessage.SOME_THING_WRONG);
  }

  protected openInventory(): void {
    void this.navigation.push('InspectionContentPage', {
      inspectionData: this.inspectionData(),
      isInspectionEditAllowed: this.isEditable,
      prevpagename: 'IHM_INVENTORY',
    });
  }

  protected openBucket(type: BucketType): void {
    const inspectionId = this.inspectionData().id;
    void this.navigation.push('ModificationRecord', { type, inspectionId, shipData: this.shipData() });
  }
}
