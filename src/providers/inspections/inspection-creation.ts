import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import { DocRef, InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import { InspectionHazmatExpertModel } from '../../models/inspections/inspection-hazmat-expert-model';
import { InspectionLaboratoryModel } from '../../models/inspections/inspection-laboratory-model';
import { Inspection_Org_DocModel, Inspection_Other_DocModel } from '../../models/inspections/inspection-ref-doc-model';
import { InspectionReportPreparedByModel } from '../../models/inspections/inspection-report-prepared-by-model';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import type { ShipGeneralDetailsModel } from '../../models/ships/ship-general-details-model';
import { DbHelperProvider } from '../documents/db-helper';
import { newDocumentId } from '../documents/new-document';
import type { Refused } from '../documents/refusals';
import { Queue } from '../documents/turns';
import type { Write, Written } from '../documents/writes';
import { NumberParts, finalNumber, numberForCentre } from './inspection-number';

type Inspection = Stored<InspectionCreationModel>;
type Saved = Promise<readonly Written[] | Refused>;

type DetailModel =
  | InspectionHazmatExpertModel
  | InspectionLaboratoryModel
  | InspectionReportPreparedByModel
  | Inspection_Org_DocModel
  | Inspection_Other_DocModel;

/** What the user has entered in a document of the inspection. A new one has its id from the moment it is on screen. */
export type Entry<Model extends DetailModel> = Partial<Model> & { readonly _id: string };

/** Entries to store, and the ids of documents that the inspection no longer names. */
export interface ReferenceDocuments {
  readonly org: readonly Entry<Inspection_Org_DocModel>[];
  readonly other: readonly Entry<Inspection_Other_DocModel>[];
  readonly removed: readonly string[];
}

/** The supporting documents by their slots, as the screen has received them and as the user has left them. */
export interface SupportingDocuments {
  readonly received: readonly string[];
  readonly edited: readonly string[];
  /** New names, by document id. */
  readonly names: ReadonlyMap<string, string>;
}

/**
 * Sets up an inspection. Each page that does so provides its own, for itself and its parts.
 *
 * A save stores what one step of the wizard holds, with all links to it, in one write. It decides what is new when its
 * turn comes, and touches nothing but what the user has changed.
 */
@Injectable()
export class InspectionCreationService {
  private readonly database = inject(DbHelperProvider);
  private readonly saves = new Queue();
  private inspectionId = '';
  /** Of a new inspection. */
  private shipId = '';

  /** As it is stored by now; absent until the first save of a new one. */
  get inspectnModel(): Inspection | undefined {
    return this.database.documents.get(this.inspectionId);
  }

  /** Goes on with a stored inspection. */
  setInspectionModelData(inspectionId: string): void {
    this.inspectionId = inspectionId;
  }

  /** Begins a new inspection of the ship. */
  setShipModelData(shipId: string): void {
    this.inspectionId = newDocumentId();
    this.shipId = shipId;
  }

  /** The first save creates the inspection and adds it to its ship. */
  setReportPreparedByDetails(report: Partial<InspectionReportPreparedByModel>): Saved {
    return this.save(
      (inspection) => this.reportWrites(inspection, report),
      () => this.creationWrites(report),
    );
  }

  setHazmatExpertDetails(company: Partial<InspectionHazmatExpertModel>): Saved {
    return this.save((inspection) => {
      const _id = inspection.ihm_hazmat_expert_company || newDocumentId();
      const link = {
        change: inspection._id,
        type: DocumentType.INSPECTION,
        fields: { ihm_hazmat_expert_company: _id },
      };
      return [
        this.detailWrite(new InspectionHazmatExpertModel(), { ...company, _id }),
        ...(inspection.ihm_hazmat_expert_company ? [] : [link]),
      ];
    });
  }

  /** Takes the entries that were changed or added, and the ids of the laboratories to delete. */
  setLaboratoriesDetails(laboratories: readonly Entry<InspectionLaboratoryModel>[], removed: readonly string[]): Saved {
    return this.save(({ _id }) => [
      ...laboratories.map((laboratory) => this.detailWrite(new InspectionLaboratoryModel(), laboratory)),
      {
        change: _id,
        type: DocumentType.INSPECTION,
        fields: (current) => ({ laboratories: relisted(current.laboratories, laboratories, removed) }),
      },
      ...removed.map((remove) => ({ remove })),
    ]);
  }

  /** Documents that the inspection no longer names stay in the store. */
  setRefDocDetails({ org, other, removed }: ReferenceDocuments): Saved {
    return this.save(({ _id }) => [
      ...org.map((entry) => this.detailWrite(new Inspection_Org_DocModel(), entry)),
      ...other.map((entry) => this.detailWrite(new Inspection_Other_DocModel(), entry)),
      {
        change: _id,
        type: DocumentType.INSPECTION,
        fields: ({ docs_ref = new DocRef() }) => ({
          docs_ref: {
            org_docs_ref: relisted(docs_ref.org_docs_ref, org, removed),
            other_docs_ref: relisted(docs_ref.other_docs_ref, other, removed),
          },
        }),
      },
    ]);
  }

  /** The last step: the inspection is set up, and has its number from now on. */
  setSupportDocDetails(documents: SupportingDocuments): Saved {
    return this.save((inspection) => {
      const parts = this.numberParts(inspection);
      return [
        ...supportingDocumentWrites(inspection, documents),
        {
          change: inspection._id,
          type: DocumentType.INSPECTION,
          fields: ({ inspection_number }) => ({
            is_completed: true,
            inspection_number: finalNumber(inspection_number, parts),
          }),
        },
      ];
    });
  }

  /** Changes the supporting documents and nothing else. */
  updateInspectionModel(documents: SupportingDocuments): Saved {
    return this.save((inspection) => supportingDocumentWrites(inspection, documents));
  }

  private creationWrites(report: Partial<InspectionReportPreparedByModel>): readonly Write[] | undefined {
    const ship = this.database.documents.get<ShipCreationModel>(this.shipId);
    if (!ship) return undefined;
    const { general_details, client } = ship;
    const create = Object.assign(new InspectionCreationModel(), {
      _id: this.inspectionId,
      ship_id: ship._id,
      general_details,
      client,
      report_prepared_by: newDocumentId(),
      docs_ref: new DocRef(),
    });
    const _id = create.report_prepared_by;
    return [
      this.detailWrite(new InspectionReportPreparedByModel(), { ...report, _id }),
      ...this.oldInspectionWrites(general_details, report.old_inspection ?? false),
      { create },
      {
        change: ship._id,
        type: DocumentType.SHIP,
        fields: ({ inspections = [] }) => ({ inspections: [...inspections, create._id] }),
      },
    ];
  }

  private reportWrites(inspection: Inspection, report: Partial<InspectionReportPreparedByModel>): readonly Write[] {
    const ship = this.database.documents.get<ShipCreationModel>(inspection.ship_id);
    const { general_details, client } = ship ?? inspection;
    const _id = inspection.report_prepared_by || newDocumentId();
    const parts = this.numberParts({ report_prepared_by: _id, general_details }, report.connecting_dist);
    return [
      this.detailWrite(new InspectionReportPreparedByModel(), { ...report, _id }),
      ...this.oldInspectionWrites(general_details, report.old_inspection),
      {
        change: inspection._id,
        type: DocumentType.INSPECTION,
        fields: ({ inspection_number }) => ({
          general_details,
          client,
          report_prepared_by: _id,
          inspection_number: numberForCentre(inspection_number, parts),
        }),
      },
    ];
  }

  /** The ship remembers whether its inspection is an old one. */
  private oldInspectionWrites(general_details: string, old_inspection: boolean | undefined): readonly Write[] {
    const details = this.database.documents.get<ShipGeneralDetailsModel>(general_details);
    if (!details || old_inspection === undefined) return [];
    return [{ change: general_details, type: DocumentType.I_GENERAL_DETAILS, fields: { old_inspection } }];
  }

  private numberParts(
    { report_prepared_by, general_details }: Pick<Inspection, 'report_prepared_by' | 'general_details'>,
    surveyCentre?: string,
  ): NumberParts {
    const { documents } = this.database;
    const ship = documents.get<ShipGeneralDetailsModel>(general_details);
    const report = documents.get<InspectionReportPreparedByModel>(report_prepared_by);
    return { surveyCentre: surveyCentre ?? report?.connecting_dist, imoNumber: ship && (ship.ship_imo_no ?? '') };
  }

  private detailWrite<Model extends DetailModel>(model: Model, entry: Entry<Model>): Write {
    if (this.database.documents.get(entry._id)) return { change: entry._id, fields: entry };
    return { create: Object.assign(model, entry, { inspection_id: this.inspectionId }), parent: this.inspectionId };
  }

  /** One save after the other. Without the inspection nothing is stored, unless it is there to be created. */
  private save(
    writes: (inspection: Inspection) => readonly Write[],
    creation: () => readonly Write[] | undefined = () => undefined,
  ): Saved {
    return this.saves.run(async () => {
      const together = this.inspectnModel ? writes(this.inspectnModel) : creation();
      return together ? this.database.writeTogether(together) : 'fail';
    });
  }
}

/** The ids without the removed and with the new ones; whatever else others have changed in the list stays. */
function relisted(
  current: readonly string[] = [],
  entries: readonly { readonly _id: string }[],
  removed: readonly string[],
): string[] {
  const listed = new Set([...current, ...entries.map(({ _id }) => _id)]);
  return [...listed].filter((id) => !removed.includes(id));
}

function supportingDocumentWrites(
  inspection: Inspection,
  { received, edited, names }: SupportingDocuments,
): readonly Write[] {
  const opened = { ...inspection, supporting_documents: received };
  return [
    ...Array.from(names, ([change, display_name]) => ({ change, fields: { display_name } })),
    { opened, edited: { supporting_documents: edited } },
  ];
}
