import { Injectable, inject } from '@angular/core';
import type { Stored } from '../../models/document';
import { DbHelperProvider } from '../documents/db-helper';

/** What the screens of laboratory results read and store. */
@Injectable({ providedIn: 'root' })
export class LabResultFillinProvider {
  private readonly documents = inject(DbHelperProvider);

  getRecordData<T extends object>(id: string): Promise<Stored<T> | 'fail'> {
    return this.documents.getRecordById<T>(id);
  }
}
