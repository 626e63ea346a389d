import { Reports } from '../../models/app-constants/reports';
import { PDF_FOLDER, REPORT_FOLDER } from '../files/transfers';
import { fetchFileUrlFromS3Url } from '../formats/file-address';
import type { RemoteFile } from '../pictures/remote-files';
import type { ListedReport } from './report-service';

/** The report's PDF file, named as the list shows it, so far as that can name a file. */
export function reportFile({ docData, record }: ListedReport): RemoteFile {
  const title = `${record.display_name.replace(/[/\\]/g, '_')}.pdf`;
  const address = record.remote_url && fetchFileUrlFromS3Url(record.remote_url);
  const file = { address, folder: REPORT_FOLDER, name: title, savedAs: title, subject: title };
  if (docData.type !== Reports.DTA_REPORT_TYPE) return file;
  // A phone keeps an uploaded report under the name that the upload gave it, and fetches it anew once the server has it.
  const name = record.filename.endsWith('.pdf') ? record.filename : title;
  return { ...file, folder: PDF_FOLDER, name, isRenewed: address !== '' };
}
