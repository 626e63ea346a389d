import { LocationCheckProcedures } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { byCreation } from '../store/selector';
import { isAsbestos } from '../value-lists/material-lists';
import type { CheckRow } from './check-row';
import { type Check, checkInForce, initialCheck, recordsOf } from './check-versions';
import type { MaterialHistory } from './material-checks';
import { isUnderway } from './modification-progress';
import { type AssessedRisk, riskInForce, unitInForce } from './result-in-force';

/** What the inspection is opened for decides what its rows begin with. */
export interface CheckOccasion {
  readonly isOngoing: boolean;
  /** To modify the inventory, or to take the samples that its client has asked for. */
  readonly isMaintained: boolean;
  readonly mayAssessRisks: boolean;
}

interface RowBeginning extends Pick<CheckRow, 'isVisual' | 'riskAssessment'> {
  /** Goes on with what it holds; absent for a new check. */
  readonly check?: Check;
  /** Of the label that is on the component already. */
  readonly qrCode: string;
  /** Empty when it is free. */
  readonly fixedUnit: string;
  /** Taken over from the result in force. */
  readonly risk?: AssessedRisk;
}

/** What the row of a material begins with: nothing of a modification that has ended but the label. */
export function beginningOf(
  material: ExpectedHazardMaterialModel,
  { checks, records }: MaterialHistory,
  labResultOf: (check: Check) => LabResultModel | undefined,
  { isOngoing, isMaintained, mayAssessRisks }: CheckOccasion,
): RowBeginning {
  const newest = byCreation(checks, 'desc')[0];
  const last = isOngoing || isMaintained ? newest : initialCheck(checks);
  const isVisual = last
    ? last.type === DocumentType.VISUAL_CHECK
    : material.check_procedures === LocationCheckProcedures.VISUAL;
  const isRisky = isAsbestos(material.material_name);
  if (!isMaintained) {
    const riskAssessment = !isRisky ? 'hidden' : mayAssessRisks ? 'open' : 'locked';
    return { isVisual, check: last, qrCode: '', fixedUnit: '', riskAssessment };
  }

  const isGoingOn = last && isUnderway(recordsOf(last, records)[0]?.modification_status);
  const inForce = checkInForce(checks, records);
  const labResult = inForce && labResultOf(inForce);
  return {
    isVisual,
    check: isGoingOn ? last : undefined,
    qrCode: last?.type === DocumentType.SAMPLE_CHECK ? last.qrcode : '',
    fixedUnit: unitInForce(inForce, labResult),
    ...(isRisky ? takenOver(material, inForce, labResult) : { riskAssessment: 'hidden' }),
  };
}

/** Clients don't assess risks themselves: a modification keeps the assessment in force. */
function takenOver(
  { created_by_client }: ExpectedHazardMaterialModel,
  inForce: Check | undefined,
  labResult: LabResultModel | undefined,
): Pick<RowBeginning, 'riskAssessment' | 'risk'> {
  if (created_by_client || !inForce) return { riskAssessment: 'hidden' };
  if (inForce.type === DocumentType.SAMPLE_CHECK && !labResult) return { riskAssessment: 'open' };
  const risk = riskInForce(inForce, labResult);
  return risk ? { riskAssessment: 'locked', risk } : { riskAssessment: 'hidden' };
}
