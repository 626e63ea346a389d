import { LabResultsData } from '../../models/app-constants/check-results';
import { MODIFICATION_HISTORY, STATUS_HISTORY } from '../../models/app-constants/status';
import { LabResultModel } from '../../models/checks/lab-result-model';
import { SampleCheckModel } from '../../models/checks/sample-check-model';
import { VisualCheckModel } from '../../models/checks/visual-check-model';
import { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { Check, checkInForce, initialCheck } from './check-versions';
import { shownCheckResult } from './shown-check-result';

const { CONTAINED, NON_CONTAINED, PCHM, PENDING } = LabResultsData;
const { DECLINED, DEFAULT, DELETED, PENDING_EXPERT, PENDING_LAB_RESULT_BY_CLIENT, READY_FOR_ZL_SURVEY, VALIDATED } =
  MODIFICATION_HISTORY;
const MAINTENANCE = { is_from_modified: true };

const visual = (cdt: string, check_result: LabResultsData, fields: Partial<VisualCheckModel> = {}) =>
  Object.assign(new VisualCheckModel(), { _id: `visual-${cdt}`, cdt, check_result, ...fields }) as unknown as Check;
const sample = (cdt: string, fields: Partial<SampleCheckModel> = {}) =>
  Object.assign(new SampleCheckModel(), {
    _id: `sample-${cdt}`,
    cdt,
    display_uid: `7/ASBES/${cdt}`,
    ...fields,
  }) as Check;

/** The record of a modification, which names the check of the same time. */
const record = (
  cdt: string,
  modification_status: MODIFICATION_HISTORY,
  check_result: HistoryClientModel['check_result'] = '',
  is_visual_check = true,
) =>
  Object.assign(new HistoryClientModel(), {
    cdt,
    modification_status,
    check_result,
    is_visual_check,
    ...(is_visual_check ? { visual_id: `visual-${cdt}` } : { sample_id: `sample-${cdt}` }),
  });

interface Case {
  checks?: Check[];
  records?: HistoryClientModel[];
  labResult?: LabResultsData;
  shows: LabResultsData | -1;
  isThere?: boolean;
  number?: string;
  isNew?: boolean;
}

const CASES: Record<string, Case> = {
  'never checked': { shows: PENDING, isNew: true },
  'checked visually': { checks: [visual('1', PCHM)], shows: PCHM, isThere: true },
  'checked twice': { checks: [visual('1', CONTAINED), visual('2', NON_CONTAINED)], shows: NON_CONTAINED },
  'sampled, without a lab result': { checks: [sample('1')], shows: PENDING },
  'sampled, the laboratory has yet to answer': { checks: [sample('1')], labResult: PENDING, shows: PENDING },
  'sampled and analysed': { checks: [sample('1')], labResult: CONTAINED, shows: CONTAINED, isThere: true },
  'validated modification': {
    checks: [visual('1', CONTAINED)],
    records: [record('2', VALIDATED, NON_CONTAINED)],
    shows: NON_CONTAINED,
  },
  'validated modification, codes stored as texts': {
    records: [record('2', '6' as unknown as MODIFICATION_HISTORY, '1' as unknown as LabResultsData)],
    shows: CONTAINED,
    isThere: true,
  },
  'denied after a validated one': {
    records: [record('2', VALIDATED, PCHM), record('3', DECLINED, CONTAINED)],
    shows: PCHM,
    isThere: true,
  },
  'only withdrawn ones': {
    checks: [visual('1', CONTAINED)],
    records: [record('2', DECLINED), record('3', DELETED)],
    shows: CONTAINED,
    isThere: true,
  },
  'taken back, as if there had been none': {
    checks: [visual('1', CONTAINED)],
    records: [Object.assign(record('2', DEFAULT, NON_CONTAINED), { history_status: STATUS_HISTORY.DELETED })],
    shows: CONTAINED,
    isThere: true,
  },
  'the only one deleted': {
    checks: [visual('1', NON_CONTAINED)],
    records: [record('2', DELETED, CONTAINED)],
    shows: NON_CONTAINED,
  },
  'the only one denied, of a material that the client added': {
    checks: [visual('2', CONTAINED, MAINTENANCE)],
    records: [record('2', DECLINED, CONTAINED)],
    shows: -1,
  },
  'sample of a modification in progress': {
    checks: [visual('1', NON_CONTAINED), sample('2', MAINTENANCE)],
    records: [record('2', READY_FOR_ZL_SURVEY, CONTAINED, false)],
    shows: PENDING,
    isThere: true,
    number: '7/ASBES/2',
  },
  'known, with a new sample at the laboratory': {
    checks: [visual('1', CONTAINED), sample('3', MAINTENANCE)],
    records: [record('2', VALIDATED, PCHM), record('3', PENDING_LAB_RESULT_BY_CLIENT, undefined, false)],
    shows: PENDING,
    isThere: true,
    number: '7/ASBES/3',
  },
  'known, until it is validated that a laboratory has found none': {
    checks: [visual('1', CONTAINED), sample('2', MAINTENANCE)],
    records: [record('2', READY_FOR_ZL_SURVEY, NON_CONTAINED, false)],
    labResult: NON_CONTAINED,
    shows: PENDING,
    isThere: true,
    number: '7/ASBES/2',
  },
  'removed, and not validated yet': {
    checks: [visual('1', CONTAINED), visual('2', NON_CONTAINED, MAINTENANCE)],
    records: [record('2', READY_FOR_ZL_SURVEY, NON_CONTAINED)],
    shows: PENDING,
  },
};

it.each(Object.entries(CASES))(
  'shows of a material: %s',
  (_name, { checks = [], records = [], labResult, ...shown }) => {
    const found =
      labResult === undefined ? undefined : Object.assign(new LabResultModel(), { check_result: labResult });
    expect(shownCheckResult(checks, records, () => found)).toEqual({
      onboardinngCheckResult: shown.shows,
      showInContained: shown.isThere ?? false,
      showDummySampleNo: shown.isNew ?? false,
      sample_no: shown.number ?? '',
    });
  },
);

it('tells the initial check from those of maintenance, and which one is in force', () => {
  const first = visual('1', CONTAINED);
  const second = visual('2', CONTAINED);
  const changed = visual('3', NON_CONTAINED, MAINTENANCE);
  expect(initialCheck([second, changed, first])).toBe(second);
  expect(checkInForce([first, changed], [record('3', VALIDATED)])).toBe(changed);
  expect(checkInForce([first, changed], [record('3', PENDING_EXPERT)])).toBe(first);
  expect(checkInForce([first, changed], [record('3', DEFAULT)])).toBe(changed);
  const takenBack = Object.assign(record('3', DEFAULT), { history_status: STATUS_HISTORY.DELETED });
  expect(checkInForce([first, changed], [takenBack])).toBe(first);
  const analysed = sample('2', MAINTENANCE);
  const resultCameLast = Object.assign(record('2', VALIDATED, CONTAINED, false), { visual_id: changed._id });
  expect(checkInForce([first, analysed, changed], [resultCameLast])).toBe(analysed);
  expect(checkInForce([changed], [])).toBeUndefined();
});
