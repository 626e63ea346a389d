import type { LocationCheckProcedures } from '../app-constants/check-results';

/**
 * A row of a VSCP template: one expected material of one location, or, when `Location_Zone` names a section of
 * the inventory, the heading of the rows that follow.
 */
export interface VscpTemplateRow {
  Location_Zone: string;
  Compartment_or_Equipment: string;
  Additional_Details: string;
  Components: string;
  Expected_Hazardous_Materials: string;
  Document_Analysis_Result: string;
  Check_Procedure: LocationCheckProcedures | '';
}
