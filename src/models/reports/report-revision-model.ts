/** The revision that a kind of report has reached in an inspection: the newest of these records counts. */
export class ReportRevisionModel {
  type: string;
  inspection_id: string;
  cdt: string;
  last_revision_Number: number;
  last_minior_Number: number;
  /** Empty where nobody has counted them. */
  last_validated_items: number | '';
  last_inspection_number: number;

  /** `type` is "version_" and the report's kind. */
  constructor(
    type: string,
    inspection_id: string,
    revision: number,
    minorRevision: number,
    validatedItems: number | '',
    inspectionNumber: number,
    cdt: string,
  ) {
    this.type = type;
    this.inspection_id = inspection_id;
    this.cdt = cdt;
    this.last_revision_Number = revision;
    this.last_minior_Number = minorRevision;
    this.last_validated_items = validatedItems;
    this.last_inspection_number = inspectionNumber;
  }
}
