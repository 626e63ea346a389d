import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import { DocRef, InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import { InspectionHazmatExpertModel } from '../../models/inspections/inspection-hazmat-expert-model';
import { InspectionLaboratoryModel } from '../../models/inspections/inspection-laboratory-model';
import { Inspection_Org_DocModel, Inspection_Other_DocModel } from '../../models/inspections/inspection-ref-doc-model';
import { InspectionReportPreparedByModel } from '../../models/inspections/inspection-report-prepared-by-model';
import type { ShipOrigin } from '../../models/ships/ship-origin';
import { newDocumentId, onlyIdFor } from '../store/new-document';
import type { Refused } from '../store/refusals';
import { Queue } from '../store/turns';
import type { Write, Written } from '../store/writes';
import { ChosenFile, type FileEntry } from '../../models/pictures/chosen-file';
import { ChosenFiles } from '../pictures/chosen-files';
import { Refusal } from '../server/refusal';
import { ShipCreationService } from '../ships/ship-creation-service';
import { shipKey } from '../synchronisation/sync-times';
import { InspectionInHand } from './inspection-in-hand';
import { NumberParts, finalNumber, numberForCentre } from './inspection-number';

const { ErrorMessage } = AppConstants;

type Inspection = Stored<InspectionCreationModel>;
type Saved = Promise<readonly Written[] | Refusal | Refused>;
type Writes = readonly Write[] | Refusal;

type DetailModel =
  | InspectionHazmatExpertModel
  | InspectionLaboratoryModel
  | InspectionReportPreparedByModel
  | Inspection_Org_DocModel
  | Inspection_Other_DocModel;

/** What the user has entered in a document of the inspection. A new one has its id from the moment it is on screen. */
export type Entry<Model extends DetailModel> = Partial<Model> & { readonly _id: string };

/** A kind of document that is used for reference, and the documents of that kind. */
export type ReferenceDocument = Pick<Inspection_Org_DocModel, '_id' | 'name' | 'details_array'>;

/** What was changed or added, and the ids of what the inspection no longer names. */
export interface ReferenceDocuments {
  readonly org: readonly ReferenceDocument[];
  readonly other: readonly ReferenceDocument[];
  readonly removed: readonly string[];
}

/** What a slot of the supporting documents holds. */
export interface SupportingDocument {
  readonly file: FileEntry;
  readonly name: string;
  readonly isRenamed: boolean;
  /** Whether it belongs to the set-up of the inspection. */
  readonly isInitial: boolean;
}

/**
 * Sets up an inspection. Each page that does so provides its own, for itself and its parts.
 *
 * A save stores what one step of the wizard holds, with all links to it, in one write. It decides what is new when its
 * turn comes, and touches nothing but what the user has changed.
 */
@Injectable()
export class InspectionCreationService extends InspectionInHand {
  private readonly files = inject(ChosenFiles);
  private readonly ships = inject(ShipCreationService);
  private readonly saves = new Queue();
  /** Of a new inspection. */
  private shipId = '';
  private isFound = false;

  /** Begins a new inspection of the ship, which may be one that the user has only found by the online search. */
  setShipModelData(shipId: string, origin: ShipOrigin): void {
    this.inspectionId = newDocumentId();
    this.shipId = shipId;
    this.isFound = origin === 'SEARCH';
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
      const _id =
        inspection.ihm_hazmat_expert_company || onlyIdFor(DocumentType.I_IHM_HAZMAT_EXPERT_COMPANY, inspection._id);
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

  /**
   * The last step: the inspection is set up, and has its number from now on. `received` are the supporting documents as
   * the user has found them.
   */
  setSupportDocDetails(documents: readonly SupportingDocument[], received: readonly string[]): Saved {
    return this.save(async (inspection) => {
      const writes = await this.supportingDocumentWrites(inspection, documents, received);
      if (writes instanceof Refusal) return writes;
      const parts = this.numberParts(inspection);
      const fields = ({ inspection_number }: InspectionCreationModel) => ({
        is_completed: true,
        inspection_number: finalNumber(inspection_number, parts),
      });
      return [...writes, { change: inspection._id, type: DocumentType.INSPECTION, fields }];
    });
  }

  /** Changes the supporting documents of an inspection that is set up, and nothing else. */
  updateInspectionModel(documents: readonly SupportingDocument[], received: readonly string[]): Saved {
    return this.save((inspection) => this.supportingDocumentWrites(inspection, documents, received));
  }

  private async creationWrites(report: Partial<InspectionReportPreparedByModel>): Promise<Writes | undefined> {
    const ship = this.database.documents.get(this.shipId, DocumentType.SHIP);
    if (!ship) return undefined;
    const access = this.isFound ? await this.ships.accessTo(shipKey(ship), ship._id) : [];
    if (access instanceof Refusal) return access;
    const { general_details, client } = ship;
    const create = Object.assign(new InspectionCreationModel(), {
      _id: this.inspectionId,
      ship_id: ship._id,
      general_details,
      client,
      report_prepared_by: onlyIdFor(DocumentType.I_REPORT_BY, this.inspectionId),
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
      ...access,
    ];
  }

  private reportWrites(inspection: Inspection, report: Partial<InspectionReportPreparedByModel>): readonly Write[] {
    const { general_details, client } = this.shipModel ?? inspection;
    const _id = inspection.report_prepared_by || onlyIdFor(DocumentType.I_REPORT_BY, inspection._id);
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
    const details = this.database.documents.get(general_details, DocumentType.I_GENERAL_DETAILS);
    if (!details || old_inspection === undefined) return [];
    return [{ change: general_details, type: DocumentType.I_GENERAL_DETAILS, fields: { old_inspection } }];
  }

  private numberParts(
    { report_prepared_by, general_details }: Pick<Inspection, 'report_prepared_by' | 'general_details'>,
    surveyCentre?: string,
  ): NumberParts {
    const { documents } = this.database;
    const ship = documents.get(general_details, DocumentType.I_GENERAL_DETAILS);
    const report = documents.get(report_prepared_by, DocumentType.I_REPORT_BY);
    return { surveyCentre: surveyCentre ?? report?.connecting_dist, imoNumber: ship && (ship.ship_imo_no ?? '') };
  }

  private detailWrite<Model extends DetailModel>(model: Model, entry: Entry<Model>): Write {
    if (this.database.documents.get(entry._id)) return { change: entry._id, fields: entry };
    return { create: Object.assign(model, entry, { inspection_id: this.inspectionId }), parent: this.inspectionId };
  }

  /** Uploads new files in a browser. */
  private async supportingDocumentWrites(
    inspection: Inspection,
    documents: readonly SupportingDocument[],
    received: readonly string[],
  ): Promise<readonly Write[] | Refusal> {
    const writes: Write[] = [];
    const supporting_documents: string[] = [];
    for (const { file, name: display_name, isInitial: is_from_initial, isRenamed } of documents) {
      if (file instanceof ChosenFile) {
        const owner = { type: DocumentType.INSPECTION, parent: inspection._id };
        const creation = await this.files.upload(file, owner, { display_name, is_from_initial });
        if (creation instanceof Refusal) return new Refusal(ErrorMessage.UPLOAD_PDF_ERROR);
        writes.push(creation);
        supporting_documents.push(creation.create._id ?? '');
      } else {
        if (file && isRenamed) writes.push({ change: file, type: DocumentType.PDF, fields: { display_name } });
        supporting_documents.push(file);
      }
    }
    while (supporting_documents.at(-1) === '') supporting_documents.pop();
    const opened = { ...inspection, supporting_documents: received };
    return [...writes, { opened, edited: { supporting_documents } }];
  }

  /** One save after the other. Without the inspection nothing is stored, unless it is there to be created. */
  private save(
    writes: (inspection: Inspection) => Writes | Promise<Writes>,
    creation: () => Promise<Writes | undefined> = async () => undefined,
  ): Saved {
    return this.saves.run(async () => {
      const together = await (this.inspectnModel ? writes(this.inspectnModel) : creation());
      if (!together || together instanceof Refusal) return together ?? 'fail';
      return this.database.writeTogether(together);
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
