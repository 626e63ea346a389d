import { AppConstants } from '../../../models/app-constants';
import { LabResultsData } from '../../../models/app-constants/check-results';
import { REPORT_KEY, report_case } from '../../../models/app-constants/reports';
import { MODIFICATION_HISTORY } from '../../../models/app-constants/status';
import type { ReportMaterialRecord } from '../report-data';
import { getVSCPData } from './check-plan';
import { location, material, modification, sample, visual } from './test-ship';

const { WARNINGS } = AppConstants;

const { CONTAINED, NON_CONTAINED, PCHM, CONTAINED_BELOW_THRESHOLD } = LabResultsData;
const { DEFAULT, DRAFT, DECLINED, VALIDATED, PENDING_LAB_RESULT_BY_CLIENT, READY_FOR_ZL_SURVEY } = MODIFICATION_HISTORY;
const { vscp, maintenance_manual, maintenance_manual_preview } = report_case;
const { RCF_REMARK } = WARNINGS;

type Row = Record<string, string>;

function planOf(record: ReportMaterialRecord, kind = vscp, isClientMaintenance = false): Row | undefined {
  const [table] = getVSCPData([location({}, record)], kind, isClientMaintenance) as Record<
    string,
    Record<string, Row[]>
  >[];
  return table?.[REPORT_KEY.REPORT_KEY1]['Deck coatings'][0];
}

describe('the check plan', () => {
  it.each<[string, MODIFICATION_HISTORY, boolean, boolean, boolean]>([
    // Added by a client, with this status: in a plan of the inspection, in a client's manual, in its live preview.
    ['default', DEFAULT, false, false, true],
    ['draft', DRAFT, false, false, false],
    ['declined', DECLINED, false, true, false],
    ['validated', VALIDATED, false, true, true],
    ['at the laboratory', PENDING_LAB_RESULT_BY_CLIENT, false, true, true],
  ])('lists what a client has added where it counts: %s', (_, last_modification_status, ...listed) => {
    const added = material({ created_by_client: true, last_modification_status });
    const rows = [
      planOf(added),
      planOf(added, maintenance_manual, true),
      planOf(added, maintenance_manual_preview, true),
    ];
    expect(rows.map(Boolean)).toEqual(listed);
  });

  it('lists what a client has added and a surveyor validated, while the client changes it again', () => {
    const history = [modification({ modification_status: VALIDATED }, {})];
    const changed = material({ created_by_client: true, last_modification_status: READY_FOR_ZL_SURVEY, history });
    expect(planOf(changed, maintenance_manual, true)).toBeDefined();
  });

  it.each<[string, [string, boolean], [string, boolean], string]>([
    ['the later of two initial checks', ['10:00:01', false], ['10:00:00', false], 'sample'],
    ['the visual one of the same second', ['10:00:00', false], ['10:00:00', false], 'visual'],
    ['the one from maintenance', ['09:00:00', true], ['10:00:00', false], 'sample'],
    ['the later of two from maintenance, like the inventory', ['11:00:00', true], ['10:00:00', true], 'sample'],
  ])('shows of a sample and a visual check %s', (_, [sampled, s], [looked, v], expected) => {
    const samples = [sample({ display_uid: 'sample', cdt: sampled, is_from_modified: s })];
    const visuals = [visual({ display_uid: 'visual', cdt: looked, is_from_modified: v })];
    expect(planOf(material({ samples, visuals }))?.['Sample No.']).toBe(expected);
  });

  it('shows clients the initial check of a material that is validated without a modification', () => {
    const samples = [sample({ display_uid: 'new' }), sample({ display_uid: 'initial' })];
    const numberOf = (fields: object, kind = maintenance_manual) =>
      planOf(material({ samples, last_modification_status: VALIDATED, ...fields }), kind, true)?.['Sample No.'];
    expect(numberOf({ history: [] })).toBe('initial');
    expect(numberOf({ history: [modification({}, {})] })).toBe('new');
    expect(numberOf({ history: [modification({}, {})] }, maintenance_manual_preview)).toBe('initial');
  });

  it.each<[string, string, LabResultsData, string, string, string]>([
    ['Lead', '12.5', CONTAINED, 'old', '12.5 KG', 'old'],
    ['Lead', '0,5', CONTAINED, 'old', '0,5 KG', 'old'],
    ['Lead', '0', PCHM, 'old', '<0.01 KG', 'old'],
    ['Lead', '1', NON_CONTAINED, 'old', '', 'none found'],
    ['Lead', '1', CONTAINED_BELOW_THRESHOLD, 'old', '1 KG', 'none found'],
    [' rcf ', '1', CONTAINED, '', '1 KG', RCF_REMARK],
    ['RCF', '1', CONTAINED, 'old', '1 KG', `${RCF_REMARK}#@#old`],
    ['RCF', '1', NON_CONTAINED, 'old', '', `${RCF_REMARK}#@#none found`],
  ])('tells of %s, %s KG, result %i, what was found', (material_name, quantity, check_result, remarks, ...expected) => {
    const visuals = [
      visual({ check_result, estimate: { quantity, q_unit: 'KG', remarks }, remark_notcontained: 'none found' }),
    ];
    const row = planOf(material({ material_name, visuals }));
    expect([row?.['Quantity'], row?.['Remarks']]).toEqual(expected);
  });
});
