import { Injectable, inject } from '@angular/core';
import type { Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import { DbHelperProvider } from '../documents/db-helper';

/** What the screens of laboratory results read and store. */
@Injectable({ providedIn: 'root' })
export class LabResultFillinProvider {
  private readonly documents = inject(DbHelperProvider);

  getRecordData<T extends KnownType>(id: string, type: T): Promise<Stored<DocumentsByType[T]> | 'fail'> {
    return this.documents.getRecordById(id, type);
  }
}
