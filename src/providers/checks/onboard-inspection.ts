import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import type { PageParameters } from '../../models/page-parameters';
import { DbHelperProvider } from '../documents/db-helper';
import type { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import type { SampleEntries, VisualEntries } from './check-entries';
import type { CheckRow, CheckedLocation } from './check-row';
import { CheckRowsProvider } from './check-rows';
import { CheckSavingProvider } from './check-saving';
import { shownNumber } from './sample-number';

/** What the check screen asks for: opens a location, and stores its checks. */
@Injectable({ providedIn: 'root' })
export class OnboardInspectionProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly rows = inject(CheckRowsProvider);
  private readonly saving = inject(CheckSavingProvider);

  openLocation(parameters: PageParameters['OnboardCheckingPage']): CheckedLocation | 'fail' {
    return this.rows.open(parameters);
  }

  /** Completes with the row as it is now, or with the reason why nothing was stored. */
  saveVisualCheckRelatedDocs(row: CheckRow, entries: VisualEntries): Promise<CheckRow | Refusal | Refused> {
    return this.saving.saveVisual(row, entries);
  }

  saveSampleCheckRelatedDocs(row: CheckRow, entries: SampleEntries): Promise<CheckRow | Refusal | Refused> {
    return this.saving.saveSample(row, entries);
  }

  /** What a form shows as its sample number by now, where the material's other form shows `other`. */
  sampleNumberFor({ inspection, material }: CheckRow, shown: string, other: string): string {
    return shownNumber(shown, other, () => this.rows.numberingOf(inspection.id)(material.material_name));
  }

  /** Whether a sample on this device has the label already. */
  checkQrCodeUsedOrNot(qrcode: string): boolean {
    return this.database.documents.find({ type: DocumentType.SAMPLE_CHECK, qrcode }).length > 0;
  }
}
