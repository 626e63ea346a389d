import { MODIFICATION_HISTORY as Status, MODIFICATION_HISTORY_NAME as NAMES } from '../app-constants/status';
import type { ValueOf } from '../app-constants/value-of';
import type { BucketType } from './bucket-type';

/** What a status says of a modification. */
export interface StatusMeaning {
  /** A check of the material goes on with what is under way; otherwise it begins another modification. */
  readonly progress: 'not begun' | 'under way' | 'validated' | 'denied' | 'deleted';
  /** Who has to go on with it. It can be changed and taken back only while that is its owner. */
  readonly with: 'owner' | 'expert' | 'surveyor' | 'nobody';
  /** Who is to enter the lab result that it waits for. */
  readonly awaitsResultOf: 'owner' | 'expert' | 'nobody';
  /** Where it waits. */
  readonly bucket: BucketType | undefined;
  /** Which reports tell of it. */
  readonly told: 'by every report' | 'by previews' | 'by no report';
  /** What the maintenance records call it; empty where they leave it out. */
  readonly name: ValueOf<Omit<typeof NAMES, 'ALL' | 'DEFAULT' | 'PENDING_LAB_RESULT_BY_CLIENT'>> | '';
}

/** What each status means, by its code. Whoever adds one says here what follows from it, and nowhere else. */
export const STATUS_MEANINGS: Readonly<Partial<Record<number, StatusMeaning>>> = {
  [Status.DEFAULT]: {
    progress: 'not begun',
    with: 'nobody',
    awaitsResultOf: 'nobody',
    bucket: undefined,
    told: 'by no report',
    name: '',
  },
  [Status.DRAFT]: {
    progress: 'not begun',
    with: 'owner',
    awaitsResultOf: 'nobody',
    bucket: Status.DRAFT,
    told: 'by no report',
    name: NAMES.DRAFT,
  },
  [Status.PENDING_LAB_RESULT_BY_CLIENT]: {
    progress: 'under way',
    with: 'owner',
    awaitsResultOf: 'owner',
    bucket: Status.DRAFT,
    told: 'by every report',
    name: NAMES.DRAFT,
  },
  [Status.REQUESTING_PENDING_EXPERT]: {
    progress: 'under way',
    with: 'owner',
    awaitsResultOf: 'expert',
    bucket: Status.REQUESTING_PENDING_EXPERT,
    told: 'by no report',
    name: NAMES.REQUESTING_PENDING_EXPERT,
  },
  [Status.PENDING_EXPERT]: {
    progress: 'under way',
    with: 'expert',
    awaitsResultOf: 'expert',
    bucket: Status.PENDING_EXPERT,
    told: 'by no report',
    name: NAMES.PENDING_EXPERT,
  },
  [Status.READY_TO_SEND_BACK_TO_CLIENT]: {
    progress: 'under way',
    with: 'expert',
    awaitsResultOf: 'nobody',
    bucket: Status.PENDING_EXPERT,
    told: 'by no report',
    name: '',
  },
  [Status.READY_FOR_ZL_SURVEY]: {
    progress: 'under way',
    with: 'owner',
    awaitsResultOf: 'nobody',
    bucket: Status.READY_FOR_ZL_SURVEY,
    told: 'by previews',
    name: NAMES.READY_FOR_ZL_SURVEY,
  },
  [Status.PENDING_REVIEW]: {
    progress: 'under way',
    with: 'surveyor',
    awaitsResultOf: 'nobody',
    bucket: Status.PENDING_REVIEW,
    told: 'by previews',
    name: NAMES.PENDING_REVIEW,
  },
  [Status.DECLINED]: {
    progress: 'denied',
    with: 'owner',
    awaitsResultOf: 'nobody',
    bucket: Status.DECLINED,
    told: 'by no report',
    name: NAMES.DECLINED,
  },
  [Status.VALIDATED]: {
    progress: 'validated',
    with: 'nobody',
    awaitsResultOf: 'nobody',
    bucket: Status.VALIDATED,
    told: 'by every report',
    name: NAMES.VALIDATED,
  },
  [Status.DELETED]: {
    progress: 'deleted',
    with: 'nobody',
    awaitsResultOf: 'nobody',
    bucket: undefined,
    told: 'by no report',
    name: NAMES.DELETED,
  },
} satisfies Record<Exclude<Status, Status.ALL>, StatusMeaning>;
