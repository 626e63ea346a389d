import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import type { CheckModel } from '../../models/checks/check-model';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { InspectionLaboratoryModel } from '../../models/inspections/inspection-laboratory-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { PageParameters } from '../../models/page-parameters';
import { DbHelperProvider } from '../documents/db-helper';
import { isUnfinished } from '../documents/inspection-state';
import { type InspectionRights, mayCheckMaterial, whatMayBeDone } from '../rights/inspection-rights';
import { inspectedShip } from '../ships/inspected-ship';
import { LabTypeData } from '../value-lists/company-lists';
import { type SampleEntries, type VisualEntries, sampleEntriesOf, visualEntriesOf } from './check-entries';
import type { CheckRow, CheckedInspection, CheckedLocation } from './check-row';
import { MaterialChecks } from './material-checks';
import { answersOf } from './risk-assessment';
import { type CheckOccasion, beginningOf } from './row-beginning';
import { numberToBeTyped, sampleNumbering, shownNumber } from './sample-number';

type Inspection = Stored<InspectionCreationModel>;
type Material = Stored<ExpectedHazardMaterialModel>;

/** What all rows of a location have in common. */
interface Opened extends CheckOccasion {
  readonly inspection: CheckedInspection;
  readonly laboratories: readonly string[];
  readonly isEditable: boolean;
}

