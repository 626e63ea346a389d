import { MODIFICATION_HISTORY as Status } from '../../models/app-constants/status';
import type { BucketType } from '../../models/maintenance/bucket-type';
import { isUnderway } from '../checks/modification-progress';
import { ACCEPTED, ACCEPTED_IN_PREVIEW } from '../reports/report-checks';
import { BUCKETS, statusesIn } from './buckets';

interface Meaning {
  /** Where the modification waits. */
  readonly bucket?: BucketType;
  /** What the material's next check does. */
  readonly check: 'begins another' | 'goes on';
  readonly told?: 'by every report' | 'by previews';
}

/** Written down apart from the table of meanings, so that a slip in that shows. */
const MEANINGS: Readonly<Partial<Record<Status, Meaning>>> = {
  [Status.DEFAULT]: { check: 'begins another' },
  [Status.DRAFT]: { bucket: Status.DRAFT, check: 'begins another' },
  [Status.PENDING_LAB_RESULT_BY_CLIENT]: { bucket: Status.DRAFT, check: 'goes on', told: 'by every report' },
  [Status.REQUESTING_PENDING_EXPERT]: { bucket: Status.REQUESTING_PENDING_EXPERT, check: 'goes on' },
  [Status.PENDING_EXPERT]: { bucket: Status.PENDING_EXPERT, check: 'goes on' },
  [Status.READY_TO_SEND_BACK_TO_CLIENT]: { bucket: Status.PENDING_EXPERT, check: 'goes on' },
  [Status.READY_FOR_ZL_SURVEY]: { bucket: Status.READY_FOR_ZL_SURVEY, check: 'goes on', told: 'by previews' },
  [Status.PENDING_REVIEW]: { bucket: Status.PENDING_REVIEW, check: 'goes on', told: 'by previews' },
  [Status.DECLINED]: { bucket: Status.DECLINED, check: 'begins another' },
  [Status.VALIDATED]: { bucket: Status.VALIDATED, check: 'begins another', told: 'by every report' },
  [Status.DELETED]: { check: 'begins another' },
};

it.each(Object.entries(MEANINGS))('A modification of status %s means the same everywhere: %j', (code, meaning) => {
  const status = Number(code);
  const buckets = Object.keys(BUCKETS).map(Number) as BucketType[];
  const waiting = buckets.filter((type) => type !== Status.ALL && statusesIn(type).includes(status));
  expect(waiting).toEqual(meaning.bucket === undefined ? [] : [meaning.bucket]);
  expect(isUnderway(status) ? 'goes on' : 'begins another').toBe(meaning.check);
  expect(ACCEPTED.includes(status)).toBe(meaning.told === 'by every report');
  expect(ACCEPTED_IN_PREVIEW.includes(status)).toBe(meaning.told !== undefined);
});
