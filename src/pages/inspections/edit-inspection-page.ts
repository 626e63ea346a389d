import { Component, OnInit, inject, input } from '@angular/core';
import { HazmatExpertComponent } from '../../components/inspections/hazmat-expert';
import { LaboratoriesComponent } from '../../components/inspections/laboratories';
import { RefDocsComponent } from '../../components/inspections/ref-docs';
import { ReportPreparedByComponent } from '../../components/inspections/report-prepared-by';
import { ListState } from '../../components/screen/list-state';
import { WizardFrame } from '../../components/screen/wizard-frame';
import { ClientComponent } from '../../components/ships/client';
import { GeneralDetailsComponent } from '../../components/ships/general-details';
import { AppConstants } from '../../models/app-constants';
import type { InspectionViewModel } from '../../models/inspections/inspection-view-model';
import { InspectionCreationService } from '../../providers/inspections/inspection-creation';
import { ShipCreationService } from '../../providers/ships/ship-creation-service';

const { ErrorMessage, PAGINATION_SECTION_NM: STEPS } = AppConstants;

/** A ship's particulars, which can be changed here, beside what was set up for its inspection. */
@Component({
  selector: 'edit-inspection-page',
  imports: [
    ClientComponent,
    GeneralDetailsComponent,
    HazmatExpertComponent,
    LaboratoriesComponent,
    ListState,
    RefDocsComponent,
    ReportPreparedByComponent,
    WizardFrame,
  ],
  providers: [InspectionCreationService],
  template: `
    <wizard-frame #wizard isComplete [heading]="inspectnData().shipName" [steps]="steps">
      @if (ships.shipModel) {
        <general-details [hidden]="wizard.step() !== 1" [isNew]="false" (saved)="wizard.goTo(2)" />
        <report-prepared-by [hidden]="wizard.step() !== 2" [isNew]="false" [isEditable]="false" />
        <client [hidden]="wizard.step() !== 3" [isNew]="false" (saved)="wizard.goTo(4)" />
        <hazmat-expert [hidden]="wizard.step() !== 4" [isNew]="false" [isEditable]="false" />
        <laboratories [hidden]="wizard.step() !== 5" [isNew]="false" [isEditable]="false" />
        <ref-docs [hidden]="wizard.step() !== 6" [isNew]="false" [isEditable]="false" />
      } @else {
        <list-state [empty]="failure" />
      }
    </wizard-frame>
  `,
})
export class EditInspectionPage implements OnInit {
  readonly inspectnData = input.required<InspectionViewModel>();

  private readonly creation = inject(InspectionCreationService);
  protected readonly ships = inject(ShipCreationService);
  protected readonly failure = ErrorMessage.SOME_THING_WRONG;
  protected readonly steps = [
    STEPS.SHIP_GEN,
    STEPS.INSP_IHM_REPORT,
    STEPS.SHIP_CLIENT,
    STEPS.INSP_IHM_HAZMAT,
    STEPS.INSP_LABORATORY,
    STEPS.INSP_DOC_USED,
  ];

  ngOnInit(): void {
    this.creation.setInspectionModelData(this.inspectnData().id);
    this.ships.setShipModelData(this.creation.shipModel ?? '');
  }
}
