/** The ship lists. */
export const ShipPage = {
  NO_SHIP_AVAILABE_WITHOUT_CREATE: 'No Ships available right now.',
  NOT_SENT: 'Changes not sent yet',
} as const;

/** Assigning ships to users. */
export const SHIP_ASSIGN = {
  TXT_REASSIGN: 'Reassign',
  TXT_ASSIGN: 'Assign',
  TXT_EMAIL: 'Email',
  TXT_SELECT_ALL: 'Select all',
  TXT_DESELECT_ALL: 'Deselect all',
} as const;

/** Copying another ship's VSCP. */
export const COPY_VSCP_TXT = {
  COPY_SIMILAR: 'A similar ship',
  COPY_SISTER: 'A sister ship',
  COPY_VSCP_SIMILAR_SISTER:
    'The VSCP data is to be copied from a “@@ Ship”. This action will erase the existing data present on the VSCP screen of this inspection if any. Do you confirm?',
  CANCEL: 'Cancel',
  CONFIRM: 'Confirm',
} as const;
