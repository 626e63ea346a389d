import { DocumentType } from '../../models/app-constants/document-types';
import { inject } from '@angular/core';
import type { Stored } from '../../models/document';
import { DocRef, type InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { InspectionHazmatExpertModel } from '../../models/inspections/inspection-hazmat-expert-model';
import type { InspectionLaboratoryModel } from '../../models/inspections/inspection-laboratory-model';
import type {
  Inspection_Org_DocModel,
  Inspection_Other_DocModel,
} from '../../models/inspections/inspection-ref-doc-model';
import type { InspectionReportPreparedByModel } from '../../models/inspections/inspection-report-prepared-by-model';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { DbHelperProvider } from '../documents/db-helper';

/** An inspection in hand: what is stored of it by now. All documents come from the in-memory copy. */
export abstract class InspectionInHand {
  protected readonly database = inject(DbHelperProvider);
  protected inspectionId = '';

  /** As it is stored by now; absent until the first save of a new one. */
  get inspectnModel(): Stored<InspectionCreationModel> | undefined {
    return this.database.documents.get(this.inspectionId, DocumentType.INSPECTION);
  }

  get shipModel(): Stored<ShipCreationModel> | undefined {
    return this.database.documents.get(this.inspectnModel?.ship_id ?? '', DocumentType.SHIP);
  }

  get reportModel(): Stored<InspectionReportPreparedByModel> | undefined {
    return this.database.documents.get(this.inspectnModel?.report_prepared_by ?? '', DocumentType.I_REPORT_BY);
  }

  get hazmatExpertModel(): Stored<InspectionHazmatExpertModel> | undefined {
    return this.database.documents.get(
      this.inspectnModel?.ihm_hazmat_expert_company ?? '',
      DocumentType.I_IHM_HAZMAT_EXPERT_COMPANY,
    );
  }

  /** Those that are on this device. */
  get laboratoryModels(): readonly Stored<InspectionLaboratoryModel>[] {
    return this.read(this.inspectnModel?.laboratories);
  }

  /** The same for the documents used for reference: of the fixed kinds, and others. */
  get referenceModels() {
    const { org_docs_ref, other_docs_ref } = this.inspectnModel?.docs_ref ?? new DocRef();
    return {
      org: this.read<Inspection_Org_DocModel>(org_docs_ref),
      other: this.read<Inspection_Other_DocModel>(other_docs_ref),
    };
  }

  /** The ship tells whether its inspection is an old one. */
  get isOldInspection(): boolean {
    const { documents } = this.database;
    return (
      documents.get(this.inspectnModel?.general_details ?? '', DocumentType.I_GENERAL_DETAILS)?.old_inspection === true
    );
  }

  /** Goes on with a stored inspection. */
  setInspectionModelData(inspectionId: string): void {
    this.inspectionId = inspectionId;
  }

  private read<Model extends object>(ids: readonly string[] = []): readonly Stored<Model>[] {
    return this.database.documents.read(ids) as unknown as Stored<Model>[];
  }
}
