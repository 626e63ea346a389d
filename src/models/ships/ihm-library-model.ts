import { DocumentType } from '../app-constants/document-types';

/** A document in a ship's library: a PDF file with or without a screenshot of it, or an image. */
export class IhmLibraryModel {
  _id = '';
  _rev = '';
  uid = '';
  type = DocumentType.IHM_LIBRARY;
  ship_id = '';
  cdt = '';
  /** Ids of file documents. */
  ihmlib_image = '';
  ihmlib_pdf = '';
  ihmlib_pdf_screenshot = '';
  /** The type of document. */
  name = '';
  reference = '';
  product_component_name = '';
  /** Entries are flagged, never removed. */
  is_deleted = false;
}
