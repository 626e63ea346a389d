import { AppConstants } from '../../models/app-constants';

const { MODIFICATION_SELECTED_FILTER_TEXT: FILTER } = AppConstants;

/** Types of document in a ship's library. */
export const ihmLibDocumentsNames: readonly string[] = [
  'Material Declaration',
  'REACH Declaration',
  "Supplier's Declaration of Conformity",
  'MSDS (Material Safety Data Sheet)',
  'Purchase Order',
  'Delivery Note',
  'Material Specification',
  'Component Specification',
  'Material inspection report',
  'HAZMAT removal report',
  'HAZMAT analysis report',
  'Laboratory report',
  'Drawing reference',
];

/** What can be done with a modification. */
export const listData: readonly string[] = ['View', 'Modify', 'Delete'];

/** The three parts of the filter of the maintenance records. */
export const historyType: readonly string[] = [FILTER.ALL_HAZARDS, FILTER.PENDING, FILTER.REMOVED, FILTER.PART_REMOVED];

export const libDocType: readonly string[] = [
  FILTER.ALL_REFERENCE_DOCS,
  FILTER.SELECT_DOC,
  FILTER.DOC_ARCHIVED,
  FILTER.DOC_DELECTED,
];

export const commentType: readonly string[] = [FILTER.COMMENT_ARCHIVED, FILTER.COMMENT_DELETED];
