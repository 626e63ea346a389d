import { Injectable, inject } from '@angular/core';
import { DocumentType } from '../../models/app-constants/document-types';
import { COMMENT_STATUS } from '../../models/app-constants/status';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { DbHelperProvider } from '../documents/db-helper';
import { getCurrentTimeStamp } from '../formats/time-stamp';
import { MyRights } from '../rights/my-rights';
import type { Refused } from '../store/refusals';
import type { Written } from '../store/writes';

/** Stands for a note that is to be deleted. */
export const DELETED_NOTE = '$$$$';

/** A material's comment as a user finds it. */
interface OpenedComment {
  readonly text: string;
  readonly isEditable: boolean;
  /** There is nothing to read, nor was there ever. */
  readonly isNew: boolean;
}

/** The comments of those who are in charge of an inventory, one for each material. */
@Injectable({ providedIn: 'root' })
export class MaterialComments {
  private readonly database = inject(DbHelperProvider);
  private readonly rights = inject(MyRights);

  /** Nothing when the material or its inspection isn't there any more. */
  async open(materialId: string): Promise<OpenedComment | undefined> {
    const { documents } = this.database;
    const material = documents.get(materialId, DocumentType.EXPECTED_HAZARD);
    const inspection = material && documents.get(material.inspection_id, DocumentType.INSPECTION);
    if (!inspection) return undefined;
    const client = documents.get(inspection.client, DocumentType.I_CLIENT);
    const isEditable = client !== undefined && (await this.rights.mayMaintainFor(client));
    return { text: textOf(material), isEditable, isNew: !material.comment };
  }

  /** The text of a deleted comment stays with the material. */
  store(materialId: string, comment: string): Promise<Written | Refused> {
    const isDeleted = comment === DELETED_NOTE;
    return this.database.changeDocument<ExpectedHazardMaterialModel>(materialId, {
      ...(!isDeleted && { comment }),
      comment_status: isDeleted ? COMMENT_STATUS.DELETED : COMMENT_STATUS.ARCHIVED,
      comment_date: getCurrentTimeStamp(),
    });
  }
}

function textOf({ comment, comment_status }: Stored<ExpectedHazardMaterialModel>): string {
  return Number(comment_status) === COMMENT_STATUS.DELETED ? '' : (comment ?? '');
}
