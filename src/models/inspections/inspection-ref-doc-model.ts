import { DocumentType } from '../app-constants/document-types';

/** A kind of ship document that an inspection used for reference, and the documents of that kind. */
export class Inspection_Org_DocModel {
  _id = '';
  uid = '';
  _rev = '';
  inspection_id = '';
  type = DocumentType.I_ORG_DOCS_REF;
  name = '';
  details_array: string[] = [];
  cdt = '';
}

/** The same for a kind that the user has named. */
export class Inspection_Other_DocModel {
  _id = '';
  uid = '';
  _rev = '';
  inspection_id = '';
  type = DocumentType.I_OTHER_DOCS_REF;
  name = '';
  details_array: string[] = [];
  cdt = '';
}
