import { LabResultsData } from '../../../models/app-constants/check-results';
import { REPORT_KEY, report_case } from '../../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import { PCHM_QUANTITY } from '../../checks/check-entries';
import type { ReportLocationRecord, ReportMaterialRecord, ReportSample, ReportVisual } from '../report-data';
import { isLivePreview } from '../report-kinds';
import { isRcf, isSample, quantityOf, resultOf, withRcfRemark } from './findings';
import { inventoryCheck } from './inventory-check';
import { hasStatus, isLive } from './material-status';
import { isConfirmed } from './modifications';
import { getKeyValue } from './values';

interface Table {
  readonly section: REPORT_KEY;
  readonly title: string;
  /** The column that names what holds the material. */
  readonly subject: string;
}

const PAINTS: Table = {
  section: REPORT_KEY.REPORT_KEY1,
  title:
    'I-1 Paints and Coating Systems containing materials listed in Annex I and Annex II of Regulation (EU) No 1257/2013 on Ship Recycling.',
  subject: 'Name of equipment or compartment to which the coating is applied',
};

const TABLES: readonly Table[] = [
  PAINTS,
  {
    section: REPORT_KEY.REPORT_KEY2,
    title:
      'I-2 Equipment and Machinery containing materials listed in Annex I and Annex II of Regulation (EU) No 1257/2013 on Ship Recycling.',
    subject: 'Name of equipment and machinery',
  },
  {
    section: REPORT_KEY.REPORT_KEY3,
    title:
      'I-3 Structure and Hull containing materials listed in Annex I and Annex II of Regulation (EU) No 1257/2013 on Ship Recycling.',
    subject: 'Name of structural element',
  },
];

const ON_BOARD: readonly unknown[] = [LabResultsData.CONTAINED, LabResultsData.PCHM];

/** What is on board, or may be, by the inventory's sections. */
export function inventoryTables(
  locations: readonly ReportLocationRecord[],
  kind: report_case,
  isOngoing: boolean,
): object[] {
  return TABLES.map((table) => ({
    [table.title]: locations
      .filter(({ location }) => getKeyValue('main_section', location.ihm_inventory) === table.section)
      .flatMap(({ location, materials }) =>
        materials
          .filter((record) => isOngoing || isAdmitted(record, kind))
          .flatMap((record) => entries(location, record, kind, table)),
      )
      .map((entry, index) => ({ 'No.': index + 1, ...entry })),
  }));
}

/** What a client has added counts once it's validated, in a preview earlier. */
function isAdmitted(record: ReportMaterialRecord, kind: report_case): boolean {
  const { material, history } = record;
  const { VALIDATED, DECLINED, DEFAULT } = MODIFICATION_HISTORY;
  if (isConfirmed(record) || hasStatus(material, VALIDATED, history?.length ? DECLINED : DEFAULT)) return true;
  return isLivePreview(kind) && isLive(material);
}

function entries(
  { general_details }: ReportLocationRecord['location'],
  record: ReportMaterialRecord,
  kind: report_case,
  table: Table,
): object[] {
  const { check, result } = inventoryCheck(record, kind);
  if (!check || !ON_BOARD.includes(result)) return [];
  const { paint, quantity, remarks } = isSample(check) ? sampled(check) : seen(check);
  return [
    {
      [table.subject]: getKeyValue('compartment_equipment', general_details),
      ...(table === PAINTS && { 'Name of paint': paint }),
      Location: getKeyValue('location_zone', general_details),
      'Deck / Frame number': getKeyValue('deck', general_details),
      'Additional description': getKeyValue('compartment_equipment_details', general_details),
      'Sample No.': getKeyValue('display_uid', check.check),
      'Hazardous Materials': getKeyValue('material_name', record.material),
      ...(table !== PAINTS && { 'Parts where used': general_details?.components }),
      'Approximative quantity': quantity,
      Remarks: remarks !== undefined && isRcf(record.material) ? withRcfRemark(remarks) : (remarks ?? ''),
    },
  ];
}

interface Finding {
  readonly paint: string;
  readonly quantity: string;
  readonly remarks?: string;
}

const NOTHING: Finding = { paint: '', quantity: '' };

function sampled({ labResult }: ReportSample): Finding {
  const conclusion = getKeyValue('contained_conclusion', labResult);
  if (conclusion === '') return NOTHING;
  return {
    paint: getKeyValue('paint_color', conclusion),
    quantity: quantityOf(conclusion, 'qty_component', 'qty_component_unit'),
    remarks: getKeyValue('remarks', conclusion),
  };
}

function seen(visual: ReportVisual): Finding {
  const estimate = getKeyValue('contained_pchm', visual.check);
  if (estimate === '') return NOTHING;
  const quantity = quantityOf(estimate, 'quantity', 'q_unit');
  const isCountedPchm = quantity && estimate.quantity !== PCHM_QUANTITY && resultOf(visual) === LabResultsData.PCHM;
  return {
    paint: getKeyValue('paint_color', visual.check),
    quantity: isCountedPchm ? `${quantity} - PCHM` : quantity,
    remarks: getKeyValue('remarks', estimate),
  };
}
