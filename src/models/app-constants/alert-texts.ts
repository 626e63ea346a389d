/** Questions and notices of the confirmation dialogs. */
export const ALERT_TXT = {
  TIT_CONFIRMATION: 'Confirmation',
  TIT_WARN_LOC: 'Are you sure you want to delete location?',
  TXT_NO: 'No',
  TXT_CANCEL: 'Cancel',
  TXT_YES: 'Yes',
  GENRATE_INVENOTRY_REPORT: 'Please genrate at least one report of IHM Inventory',
  GENRATE_MANUAL_REPORT: 'Please genrate at least on report of IHM Manual part1',
  TXT_CONFIRM: 'Confirm',
  MSG_CONFIRM_REPORT:
    'Please make sure you have completed all the pending actions and generated at least one report of IHM Inventory and IHM Manual part1. Before closing the inspection.',
  RESP_NOT_ASSGND:
    'Please make sure you have assigned the Contact Email address of the person receiving this IHM Manual Part 1 in the step 2 of ship creation. Please note that this email address will temporarily be assigned within Vantor IHM as the IHM maintenance Responsible person on-board. This will be the case until an official IHM maintenance responsible person on-board as well as a Procurement Manager is nominated by the ship owner user within Vantor IHM',
  MSG_DEL_IHM_DOC: 'You are about to delete the selected document from the IHM Library. Do you confirm ?',
  MSG_SUB_READY_SRVY:
    'Please contact the responsible person from your company to submit the modification for survey through Navorel Info. <br/></br>The modifications displayed here, in the <b>Ready for ZL survey</b> bucket, will be taken into account in  your next  request for survey in Navorel Info.</br><br/>For further information, please contact your ZL Office.',
  MSG_SUCCESS_READY_SRVY:
    "A survey is in progress for the items that are displayed in the 'Pending  review bucket'.<br/></br>Before submiting a new request for survey through Navorel Info.Please make sure that all modifications are reviewed by IHM Surveyor and the pending review bucket is empty.",
  RCF_CONFIRMATION:
    'You are about to add Refractory Ceramic Fibre Hazardous material into the location. RFC Hazardous materials is applicable under special terms only:<br/></br>-\tfor clients that request its inclusion <br/></br>-\tor for specific flag requirement.<br/></br>Do you confirm?',
  ADD_NON_QUALIF_MSG:
    'Please make sure that the creation of that user has been approved by the business owner before saving. You are about to create a non-qualified Expert user in Vantor. Do you confirm ?',
  MSG_CPY_IMG_TO_ALL: 'Do you want to copy this photo to all the other Hazardous materials listed in the location ?',
  MSG_ZL_EXPLOITATION:
    'The report that is being created will be using Zelmar Exploitation report template because it is a French Flag ship prepared by Zelmar Exploitation company.Do you want to continue?',
} as const;

/** What the user is asked before unsaved entries are dropped. */
export const LEAVING_QUESTIONS = {
  location: 'You are about to lose data created for the location. Do you confirm?',
  ship: 'You are about to lose data created for the ship. Do you confirm?',
  inspection: 'You are about to lose the non-saved data. Do you confirm ?',
} as const;
