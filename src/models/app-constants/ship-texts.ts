/** The ship lists. */
export const ShipPage = {
  ADD_NEW_SHIP: 'Add new ship',
  NO_SHIP_AVAILABE: 'No Ships available right now. Click on + button to create new Ship',
  NO_SHIP_AVAILABE_WITHOUT_CREATE: 'No Ships available right now.',
  NOT_SENT: 'Changes not sent yet',
} as const;

/** The dashboard's filter menu. */
export const DASHBOARD_TXT = {
  TXT_FILTER_ALL: 'All Ships',
  TXT_FILTER_ONGOING: 'Ships - Ongoing inspection',
  TXT_FILTER_CLOSED: 'Ships - Closed inspection',
} as const;

/** The ship wizard. */
export const SHIP_CREATION = {
  TXT_NEW_SHIP_CREAT: 'New Ship Creation',
} as const;

/** The cards of a ship's hub. */
export const SHIP_CONTENT = {
  TXT_INITIAL_IHM_INSP: 'Initial IHM Inspection',
  TXT_IHM_INSP: 'IHM Inspection',
  TXT_VSCP_RESULT_CLIENT: ' VSCP / On-board checking / Lab results',
  TXT_VSCP_RESULT_EXPERT: ' VSCP - On-board checking - Lab results',
  TXT_SHIP_REPORT_CLIENT: 'Consult and download reports of the ship',
  TXT_SHIP_REPORT_EXPERT: 'Ship Reports',
  TXT_CLIENT_MAINTAIN: 'Client IHM Maintenance',
  TXT_CLIENT_MIDIFI_CLIENT: 'Report Modifications',
  TXT_CLIENT_MIDIFI_EXPERT: 'Client modification requests',
  TXT_SHIP_ASS: 'Ship assigned to',
  TXT_DESIGNA_PER_DO: 'Designate a Zelmar IHM Expert or IHM Manager',
  TXT_DESIGNA_PER_EXPERT: 'Ship assigned to a Zelmar IHM Expert or IHM Manager',
  TXT_LIBRARY_DESC: 'Upload documents related to the ship',
  TXT_REPORT: 'Reports',
  TXT_CONSULT_REPORT: 'Ship reports and certifications',
  TXT_MAINTAIN_INVENTORY: 'Maintain IHM Inventory',
  TXT_REPORT_MODI: 'Report Modifications',
  TXT_IHM_RESP_PER_CLIENT: 'IHM Maintenance Responsible persons',
  TXT_IHM_RESP_PER_EXPERT: 'IHM Maintenance Responsible Person On-board',
  TXT_SPEC_CREW_CLIENT: 'Specify maintenance responsible person on-board & procurement manager',
  TXT_HELP_LIBRARY:
    'To save an image of the document that can be used as reference doc in IHM Manual/provided to IHM surveyor for removal/part removal etc.',
  TXT_SPEC_CREW_EXPERT: 'Assign client maintenance responsible person on-board',
  TXT_IHM_LIBRARY: 'IHM Library ',
} as const;

/** Assigning ships to users. */
export const SHIP_ASSIGN = {
  TXT_IHM_SURVEYOR: 'IHM Surveyor',
  TXT_IHM_EXPERT_MANAGER: 'IHM Expert/Manager',
  TXT_REASSIGN: 'Reassign',
  TXT_ASSIGN: 'Assign',
  TXT_NAME: 'Name',
  TXT_SURNAME: 'Surname',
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
  SIMILAR_COPIED: 'The decks have been successfully copied into your current ship and location.',
} as const;
