/** What went well. */
export const SuccessMessage = {
  SUCCESS: 'Success!',
  SHIP_UPDATED: 'Ship succesfully updated.',
  SHIP_CREATED: 'Ship succesfully created.',
  MODIF_DELETED: 'succesfully deleted',
  DETAILS_SAVED: 'Details saved successfully',
  REPORT_DOWLOAD: 'Successfully download',
  INSP_CREATED: 'Inspection succesfully created.',
  INSP_UPDATED: 'Inspection succesfully updated.',
  responsible_person: 'Your responsible person data',
} as const;

/** What the loading overlay says. */
export const LoaderMessage = {
  SYNC_MESSAGE: 'Synchronizing data.. Please wait..',
  COPY_VSCP_LOADER: 'Copying data.. Please wait..',
} as const;
