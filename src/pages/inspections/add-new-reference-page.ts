import { Component, OnInit, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { RefDocsComponent } from '../../components/inspections/ref-docs';
import { ListState } from '../../components/screen/list-state';
import { PageHeader } from '../../components/screen/page-header';
import { AppConstants } from '../../models/app-constants';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { thisPage } from '../../providers/screen/this-page';

/** Adds documents to those that an inspection uses for reference, on the way to choosing among them. */
@Component({
  selector: 'add-new-reference-page',
  imports: [IonContent, ListState, PageHeader, RefDocsComponent],
  providers: [InspectionCreationService],
  template: `
    <page-header heading="Add the documents used for reference" />
    <ion-content>
      <div class="page">
        @if (creation.inspectnModel) {
          <ref-docs [isNew]="false" [isEditable]="true" (saved)="page.close()" />
        } @else {
          <list-state [empty]="failure" />
        }
      </div>
    </ion-content>
  `,
})
export class AddNewReferencePage implements OnInit {
  readonly inspection_id = input.required<string>();

  protected readonly creation = inject(InspectionCreationService);
  protected readonly page = thisPage<'AddNewReferencePage'>();
  protected readonly failure = AppConstants.ErrorMessage.SOME_THING_WRONG;

  ngOnInit(): void {
    this.creation.setInspectionModelData(this.inspection_id());
  }
}
