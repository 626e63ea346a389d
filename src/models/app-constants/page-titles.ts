/** Titles of the screens. */
export const PageTitle = {
  INSPECTION_DASHBOARD: 'IHM Inspection',
  INITIAL_INSPECTION_DASHBOARD: 'Initial IHM Inspection',
  SHIP_DASHBOARD: 'Dashboard',
  REASSIGN_SHIP: 'Reassign ships',
  COPY_VSCP: 'Copy VSCP',
  NEW_LOC_CREATION: 'New location creation',
  INSP_HISTORY: 'IHM closed inspections',
  SHIP_ASSIGN: 'Ship assigned to',
  SHIP_SEARCH: 'Ship Search',
  SYNC_STATUS: 'Synchronize missing images',
} as const;

/** Steps of the location, inspection and ship wizards. */
export const PAGINATION_SECTION_NM = {
  LB_INVENTORY_SEC: 'Inventory section',
  LB_TAG_LOC: 'Tag location',
  LB_GEN_DETAILS: 'General details',
  LB_HAZARDOUS: 'Hazardous material',
  INSP_IHM_REPORT: 'General details & IHM report prepared by',
  INSP_IHM_HAZMAT: 'IHM HAZMAT expert company',
  INSP_LABORATORY: 'Laboratories',
  INSP_DOC_USED: 'Documents used for reference',
  SUPPORTING_DOCS: 'Supporting documents',
  SHIP_GEN: 'General details',
  SHIP_CLIENT: 'Client',
} as const;
