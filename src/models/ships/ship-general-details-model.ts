import { DocumentType } from '../app-constants/document-types';

/** A ship's particulars. */
export class ShipGeneralDetailsModel {
  _id = '';
  _rev = '';
  uid = '';
  ship_id = '';
  type = DocumentType.I_GENERAL_DETAILS;
  applicable_regulation = '';
  /** `AppConstants.NON_ZL_SHIP` for a ship that isn't classed here. */
  ship_reg_no = '';
  ship_imo_no = '';
  ship_name = '';
  flag = '';
  distinctive_n_letter = '';
  port_of_registry = '';
  ship_type = '';
  gross_tonnage = '';
  ship_builder_name = '';
  ship_owner_name = '';
  /** DD/MM/YYYY. */
  date_of_delivery = '';
  /** Stays empty, like its code: `connectingDistrict` holds the value. */
  connecting_district = '';
  connecting_district_code = '';
  deck_array: string[] = [];
  /** Id of an image document. */
  ship_photo = '';
  /** Id of a PDF document. */
  ship_general_arrangement_pdf = '';
  /** Ids of image documents; the first one counts. */
  ship_general_arrangements: string[] = [];
  useGA_PDF_preferred_for_reports = false;
  cdt = '';

  declare old_inspection?: boolean;
  declare connectingDistrict?: string;
  declare connectingDistrictCode?: string;
}
