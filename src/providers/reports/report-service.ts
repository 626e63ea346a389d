import { DocumentType } from '../../models/app-constants/document-types';
import { Injectable, inject } from '@angular/core';
import type { Stored } from '../../models/document';
import type { PdfModel } from '../../models/pictures/pdf-model';
import { DbHelperProvider } from '../documents/db-helper';

/** Reports, and the documents that go with them. */
@Injectable({ providedIn: 'root' })
export class ReportServiceProvider {
  private readonly documents = inject(DbHelperProvider);

  /** The inspection's supporting documents in their order, "fail" in place of each that is missing. */
  getSupportingDocumensArray(
    inspection: { readonly supporting_documents?: readonly string[] } | 'fail',
  ): Promise<(Stored<PdfModel> | 'fail')[]> {
    const ids = inspection === 'fail' ? [] : (inspection.supporting_documents ?? []);
    return Promise.all(ids.map((id) => this.documents.getRecordById(id, DocumentType.PDF)));
  }
}
