/** Titles of the screens. */
export const PageTitle = {
  INSPECTION_DASHBOARD: 'IHM Inspection',
  SHIP_ASSIGN: 'Ship assigned to',
} as const;

/** Steps of the location, inspection and ship wizards. */
export const PAGINATION_SECTION_NM = {
  INSP_IHM_REPORT: 'General details & IHM report prepared by',
  INSP_IHM_HAZMAT: 'IHM HAZMAT expert company',
  INSP_LABORATORY: 'Laboratories',
  INSP_DOC_USED: 'Documents used for reference',
  SUPPORTING_DOCS: 'Supporting documents',
  SHIP_GEN: 'General details',
  SHIP_CLIENT: 'Client',
} as const;
