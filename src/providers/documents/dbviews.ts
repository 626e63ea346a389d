import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { ReportRevisionModel } from '../../models/reports/report-revision-model';
import type { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { byCreation } from '../store/selector';
import { DbHelperProvider } from './db-helper';

/** The names by which other parts of the system ask for lists of documents. Anything else is `documents.find`. */
@Injectable({ providedIn: 'root' })
export class DbviewsProvider {
  private readonly database = inject(DbHelperProvider);

  async getIHMLibraryData(_type: string, ship_id: string): Promise<{ docs: Stored<IhmLibraryModel>[] }> {
    return { docs: this.database.documents.find({ type: DocumentType.IHM_LIBRARY, ship_id }) };
  }

  /** The newest revision counter of a kind of report. */
  async getReportVersionNumber(
    reportType: string,
    inspection_id: string,
  ): Promise<{ docs: Stored<ReportRevisionModel>[] }> {
    const counters = this.database.documents.find({ type: `version_${reportType}`, inspection_id });
    return { docs: byCreation(counters, 'desc').slice(0, 1) as unknown as Stored<ReportRevisionModel>[] };
  }
}
