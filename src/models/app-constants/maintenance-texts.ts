/** The cards of the client's maintenance hub. */
export const IHMINVENTORY_PAGES_NAMES = {
  PAGE_DRAFT: 'Drafts',
  Request_IHM_Expert: 'Request IHM Expert for Sampling',
  PAGE_PEN_EXPERT: 'IHM Expert requested',
  PAGE_READY_ZL: 'Ready for ZL survey',
  PAGE_PEN_REVIEW: 'Pending review',
  PAGE_DENIED: 'Denied',
  PAGE_VALIDATED: 'Validated',
  PAGE_MODIFI_RECORD: 'Maintenance Records',
} as const;

/** A list of modifications: its count in words (`_1` for exactly one) and its menu. */
export const MODIFICATION_RECORD_PAGE_INFO = {
  DRAFT: 'Drafts',
  DRAFT_1: 'Draft',
  READY_FOR_ZL_SURVEY: 'modifications are ready for ZL survey',
  READY_FOR_ZL_SURVEY_1: 'modification is ready for survey',
  DECLINED: 'modification requests were denied',
  DECLINED_1: 'modification request was denied',
  VALIDATED: 'modification requests were validated',
  VALIDATED_1: 'modification request was validated',
  TXT_RESON_DENIAL: 'View reason for denial',
  TXT_JOB_NUM: 'View survey job number',
  TXT_VIEW: 'View',
} as const;

/** Filters of the maintenance records. */
export enum MODIFICATION_SELECTED_FILTER {
  ALL = 10,
  PENDING = 0,
  REMOVED = 3,
  PART_REMOVED = 4,
  ALL_REFERENCE_DOCS = 11,
  ALL_HAZARDS = 12,
  SELECT_DOC = 13,
  DOC_ARCHIVED = 14,
  DOC_DELECTED = 15,
}

/** Filters of the maintenance records, in words. */
export const MODIFICATION_SELECTED_FILTER_TEXT = {
  ALL: 'All records',
  ALL_HAZARDS: 'All hazardous materials',
  PENDING: 'Pending',
  REMOVED: 'Removed',
  PART_REMOVED: 'Part removed',
  COMMENT_ARCHIVED: 'Comment archived',
  COMMENT_DELETED: 'Comment deleted',
  ALL_REFERENCE_DOCS: 'All library documents',
  SELECT_DOC: 'Select type of document',
  DOC_ARCHIVED: 'Archived documents',
  DOC_DELECTED: 'Deleted documents',
  DOC_ARCHIVED_TXT: 'Reference document archived',
  DOC_DELECTED_TXT: 'Reference document deleted',
} as const;

/** The menu of a document in the ship's library. */
export const IHM_LIBRARY_POPOVER = {
  TXT_EMAIL: 'Email the document or the photo',
  TXT_DELETE: 'Delete the document or photo from the IHM Library',
} as const;
