import { LabResultsData } from '../../models/app-constants/check-results';
import { MODIFICATION_HISTORY, PRIORITY_STATUS, STATUS_HISTORY } from '../../models/app-constants/status';
import { UserRole } from '../../models/app-constants/users';
import { calculateHistoryStatus, getMajorMinorStatus } from './history-status';
import { statusAfterLabResult } from './modification-progress';

const { CONTAINED, NON_CONTAINED, PCHM, CONTAINED_BELOW_THRESHOLD, PENDING } = LabResultsData;
const RESULTS = [PENDING, CONTAINED, NON_CONTAINED, PCHM, CONTAINED_BELOW_THRESHOLD];
const { MAJOR, MINOR } = PRIORITY_STATUS;
const { CREATED, MODIFIED, REMOVED, PART_REMOVED } = STATUS_HISTORY;

/** For each previous result, what follows from each of `RESULTS` as the next one. */
it.each([
  ['', [MAJOR, MAJOR, MINOR, MAJOR, MINOR], [CREATED, CREATED, CREATED, CREATED, CREATED]],
  [PENDING, [MAJOR, MAJOR, MINOR, MAJOR, MINOR], [CREATED, CREATED, CREATED, CREATED, CREATED]],
  [CONTAINED, [MAJOR, MAJOR, MAJOR, MAJOR, MAJOR], [MODIFIED, MODIFIED, REMOVED, MODIFIED, MODIFIED]],
  [NON_CONTAINED, [MAJOR, MAJOR, MINOR, MAJOR, MINOR], [MODIFIED, MODIFIED, MODIFIED, MODIFIED, MODIFIED]],
  [PCHM, [MAJOR, MAJOR, MAJOR, MAJOR, MAJOR], [MODIFIED, MODIFIED, REMOVED, MODIFIED, MODIFIED]],
  [CONTAINED_BELOW_THRESHOLD, [MAJOR, MAJOR, MINOR, MAJOR, MINOR], [MODIFIED, MODIFIED, REMOVED, MODIFIED, MODIFIED]],
  [undefined, [MAJOR, MAJOR, MAJOR, MAJOR, MAJOR], [MODIFIED, MODIFIED, REMOVED, MODIFIED, MODIFIED]],
] as const)('classifies what follows a result of %s', (previous, priorities, statuses) => {
  expect(RESULTS.map((next) => getMajorMinorStatus(previous, next))).toEqual(priorities);
  expect(RESULTS.map((next) => calculateHistoryStatus('', '', previous, next))).toEqual(statuses);
});

it.each([
  ['5', '3', PART_REMOVED],
  ['10', '9', PART_REMOVED],
  ['5', '5', MODIFIED],
  ['5', '7', MODIFIED],
  ['5', '', MODIFIED],
  ['5', 'some', MODIFIED],
])('sees from %s to %s of a material whether a part of it was removed', (previous, next, expected) => {
  expect(calculateHistoryStatus(previous, next, CONTAINED, CONTAINED)).toBe(expected);
});

it.each([
  ['an expert, asked by the client', MODIFICATION_HISTORY.PENDING_EXPERT, UserRole.EXPERT, 11],
  ['an expert, about to be asked', MODIFICATION_HISTORY.REQUESTING_PENDING_EXPERT, UserRole.EXPERT, 3],
  ['an expert, not asked', MODIFICATION_HISTORY.VALIDATED, UserRole.EXPERT, undefined],
  ['a client', MODIFICATION_HISTORY.VALIDATED, UserRole.CLIENT, 3],
  ['a manager, while the result is awaited', MODIFICATION_HISTORY.PENDING_LAB_RESULT_BY_CLIENT, UserRole.MANAGER, 3],
])('moves a modification on when the lab result comes from %s', (_who, status, role, expected) => {
  expect(statusAfterLabResult(status, [role])).toBe(expected);
});