/** Reads what the check screen shows of a location. It stores nothing. */
@Injectable({ providedIn: 'root' })
export class CheckRowsProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);

  open(parameters: PageParameters['OnboardCheckingPage']): CheckedLocation | 'fail' {
    const { inspectionId, location, hazardID, isSingleHazmat, prevPage: mode } = parameters;
    const listed = isSingleHazmat ? [hazardID] : location.materialArrayList.map(({ _id }) => _id);
    const materials = this.checks.materialsOf(listed);
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    if (!inspection || !materials.length) return 'fail';

    const isEditable = parameters.isInspectionEditAllowed;
    const isOngoing = isUnfinished(inspection);
    const rights = whatMayBeDone({ mode, isEditable, isOngoing }, AppConstants.LOGGED_IN_USER_ROLE);
    const opened: Opened = {
      inspection: {
        id: inspectionId,
        isOngoing,
        isEditSampleNoAllowed: isOngoing && this.isNumberedByHand(inspection),
        beginsMaintenance: mode === 'Modificatn_History' || mode === 'AddNewHazardPage',
      },
      laboratories: this.laboratoriesToChoose(inspectionId, rights),
      isEditable,
      isOngoing,
      isMaintained: rights.modifyInventory || mode === 'CLIENT_MAINTAINANCE',
      mayAssessRisks: rights.assessRisks,
    };
    const next = this.numberingOf(inspectionId);
    const rows = materials.map((material) => withNumber(this.rowOf(material, opened), next));
    return { inspection: opened.inspection, laboratories: opened.laboratories, rows };
  }

  /** The row as a save has left it: with the check as it is stored now, and with what is fixed. */
  reopen(row: CheckRow, checkId: string): CheckRow {
    const { documents } = this.database;
    const material = documents.get(row.material._id, DocumentType.EXPECTED_HAZARD) ?? row.material;
    const sampleCheck = documents.get(checkId, DocumentType.SAMPLE_CHECK);
    if (sampleCheck) {
      return { ...row, material, isVisual: false, sampleCheck, sample: this.sampleEntriesOf(sampleCheck) };
    }
    const visualCheck = documents.get(checkId, DocumentType.VISUAL_CHECK);
    const { fibreTypes, risk, unit } = row.visual;
    const visual = {
      ...this.visualEntriesOf(visualCheck, material),
      ...(row.isUnitFixed && { unit }),
      ...(row.riskAssessment === 'locked' && { fibreTypes, risk }),
    };
    return { ...row, material, isVisual: true, visualCheck, visual };
  }

  /** Draws the inspection's next sample number for a material of the given name. */
  numberingOf(inspectionId: string): (materialName: string) => string {
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    const taken = this.checksOf(inspectionId).map(({ display_uid }) => display_uid);
    return sampleNumbering(inspection ?? {}, taken);
  }

  /** All checks of the inspection, also those of materials that were deleted. */
  checksOf(inspectionId: string): Stored<CheckModel>[] {
    const { documents } = this.database;
    const channels = channel_type.INSPECTION_CHANNEL + inspectionId;
    return [
      ...documents.find({ type: DocumentType.VISUAL_CHECK, channels }),
      ...documents.find({ type: DocumentType.SAMPLE_CHECK, channels }),
    ];
  }

  /** Those of the inspection that are on this device. */
  getLaboratories(inspectionId: string): Stored<InspectionLaboratoryModel>[] {
    const { documents } = this.database;
    const ids = documents.get(inspectionId, DocumentType.INSPECTION)?.laboratories ?? [];
    return ids.flatMap((id) => documents.get(id, DocumentType.I_LABORATORY) ?? []);
  }

  private rowOf(material: Material, opened: Opened): CheckRow {
    const { inspection, isEditable, laboratories } = opened;
    const beginning = beginningOf(material, this.checks.historyOf(material._id), this.checks.labResultOf, opened);
    const { check, fixedUnit, isVisual, qrCode, risk, riskAssessment } = beginning;
    const visualCheck = check?.type === DocumentType.VISUAL_CHECK ? check : undefined;
    const sampleCheck = check?.type === DocumentType.SAMPLE_CHECK ? check : undefined;
    const visual = this.visualEntriesOf(visualCheck, material);
    const sample = this.sampleEntriesOf(sampleCheck);
    const number = inspection.isEditSampleNoAllowed ? this.numberToBeTyped(inspection.id, material) : '';
    return {
      inspection,
      material,
      isVisual,
      isEditable: isEditable && mayCheckMaterial(material.last_modification_status, AppConstants.LOGGED_IN_USER_ROLE),
      isUnitFixed: fixedUnit !== '',
      riskAssessment,
      visualCheck,
      sampleCheck,
      visual: {
        ...visual,
        sampleNumber: visual.sampleNumber || number,
        unit: fixedUnit || visual.unit,
        ...(risk && { fibreTypes: risk.fibreTypes, risk: answersOf(risk.assessment, risk.fibreTypes, true) }),
      },
      sample: {
        ...sample,
        sampleNumber: sample.sampleNumber || number,
        unit: fixedUnit || sample.unit,
        qrCode: sample.qrCode || qrCode,
        laboratory: sample.laboratory || (laboratories.length === 1 ? (laboratories[0] ?? '') : ''),
      },
    };
  }

  private visualEntriesOf(check: CheckRow['visualCheck'], { doc_ref }: Material): VisualEntries {
    return this.withoutLostPhotos(visualEntriesOf(check, doc_ref));
  }

  private sampleEntriesOf(check: CheckRow['sampleCheck']): SampleEntries {
    const laboratory = this.database.documents.get(check?.laboratory ?? '', DocumentType.I_LABORATORY);
    return this.withoutLostPhotos(sampleEntriesOf(check, laboratory?.laboratory));
  }

  /** A photo whose document is gone has to be taken again. */
  private withoutLostPhotos<E extends SampleEntries | VisualEntries>(entries: E): E {
    const known = (photo: E['photo1']) =>
      typeof photo === 'string' && this.database.documents.get(photo, DocumentType.IMAGE) ? photo : '';
    return { ...entries, photo1: known(entries.photo1), photo2: known(entries.photo2) };
  }

  /** Those of the inspection. Where it has none yet, the first sample names one. */
  private laboratoriesToChoose(inspectionId: string, { modifyInventory }: InspectionRights): readonly string[] {
    const own = this.getLaboratories(inspectionId).map(({ laboratory }) => laboratory);
    return modifyInventory || !own.length ? LabTypeData : own;
  }

  /** Old inspections and those of other companies bring their numbers along. */
  private isNumberedByHand({ _id, report_prepared_by }: Inspection): boolean {
    const ship = inspectedShip(this.database.documents, _id);
    const preparedBy = this.database.documents.get(report_prepared_by, DocumentType.I_REPORT_BY);
    if (!ship || !preparedBy) return false;
    return ship.old_inspection === true || preparedBy.external_inspection;
  }

  private numberToBeTyped(inspectionId: string, { material_name }: Material): string {
    const inspection = this.database.documents.get(inspectionId, DocumentType.INSPECTION);
    return numberToBeTyped(inspection ?? {}, material_name);
  }
}

/** The form that opens shows a number from the beginning. */
function withNumber(row: CheckRow, next: (materialName: string) => string): CheckRow {
  const { material, sample, visual } = row;
  const draw = () => next(material.material_name);
  return row.isVisual
    ? { ...row, visual: { ...visual, sampleNumber: shownNumber(visual.sampleNumber, sample.sampleNumber, draw) } }
    : { ...row, sample: { ...sample, sampleNumber: shownNumber(sample.sampleNumber, visual.sampleNumber, draw) } };
}
