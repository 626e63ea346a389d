import { AppConstants } from '../../../models/app-constants';
import { LabResultsData } from '../../../models/app-constants/check-results';
import { FORMATS } from '../../../models/app-constants/formats';
import { REPORT_KEY, report_case } from '../../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import { inOrderOf } from '../../formats/lists';
import type { ReportLocationRecord, ReportMaterialRecord, ReportSample, ReportVisual } from '../report-data';
import {
  type ReportCheck,
  getCheckResult,
  isFromMaintenance,
  isNegative,
  isRcf,
  isSample,
  laterCheck,
  quantityOf,
  resultOf,
  withRcfRemark,
} from './findings';
import { hasStatus, isAddedByClient, isLive, isWithExpert } from './material-status';
import { isTold } from './modifications';
import { getDeckValue, getKeyValue, holds } from './values';

const { WARNINGS } = AppConstants;

/** The one heading under which the server's template expects the plan, wherever its locations stand in the inventory. */
const SUB_SECTION = 'Deck coatings';

/** The materials to check, each with the check that stands for it. */
export function getVSCPData(
  locations: readonly ReportLocationRecord[],
  kind: report_case,
  isClientMaintenance: boolean,
): object[] {
  return checkPlan(
    locations,
    (record) => isListed(record, kind, isClientMaintenance),
    (record) => chosenCheck(record, showsInitialCheck(record, kind, isClientMaintenance) ? 1 : 0),
  );
}

/** The materials of which a client has asked an expert for a sample. */
export function additionalSamplingPlan(locations: readonly ReportLocationRecord[]): object[] {
  return checkPlan(locations, ({ material }) => isWithExpert(material), laterCheck);
}

function checkPlan(
  locations: readonly ReportLocationRecord[],
  isWanted: (record: ReportMaterialRecord) => boolean,
  checkOf: (record: ReportMaterialRecord) => ReportCheck | undefined,
): object[] {
  const rows = locations.flatMap(({ location, materials }) =>
    materials.filter(isWanted).map((record) => planRow(location, record, checkOf(record))),
  );
  return rows.length ? [{ [REPORT_KEY.REPORT_KEY1]: { [SUB_SECTION]: inOrderOf('Location / Zone', rows) } }] : [];
}

function isListed(record: ReportMaterialRecord, kind: report_case, isClientMaintenance: boolean): boolean {
  return isClientMaintenance ? isTold(record, kind) : !isAddedByClient(record.material);
}

function showsInitialCheck(
  { material, history }: ReportMaterialRecord,
  kind: report_case,
  isClientMaintenance: boolean,
): boolean {
  if (!isClientMaintenance || isAddedByClient(material)) return false;
  if (kind === report_case.maintenance_manual_preview) return isLive(material);
  return hasStatus(material, MODIFICATION_HISTORY.VALIDATED) && history?.length === 0;
}

/** Of a sample and a visual check the one from maintenance, else the later. */
function chosenCheck({ samples, visuals }: ReportMaterialRecord, version: 0 | 1): ReportCheck | undefined {
  const sample = samples[version];
  const visual = visuals[version];
  if (!sample || !visual) return sample ?? visual;
  if (isFromMaintenance(sample) !== isFromMaintenance(visual)) return isFromMaintenance(sample) ? sample : visual;
  return laterCheck({ samples: [sample], visuals: [visual] });
}

function planRow(
  { general_details }: ReportLocationRecord['location'],
  { material }: ReportMaterialRecord,
  check: ReportCheck | undefined,
) {
  const zone = getKeyValue('location_zone', general_details);
  const deck = getDeckValue(general_details);
  return {
    'Location / Zone': deck ? `${zone} - ${FORMATS.STRING_SEPARATOR_2}${deck}` : zone,
    'Compartment or Equipment': getKeyValue('compartment_equipment', general_details),
    Details: getKeyValue('compartment_equipment_details', general_details),
    'Objects to check / Parts of use': getKeyValue('components', general_details),
    'Expected Hazardous Materials': getKeyValue('material_name', material),
    'Document Analysis Result': getKeyValue('doc_analysis_result', material),
    'Check Procedure': getKeyValue('check_procedures', material),
    'Sample No.': getKeyValue('display_uid', check?.check),
    'Check Result': getCheckResult(resultOf(check)),
    ...found(check, isRcf(material)),
  };
}

function found(check: ReportCheck | undefined, isRcf: boolean) {
  if (!check) return { Quantity: '', Quantity_HM: '', Remarks: '' };
  return isSample(check)
    ? { ...sampledQuantities(check), Remarks: sampleRemarks(check, isRcf) }
    : { Quantity: seenQuantity(check), Quantity_HM: '', Remarks: visualRemarks(check, isRcf) };
}

/** Until the laboratory has answered, the quantity is the one estimated on board. */
function sampledQuantities(sample: ReportSample) {
  const conclusion = getKeyValue('contained_conclusion', sample.labResult);
  const result = resultOf(sample);
  const measured = result === LabResultsData.CONTAINED ? conclusion : sample.check;
  if (conclusion === '' || isNegative(result) || getKeyValue('qty_component', measured) === '') {
    return { Quantity: '', Quantity_HM: '' };
  }
  return {
    Quantity: quantityOf(measured, 'qty_component', 'qty_component_unit'),
    Quantity_HM:
      measured === conclusion ? quantityOf(conclusion, 'qty_hazard_material', 'qty_hazard_material_unit') : '',
  };
}

function sampleRemarks(sample: ReportSample, isRcf: boolean): string {
  const { labResult } = sample;
  const remarks = getKeyValue('remarks', getKeyValue('contained_conclusion', labResult));
  if (!isNegative(resultOf(sample))) return isRcf ? explained(remarks) : remarks;
  if (!holds('remark_notcontained', labResult)) return remarks;
  return isRcf ? withRcfRemark(labResult.remark_notcontained) : labResult.remark_notcontained;
}

function seenQuantity(visual: ReportVisual): string {
  const estimate = getKeyValue('contained_pchm', visual.check);
  return resultOf(visual) === LabResultsData.NON_CONTAINED ? '' : quantityOf(estimate, 'quantity', 'q_unit');
}

function visualRemarks(visual: ReportVisual, isRcf: boolean): string {
  const { check } = visual;
  const remarks = getKeyValue('remarks', getKeyValue('contained_pchm', check));
  if (!isNegative(resultOf(visual))) return isRcf ? explained(remarks) : remarks;
  if (!holds('remark_notcontained', check)) return isRcf ? WARNINGS.RCF_REMARK : remarks;
  return isRcf ? withRcfRemark(check.remark_notcontained) : check.remark_notcontained;
}

function explained(remarks: string): string {
  return remarks ? withRcfRemark(remarks) : WARNINGS.RCF_REMARK;
}
