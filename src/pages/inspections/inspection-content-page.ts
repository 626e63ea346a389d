import { Component, computed, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonText } from '@ionic/angular/ion-text';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { documentTextOutline, funnel, funnelOutline } from 'ionicons/icons';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { Reports } from '../../models/app-constants/reports';
import type { InspectionTab, PageParameters } from '../../models/page-parameters';
import { LocationsearchPipe } from '../../pipes/locationsearch';
import { showDocuments } from '../../providers/documents/show-documents';
import { InspectionCounts } from '../../providers/inspections/inspection-counts';
import { type InspectionContent, InspectionLocationsProvider } from '../../providers/inspections/inspection-locations';
import { isPending, labResultSummary } from '../../providers/inspections/lab-result-summary';
import { LabResultsProvider } from '../../providers/inspections/lab-results';
import { NavigationProvider } from '../../providers/screen/navigation';
import { thisPage } from '../../providers/screen/this-page';
import { whatMayBeDone } from '../../providers/rights/inspection-rights';
import { InspectionMenu } from './inspection-menu';
import { LabResultsTab } from './lab-results-tab';
import { LocationFilterSheet } from './location-filter-sheet';
import { OnboardTab } from './onboard-tab';
import type { OpenInspection } from './open-inspection';
import { VscpTab } from './vscp-tab';
import { ZoneView } from './zone-view';

addIcons({ documentTextOutline, funnel, funnelOutline });

type Parameters = PageParameters['InspectionContentPage'];

const { BUTTON_NAMES } = AppConstants;

/** The working screen of an inspection: its locations, their checks on board, and the results of its samples. */
@Component({
  selector: 'inspection-content-page',
  imports: [
    InspectionMenu,
    IonButton,
    IonContent,
    IonIcon,
    IonLabel,
    IonModal,
    IonSegment,
    IonSegmentButton,
    IonText,
    IonToolbar,
    LabResultsTab,
    ListState,
    LocationFilterSheet,
    LocationsearchPipe,
    OnboardTab,
    PageHeader,
    VscpTab,
  ],
  templateUrl: './inspection-content-page.html',
  styles: `
    .notice {
      margin: 0;
      border-radius: 0;
    }
  `,
})
export class InspectionContentPage {
  readonly inspectionData = input.required<Parameters['inspectionData']>();
  readonly isInspectionEditAllowed = input(false);
  readonly prevpagename = input<Parameters['prevpagename']>();
  readonly tab = input<InspectionTab>('vscp');
  readonly maintainanceData = input<NonNullable<Parameters['maintainanceData']>>([]);

  private readonly contents = inject(InspectionLocationsProvider);
  private readonly counts = inject(InspectionCounts);
  private readonly labResults = inject(LabResultsProvider);
  private readonly navigation = inject(NavigationProvider);
  protected readonly page = thisPage<'InspectionContentPage'>();

  private readonly menu = viewChild(InspectionMenu);
  protected readonly texts = BUTTON_NAMES;
  protected readonly notFound = AppConstants.ErrorMessage.LOCATION_NOT_FOUND;
  protected readonly failure = AppConstants.ErrorMessage.SOME_THING_WRONG;
  protected readonly isLoading = showDocuments(() => this.load());
  protected readonly isInventory = computed(() => this.prevpagename() === 'IHM_INVENTORY');
  protected readonly isMaintenance = computed(
    () => this.isInventory() || this.prevpagename() === 'CLIENT_MAINTAINANCE',
  );
  protected readonly title = computed(() => {
    if (this.isInventory()) return Reports.INVENTORY_DISPLAY_NAME;
    return this.isMaintenance() ? 'Additional Sample Checks' : this.inspectionData().shipName;
  });

