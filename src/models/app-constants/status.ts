/** How far an inspection, a location, an expected material or a lab result is, and whether a ship assignment holds. */
export enum Status {
  /** An ongoing inspection; a location or material yet to be checked; a lab result yet to come. */
  PENDING = 0,
  /** A closed inspection; a checked location or material; a lab result that is in. */
  COMPLETED = 1,
  /** A closed inspection that the client has begun to maintain. */
  MAINTENANCE_STARTED = 2,
  /** A ship assignment in force. */
  ACTIVE = PENDING,
  /** A ship assignment that has ended. */
  INACTIVE = COMPLETED,
}

/** Where a client's modification stands. */
export enum MODIFICATION_HISTORY {
  DEFAULT = 0,
  /** Begun, with something still missing. */
  DRAFT = 1,
  /** Sampling by an expert has been requested. */
  PENDING_EXPERT = 2,
  READY_FOR_ZL_SURVEY = 3,
  /** With the surveyor. The server sets this state and the next two. */
  PENDING_REVIEW = 4,
  DECLINED = 5,
  VALIDATED = 6,
  /** Chooses the modifications of every state; never stored. */
  ALL = 7,
  /** The client's own sample is at the laboratory. */
  PENDING_LAB_RESULT_BY_CLIENT = 8,
  DELETED = 9,
  /** Collected for the next request to an expert. */
  REQUESTING_PENDING_EXPERT = 10,
  /** The expert has entered the lab result. */
  READY_TO_SEND_BACK_TO_CLIENT = 11,
}

/** The states of a modification in words. */
export const MODIFICATION_HISTORY_NAME = {
  DEFAULT: 'Default',
  DRAFT: 'Draft',
  PENDING_EXPERT: 'IHM Expert requested',
  READY_FOR_ZL_SURVEY: 'Ready for ZL survey',
  PENDING_REVIEW: 'Pending review',
  DECLINED: 'Denied',
  VALIDATED: 'Validated',
  ALL: 'All',
  PENDING_LAB_RESULT_BY_CLIENT: 'Pending lab result by client',
  DELETED: 'Deleted',
  REQUESTING_PENDING_EXPERT: 'Request IHM Expert for sampling',
} as const;

/** What a modification changed. */
export enum STATUS_HISTORY {
  /** Not decided yet. */
  PENDING = 0,
  CREATED = 1,
  MODIFIED = 2,
  REMOVED = 3,
  /** Less of the material than before. */
  PART_REMOVED = 4,
  /** The modification itself was deleted. */
  DELETED = 5,
  /** The material as the first inspection found it; never stored. */
  INITIAL = 6,
  /** The surveyor denied it; the server sets this. */
  DENIED = 7,
}

/** What a modification changed, in words. */
export const STATUS_HISTORY_NAME = {
  PENDING: 'Pending',
  CREATED: 'New',
  MODIFIED: 'Modified',
  REMOVED: 'Removed',
  PART_REMOVED: 'Part removed',
  DELETED: 'Modification deleted',
  INITIAL: 'Initial',
  DENIED: 'Denied by surveyor',
} as const;

/** How much a modification weighs. */
export enum PRIORITY_STATUS {
  /** Updates the IHM Manual only. */
  MINOR = 0,
  /** Changes the IHM Inventory too. */
  MAJOR = 1,
}

/** The client's comment on a material. */
export enum COMMENT_STATUS {
  EMPTY = 0,
  ARCHIVED = 1,
  /** The text stays stored but isn't shown. */
  DELETED = 2,
}

/** A request to an IHM manager for a sample check. */
export enum EMAIL_STATUS {
  PENDING = 0,
  SENT = 1,
}

/** How the upload of a missing image went. */
export enum UPLOAD_STATUS {
  FAILED = 0,
  SUCCESS = 1,
}
