import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { RecordRow } from '../../components/screen/record-row';
import { AppConstants } from '../../models/app-constants';
import { MODIFICATION_HISTORY } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { showDocuments } from '../../providers/documents/show-documents';
import { ModificationPages } from '../../providers/maintenance/modification-pages';
import { ModificationRecords } from '../../providers/maintenance/modification-records';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { NavigationProvider } from '../../providers/screen/navigation';
import { Saving } from '../../providers/screen/saving';
import { thisPage } from '../../providers/screen/this-page';
import { listData } from '../../providers/value-lists/maintenance-lists';

const { ALERT_TXT, ErrorMessage, SuccessMessage } = AppConstants;
const { DECLINED, DRAFT, PENDING_EXPERT, READY_FOR_ZL_SURVEY } = MODIFICATION_HISTORY;

type Material = Stored<ExpectedHazardMaterialModel>;

/** The modifications of exactly one status, in a plain list. */
@Component({
  selector: 'common-list-page',
  imports: [IonButton, IonContent, IonFooter, ListState, PageHeader, RecordRow],
  template: `
    <page-header [heading]="pageTitle()" />
    <ion-content>
      <div class="page narrow">
        @if (materials().length) {
          <ul class="record-list undated">
            @for (material of materials(); track material._id) {
              <li>
                <record-row
                  [name]="material.material_name"
                  [number]="material.display_uid"
                  (click)="choose(material, $event)"
                />
              </li>
            }
          </ul>
        } @else {
          <list-state empty="No modifications here" />
        }
      </div>
    </ion-content>
    @if (isForSurvey()) {
      <ion-footer>
        <div class="footer-bar">
          <ion-button [disabled]="!materials().length || count_draft_penexp() > 0" (click)="explainSurvey()">
            Submit Modification To Survey
          </ion-button>
        </div>
      </ion-footer>
    }
  `,
})
export class CommonListPage {
  readonly pageTitle = input.required<string>();
  readonly type = input.required<MODIFICATION_HISTORY>();
  readonly inspectionId = input.required<string>();
  /** How many modifications of the inspection aren't ready for the survey yet. */
  readonly count_draft_penexp = input.required<number>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly page = thisPage<'CommonListPage'>();
  private readonly pages = inject(ModificationPages);
  private readonly records = inject(ModificationRecords);
  private readonly saving = inject(Saving);

  protected readonly materials = signal<readonly Material[]>([]);
  protected readonly isForSurvey = computed(() => this.type() === READY_FOR_ZL_SURVEY);
  private readonly isChangeable = computed(() =>
    [DRAFT, PENDING_EXPERT, READY_FOR_ZL_SURVEY, DECLINED].includes(this.type()),
  );

  constructor() {
    showDocuments(async () => this.materials.set(this.records.materialsAt(this.type(), this.inspectionId())));
  }

  protected async choose(material: Material, event: Event): Promise<void> {
    if (!this.isChangeable()) return;
    const [view, modify, remove] = listData;
    const choice = await this.navigation.openPopover('PopoverPage', { dataArr: listData }, event);
    if (choice === view) await this.pages.view(material);
    if (choice === modify) await this.pages.modify(material);
    if (choice === remove) await this.withdraw(material);
  }

  private async withdraw({ _id }: Material): Promise<void> {
    if (!(await this.saving.run(() => this.records.withdraw(_id)))) return;
    this.appManager.showToast(SuccessMessage.MODIF_DELETED, 'top');
    await this.page.close();
  }

  protected async explainSurvey(): Promise<void> {
    await this.appManager.showAlert(ErrorMessage.INFORMATION, ALERT_TXT.MSG_SUB_READY_SRVY);
  }
}
