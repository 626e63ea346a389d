import { Component, OnInit, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { SupportingDocumentsComponent } from '../../components/inspections/supporting-documents';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { AppManagerProvider } from '../../providers/screen/app-manager';
import { thisPage } from '../../providers/screen/this-page';

const { ErrorMessage, PAGINATION_SECTION_NM, SuccessMessage } = AppConstants;

/** Adds supporting documents to an inspection that has been set up. */
@Component({
  selector: 'edit-supporting-docs',
  imports: [IonContent, ListState, PageHeader, SupportingDocumentsComponent],
  providers: [InspectionCreationService],
  template: `
    <page-header heading="IHM Inventory" />
    <ion-content>
      <div class="page">
        <h2 class="section-title">{{ heading }}</h2>
        @if (creation.inspectnModel) {
          <supporting-documents [isEditable]="true" isLater (saved)="finish()" />
        } @else {
          <list-state [empty]="failure" />
        }
      </div>
    </ion-content>
  `,
})
export class EditSupportingDocs implements OnInit {
  readonly inspectnData = input.required<Pick<InspectionViewModel, 'id'>>();

  private readonly appManager = inject(AppManagerProvider);
  private readonly page = thisPage<'EditSupportingDocs'>();
  protected readonly creation = inject(InspectionCreationService);
  protected readonly heading = PAGINATION_SECTION_NM.SUPPORTING_DOCS;
  protected readonly failure = ErrorMessage.SOME_THING_WRONG;

  ngOnInit(): void {
    this.creation.setInspectionModelData(this.inspectnData().id);
  }

  protected async finish(): Promise<void> {
    await this.appManager.showAlert(SuccessMessage.SUCCESS, 'Supporting Documents succesfully updated.');
    await this.page.close();
  }
}
