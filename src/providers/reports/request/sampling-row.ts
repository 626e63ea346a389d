import { format, isValid, parseISO } from 'date-fns';
import {
  LAB_RESULT,
  LabResultsData,
  LocationCheckProcedures,
  PENDING_RESULT_TEXT,
  RISK_LEVEL_ASSESMENT_TYPE,
} from '../../../models/app-constants/check-results';
import { FORMATS } from '../../../models/app-constants/formats';
import { STATUS_HISTORY_NAME } from '../../../models/app-constants/status';
import type { RiskAssessmentModel } from '../../../models/checks/risk-assessment-model';
import type { ImageModel } from '../../../models/pictures/image-model';
import { CHANGE_NAMES } from '../../checks/change-names';
import { RISK_LEVELS } from '../../checks/risk-assessment';
import type {
  Found,
  ReportHistoryRecord,
  ReportLocationRecord,
  ReportMaterialRecord,
  ReportSample,
  ReportVisual,
} from '../report-data';
import type { BuildNotes } from './build-notes';
import { type ReportCheck, getCheckResult, isAsbestos, isNegative, isSample, quantityOf, resultOf } from './findings';
import { utcDate } from './utc-date';
import { codeOf, getDeckValue, getKeyValue, holds } from './values';

export type SamplingRow = ReturnType<typeof samplingRow>;

/** What a check found: of a material as the inspection saw it, or of one of its later modifications. */
export function samplingRow(
  place: ReportLocationRecord,
  { material }: ReportMaterialRecord,
  check: ReportCheck,
  notes: BuildNotes,
  modification?: ReportHistoryRecord,
) {
  const { general_details } = place.location;
  const { risk, action, ...finding } = isSample(check) ? sampled(check) : seen(check);
  const result = getCheckResult(resultOf(check));
  if (result === LAB_RESULT.PENDING) notes.isPending = true;

  const zone = getKeyValue('location_zone', general_details);
  const compartment = getKeyValue('compartment_equipment', general_details);
  const pictureKey = (picture: Found<ImageModel> | undefined, ...lines: string[]): string => {
    if (picture && getKeyValue('thumb_remote_url', picture) === '') {
      notes.addMissingPhoto([`Location/Zone/Deck : ${zone}`, `Compartment/Equipment : ${compartment}`, ...lines]);
    }
    return getKeyValue('thumb_remote_file_key', picture);
  };
  const photoKey = (photo: Found<ImageModel> | undefined): string =>
    pictureKey(
      photo,
      `Sample no : ${getKeyValue('display_uid', check.check)}`,
      `Hazard name : ${getKeyValue('material_name', material)}`,
      `File name : ${getKeyValue('filename', photo)}`,
    );
  const tag = tagImage(place, modification);

  return {
    mod_type: modification ? 1 : 0,
    final_val: modification ? 0 : 1,
    hazard_id: getKeyValue('display_uid', material),
    'Modification Type': modification ? changeName(modification) : STATUS_HISTORY_NAME.INITIAL,
    Location: `${getDeckValue(general_details)}${FORMATS.STRING_SEPARATOR_2}${zone}`,
    'Expected Hazardous Materials': getKeyValue('material_name', material),
    'Check procedure': isSample(check) ? LocationCheckProcedures.SAMPLING : LocationCheckProcedures.VISUAL,
    'Sample No.': getKeyValue('display_uid', check.check),
    'Sample result': result === LAB_RESULT.PENDING ? PENDING_RESULT_TEXT : result,
    Quantity: finding.quantity,
    ...(isAsbestos(material) && { 'Risk Level Assessment': riskLevel(risk) }),
    'Recommended Action': modification ? '' : action,
    Remarks: finding.remarks,
    'Job No.': getKeyValue('soc_id', modification?.history),
    'Job Submit Date': modification ? jobDate(modification) : '',
    'Compartment Details': [
      compartment,
      getKeyValue('components', general_details),
      getKeyValue('compartment_equipment_details', general_details),
    ]
      .filter(Boolean)
      .join('-'),
    'Sample Location': pictureKey(tag, `Tagged Image : ${getKeyValue('filename', tag)}`),
    Picture1: photoKey(check.photos[0]),
    Picture2: check.photos.length === 2 ? photoKey(check.photos[1]) : '',
  };
}

interface Finding {
  readonly quantity: string;
  readonly action: string;
  readonly remarks: string;
  readonly risk: RiskAssessmentModel | '';
}

function sampled(sample: ReportSample): Finding {
  const { labResult } = sample;
  const result = resultOf(sample);
  const conclusion = getKeyValue('contained_conclusion', labResult);
  const hasRemark = isNegative(result) && holds('remark_notcontained', labResult);
  return {
    quantity: isNegative(result) ? '' : quantityOf(conclusion, 'qty_component', 'qty_component_unit'),
    action:
      result === LabResultsData.CONTAINED
        ? getKeyValue('recommended_action', conclusion) || getKeyValue('recommend_action', conclusion)
        : '',
    remarks: hasRemark ? labResult.remark_notcontained : '',
    risk: getKeyValue('risk_assessment', labResult),
  };
}

function seen(visual: ReportVisual): Finding {
  const { check } = visual;
  const result = resultOf(visual);
  const isAbsent = result === LabResultsData.NON_CONTAINED;
  const estimate = getKeyValue('contained_pchm', check);
  const quantity = quantityOf(estimate, 'quantity', 'q_unit');
  return {
    quantity: isAbsent ? '' : quantity,
    action: quantity && result === LabResultsData.CONTAINED ? getKeyValue('recommended_action', estimate) : '',
    remarks: estimate !== '' && isAbsent && holds('remark_notcontained', check) ? check.remark_notcontained : '',
    risk: isAbsent ? '' : getKeyValue('riskAssessment', check),
  };
}

/** None unless somebody has answered for the place how easily people come near. */
function riskLevel(risk: RiskAssessmentModel | ''): string {
  if (getKeyValue('accessibility', risk) === '') return '';
  const level = RISK_LEVELS[codeOf(getKeyValue('risk_level_assessment', risk)) ?? -1];
  return level ? RISK_LEVEL_ASSESMENT_TYPE[level] : '';
}

function changeName({ history }: ReportHistoryRecord): string {
  return CHANGE_NAMES[codeOf(getKeyValue('history_status', history)) ?? -1] ?? STATUS_HISTORY_NAME.PENDING;
}

/** When the survey job was submitted; without a job the day of the report stands for it. */
function jobDate({ history }: ReportHistoryRecord): string {
  if (getKeyValue('soc_id', history) === '') return utcDate();
  const submitted = parseISO(String(getKeyValue('job_submit_cdt', history)));
  return isValid(submitted) ? format(submitted, 'MMMM dd, yyyy') : '';
}

/** The picture on which the location was marked when the check was made. */
function tagImage(
  { tagImage, oldTagImage }: ReportLocationRecord,
  modification: ReportHistoryRecord | undefined,
): Found<ImageModel> | undefined {
  if (modification?.tagImage) return modification.tagImage;
  if (!modification && getKeyValue('thumb_remote_file_key', oldTagImage)) return oldTagImage;
  if (modification && !getKeyValue('thumb_remote_file_key', tagImage)) return undefined;
  return tagImage === 'fail' ? undefined : tagImage;
}
