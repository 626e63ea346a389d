import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { Reports } from '../../models/app-constants/reports';
import { NativeApiProvider } from '../files/native-api';
import { REPORT_FOLDER } from '../files/transfers';
import { fetchFileUrlFromS3Url } from '../formats/file-address';
import { AppManagerProvider } from '../screen/app-manager';
import { Sync1Provider } from '../synchronisation/sync1';
import type { ListedReport } from './report-service';

const { IMAGE_MAIN_DIRECTORY, PDF_DEFAULT_FOLDER } = AppConstants;
const UPLOAD_FOLDER = `${IMAGE_MAIN_DIRECTORY}/${PDF_DEFAULT_FOLDER}/`;

/** So long stands the message that a file has come before the file covers it. */
const MESSAGE_DURATION = 3000;

/** The PDF files of reports: on the server, and on a phone those that it has fetched or uploaded. */
@Injectable({ providedIn: 'root' })
export class ReportFiles {
  private readonly appManager = inject(AppManagerProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly sync = inject(Sync1Provider);

  /** False while the phone that has it is still to upload it. */
  async isWithinReach(report: ListedReport): Promise<boolean> {
    return Boolean(report.record.remote_url) || this.isOnDevice(report);
  }

  async open(report: ListedReport): Promise<void> {
    const { folder, name } = placeOf(report);
    if (await this.isOnDevice(report)) await this.device.openDocuments(folder + name);
    else if (!this.device.isPlatformBrowser() && this.sync.syncIsInProcess) {
      this.appManager.presentToast(AppConstants.ErrorMessage.SYNC_IN_PROCESS_MESSAGE);
    } else await this.device.openURL(addressOf(report));
  }

  /** Saves it as a browser does; on a phone it opens once it is there. */
  async download(report: ListedReport): Promise<void> {
    if (this.device.isPlatformBrowser()) {
      await this.device.saveToFileSystem(addressOf(report), nameOf(report));
    } else if (!isRenewed(report) && (await this.isOnDevice(report))) {
      await this.open(report);
    } else if (await this.fetch(report)) {
      this.appManager.showToast(AppConstants.SuccessMessage.REPORT_DOWLOAD, 'top');
      setTimeout(() => void this.open(report), MESSAGE_DURATION);
    }
  }

  /** From a phone, as the attachment of a message. */
  async email(report: ListedReport): Promise<void> {
    if (!(await this.isOnDevice(report)) && !(await this.fetch(report))) return;
    const { folder, name } = placeOf(report);
    await this.device.composeEmail(`${this.device.main_directory_root}${folder}${name}`, name);
  }

  private async isOnDevice(report: ListedReport): Promise<boolean> {
    const { folder, name } = placeOf(report);
    return !this.device.isPlatformBrowser() && this.device.checkFile(name, folder);
  }

  /** The user is told about a failure. */
  private async fetch(report: ListedReport): Promise<boolean> {
    const { folder, name } = placeOf(report);
    const file = await this.appManager.during(() => this.device.downloadFile(name, addressOf(report), folder));
    return file !== 'fail';
  }
}

function addressOf({ record }: ListedReport): string {
  return fetchFileUrlFromS3Url(record.remote_url);
}

/** An uploaded report is fetched anew each time, once the server has it. */
function isRenewed({ docData, record }: ListedReport): boolean {
  return docData.type === Reports.DTA_REPORT_TYPE && Boolean(record.remote_url);
}

/** As the list shows it, so far as it can name a file. */
function nameOf({ record }: ListedReport): string {
  return `${record.display_name.replace(/[/\\]/g, '_')}.pdf`;
}

/** Where a phone keeps it: an uploaded report under the name that the upload gave it. */
function placeOf(report: ListedReport) {
  const { docData, record } = report;
  if (docData.type !== Reports.DTA_REPORT_TYPE) return { folder: REPORT_FOLDER, name: nameOf(report) };
  return { folder: UPLOAD_FOLDER, name: record.filename.endsWith('.pdf') ? record.filename : nameOf(report) };
}