  private readonly content = signal<InspectionContent | undefined>(undefined);
  protected readonly inspection = computed((): OpenInspection | undefined => {
    const content = this.content();
    if (!content) return undefined;
    const [card, mode, isEditable] = [this.inspectionData(), this.prevpagename(), this.isInspectionEditAllowed()];
    const may = whatMayBeDone({ mode, isEditable, isOngoing: content.isOngoing }, AppConstants.LOGGED_IN_USER_ROLE);
    return { ...content, card, mode, isEditable, may, requested: this.maintainanceData() };
  });
  protected readonly labCount = computed(() =>
    labResultSummary(this.content()?.labResults.map(({ lab_result }) => lab_result) ?? []),
  );
  protected readonly pendingLabCount = computed(
    () => this.content()?.labResults.filter(({ lab_result }) => isPending(lab_result)).length ?? 0,
  );
  protected readonly canSendBack = signal(false);
  /** The expert has answered all that a client has asked for, and has yet to hand it over. */
  protected readonly isClientWaiting = computed(() => {
    const hasResults = Boolean(this.content()?.labResults.length) && this.pendingLabCount() === 0;
    return this.prevpagename() === 'CLIENT_MAINTAINANCE' && this.isInspectionEditAllowed() && hasResults;
  });

  private readonly chosenTab = linkedSignal(() => this.tab());
  protected readonly shownTab = computed(() => {
    const tab = this.chosenTab();
    return tab === 'vscp' && this.isMaintenance() ? 'board' : tab;
  });
  protected readonly zones = new ZoneView(
    computed(() => this.content()?.locations ?? []),
    this.isInventory,
  );
  /** The only zone is open from the beginning. */
  protected readonly openZones = linkedSignal<string | undefined, ReadonlySet<string>>({
    source: () => (this.zones.shown().length === 1 ? this.zones.shown()[0]?.locationName : undefined),
    computation: (only, previous) => new Set([...(previous?.value ?? []), ...(only ? [only] : [])]),
  });
  protected readonly isChoosing = signal(false);
  protected readonly decks = signal<readonly string[]>([]);

  protected readonly SEARCHED = { vscp: 'Zone, place, component or deck', board: '', lab: 'Material or sample number' };
  /** What is looked for on a tab goes on counting while another one is in view. */
  protected readonly searchTexts = { vscp: signal(''), board: signal(''), lab: signal('') };
  protected readonly isPendingOpen = signal(true);
  private readonly hasPending = computed(() => this.pendingLabCount() > 0);
  protected readonly isReceivedOpen = linkedSignal(() => !this.hasPending());

  private async load(): Promise<void> {
    const { id } = this.inspectionData();
    const countBefore = this.content() && this.labCount();
    const requested = this.maintainanceData().map(({ _id }) => _id);
    const isExpertAsked = this.prevpagename() === 'CLIENT_MAINTAINANCE';
    const materialIds = isExpertAsked ? new Set(requested) : undefined;
    const content = await this.contents.readContent(id, { isMaintenance: this.isMaintenance(), materialIds });
    const canSendBack = isExpertAsked && this.labResults.isReadytoSendBacktoClient(id);
    if (!this.content() && !content.isOngoing) this.zones.showAll.set(true);
    this.content.set(content);
    this.canSendBack.set(canSendBack);
    this.zones.apply();
    await this.counts.noteHighestNumber(id);
    const count = this.labCount();
    // The inventory and what an expert is asked for count different results: whoever opens one of them has changed none.
    const isRecounted = !this.isMaintenance() || (countBefore !== undefined && countBefore !== count);
    if (isRecounted) await this.counts.noteLabResults(id, count, this.isMaintenance());
  }

  protected changeTab(tab: InspectionTab): void {
    this.chosenTab.set(tab);
    void this.page.reopenWith({ tab });
  }

  protected createPlan(event: Event): void {
    void this.menu()?.chooseSource(event);
  }

  protected chooseLocations(): void {
    this.decks.set(this.contents.decksOf(this.inspectionData().id));
    this.isChoosing.set(true);
  }

  protected openReports(): void {
    const { id } = this.inspectionData();
    const maintainanceData = this.maintainanceData();
    void this.navigation.push('ReportTabsPage', {
      data: {
        id,
        shipData: { ...this.inspectionData(), labResultCount: this.labCount() },
        isCreateReport: this.inspection()?.may.createReports ?? false,
        isExpertDoingMaintenance: maintainanceData.length > 0,
        maintainanceData,
        selectedTab: this.content()?.isOngoing ? 'Initial' : 'Maintenance',
      },
    });
  }
}
