/** The PDF file of a report. */
export class PDFDocumentModel {
  constructor(
    public uid: string,
    public type: string,
    public serial_no: string,
    public status: string,
    /** Only for a report that the user uploaded. */
    public localpath: string,
    public filename: string,
    public display_name: string,
    public remote_url: string,
    public cdt: string,
  ) {}
}
