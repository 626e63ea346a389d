import type { PageName } from '../../models/page-parameters';

const INSPECTION_QUESTION = 'You are about to lose the non-saved data. Do you confirm ?';

/** What the user is asked before leaving a page that holds unsaved entries. */
export const LEAVING_QUESTIONS: Partial<Record<PageName, string>> = {
  LocationCreationPage: 'You are about to lose data created for the location. Do you confirm?',
  ShipCreationPage: 'You are about to lose data created for the ship. Do you confirm?',
  InspectionPage: INSPECTION_QUESTION,
  EditInspectionPage: INSPECTION_QUESTION,
};
