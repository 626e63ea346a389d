/** A report of any kind in an inspection's list; `type` is its kind. */
export class ReportVSCPModel {
  constructor(
    public uid: string,
    public type: string,
    public userId: string,
    public deviceId: string,
    public inspection_id: string,
    /** Id of the report's PDF document. */
    public attachment_id: string,
    public cdt: string,
  ) {}
}
