/** Questions and notices of the confirmation dialogs. */
export const ALERT_TXT = {
  TIT_CONFIRMATION: 'Confirmation',
  TIT_WARN_LOC: 'Are you sure you want to delete location?',
  TXT_NO: 'No',
  TXT_CANCEL: 'Cancel',
  TXT_YES: 'Yes',
  GENRATE_INVENOTRY_REPORT: 'Please genrate at least one report of IHM Inventory',
  GENRATE_MANUAL_REPORT: 'Please genrate at least on report of IHM Manual part1',
  MSG_CONFIRMATION:
    'By closing the inspection, the IHM Manual generated will be considered finalised and delivered to client via Vantor. You will not be able to modify the inspection anymore. Do you confirm?',
  MSG_CONFIRMATION_SECOND:
    'Please make sure you have assigned the Contact Email address of the person receiving this IHM Manual Part 1 in the step 2 of ship creation.Please note that this email address will temporarily be assigned within Vantor IHM as the IHM maintenance Responsible person on-board. This will be the case until an official IHM maintenance responsible person on-board as well as a Procurement Manager is nominated by the ship owner user within Vantor IHM.',
  MSG_CONFIRMATION_CLIENT:
    'By closing the inspection, the IHM Manual generated will be considered finalised. You won’t be able to modify the inspection anymore. Do you confirm?',
  MSG_CONFIRMATION_CLIENT_SECOND:
    'You or the client contact person (displayed in the ship page step 2), may be temporarily designated as the IHM maintenance Responsible person on-board within Vantor IHM. As such, you can access the Maintain IHM Inventory section and perform the maintenance of the IHM Manual Part 1. If you are not the right person, please designate the right IHM pesponsible person on-board to give him/her the rights to access the maintenance. You can also designate the Procurement Manager of the ship.',
  MSG_CONFIRMATION_SENDBACK_TOCLIENT:
    'You are about to submit back the sampling results to the client and won’t be any more able update again the related additional sample checks just performed. <br/></br>Do you confirm?',
  TXT_CONFIRM: 'Confirm',
  MSG_CONFIRM_REPORT:
    'Please make sure you have completed all the pending actions and generated at least one report of IHM Inventory and IHM Manual part1. Before closing the inspection.',
  MSG_CONFIRM_INSP: 'Please complete all the pending actions in order to close the Inspection!',
  MSG_CLOSE_SUCC: 'Inspection successfully closed',
  RESP_NOT_ASSGND:
    'Please make sure you have assigned the Contact Email address of the person receiving this IHM Manual Part 1 in the step 2 of ship creation. Please note that this email address will temporarily be assigned within Vantor IHM as the IHM maintenance Responsible person on-board. This will be the case until an official IHM maintenance responsible person on-board as well as a Procurement Manager is nominated by the ship owner user within Vantor IHM',
  TIT_WARN_INSP: 'Are you sure you want to delete inspection?',
  MSG_CONFIRM_CLOSE_TITLE: 'Complete pending actions',
  RE_OPEN_INSPECTION: 'Are you sure you want to reopen the inspection?',
  MSG_DEL_IHM_DOC: 'You are about to delete the selected document from the IHM Library. Do you confirm ?',
  MSG_SUB_READY_SRVY:
    'Please contact the responsible person from your company to submit the modification for survey through Navorel Info. <br/></br>The modifications displayed here, in the <b>Ready for ZL survey</b> bucket, will be taken into account in  your next  request for survey in Navorel Info.</br><br/>For further information, please contact your ZL Office.',
  MSG_SUCCESS_READY_SRVY:
    "A survey is in progress for the items that are displayed in the 'Pending  review bucket'.<br/></br>Before submiting a new request for survey through Navorel Info.Please make sure that all modifications are reviewed by IHM Surveyor and the pending review bucket is empty.",
  MSG_DEL: 'Are you sure want to delete?',
  MSG_CONFIRM: 'Do you confirm?',
  MSG_UPLOAD_DTA: 'You are about to upload the DTA document ',
  MSG_UPLOAD_DTA_CONFIRM: ' Do you confirm ?',
  MSG_EXPERT_ASSIGN: 'You are about to request for ZL IHM expert to perform the sample check on selected haz material.',
  MSG_REASSIGN:
    'You are about to re-assign the ship. <br/>Before re-assigning the ship, please make sure you have synchronized all your data. In case synchronization is not completed before reassigning, there is risk to lose your data.<br/><br/> Do you confirm the assignation?',
  MSG_REQ_IHM_EXPERT:
    'This sample check will be collected in the Request IHM Expert for Sampling bucket, please confirm the survey request when all sample checks are collected from this bucket on the maintain IHM Inventory page.',
  MSG_MODIFICATION_TYPE:
    '<b> Minor modification</b> : changes that will update the IHM Manual but will not affect the IHM Inventory.<br/><br/> <b> Major modification</b> : changes that will  affect the IHM Inventory.',
  RCF_CONFIRMATION:
    'You are about to add Refractory Ceramic Fibre Hazardous material into the location. RFC Hazardous materials is applicable under special terms only:<br/></br>-\tfor clients that request its inclusion <br/></br>-\tor for specific flag requirement.<br/></br>Do you confirm?',
  MSG_UNASSIGN_USER: 'You are about to unassign user &&.<br/></br>Do you confirm?',
  MSG_NO_LIB_FILES: 'This action is not available because the IHM Library is empty.',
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
