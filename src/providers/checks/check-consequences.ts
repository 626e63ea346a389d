import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { CheckModel } from '../../models/checks/check-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { DbHelperProvider } from '../documents/db-helper';
import { isUnfinished } from '../documents/inspection-state';
import { timeStampAfter } from '../formats/time-stamp';
import { mayCheckMaterial } from '../rights/inspection-rights';
import { isShipOwner } from '../rights/rights';
import { onlyIdFor } from '../store/new-document';
import { byCreation } from '../store/selector';
import type { Write } from '../store/writes';
import { awaitedLabResult, inspectionAfter, labResultAfter, locationStatusAfter, materialAfter } from './check-effects';
import { continuedRecord, newRecord } from './check-history';
import type { CheckRow } from './check-row';
import { MaterialChecks } from './material-checks';

type Material = Stored<ExpectedHazardMaterialModel>;

/** What becomes of the client's record of a modification. */
interface Recorded {
  readonly record?: HistoryClientModel;
  readonly writes: readonly Write[];
}

/** Works out what a check changes besides itself. */
@Injectable({ providedIn: 'root' })
export class CheckConsequences {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);

  /**
   * The writes that belong with the check's own. They refuse it when the material or the inspection isn't open for it any
   * more. `isNewNumber` tells that its sample number was drawn for it.
   */
  of(check: CheckModel, { inspection, material: opened }: CheckRow, isNewNumber: boolean): readonly Write[] {
    const { _id } = opened;
    const material = this.database.documents.get(_id, DocumentType.EXPECTED_HAZARD) ?? opened;
    const isOwner = isShipOwner(AppConstants.LOGGED_IN_USER_ROLE);
    const { record, writes } = inspection.isOngoing
      ? { writes: [] }
      : this.recordModification(check, material, isOwner);
    const fields = {
      ...materialAfter(check, record, isOwner),
      ...(inspection.isOngoing && { last_check: check._id }),
      inspection_id: inspection.id,
    };
    const newNumber = isNewNumber ? check.display_uid : undefined;
    return [
      ...writes,
      ...(check.type === DocumentType.SAMPLE_CHECK ? [this.labResultWrite(check, { ...material, ...fields })] : []),
      {
        change: _id,
        type: DocumentType.EXPECTED_HAZARD,
        fields: ({ last_modification_status }) =>
          mayCheckMaterial(last_modification_status, AppConstants.LOGGED_IN_USER_ROLE) ? fields : 'fail',
      },
      ...this.updateLocationStatusIfRequired(check, material, isOwner),
      {
        change: inspection.id,
        type: DocumentType.INSPECTION,
        fields: (current) =>
          isUnfinished(current) === inspection.isOngoing
            ? inspectionAfter(current, newNumber, inspection.beginsMaintenance)
            : 'fail',
      },
    ];
  }

  /** Clients begin modifications; whoever checks the material until they end goes on with their record. */
  private recordModification(check: CheckModel, material: Material, isOwner: boolean): Recorded {
    const { records } = this.checks.historyOf(material._id);
    const [newest] = byCreation(records, 'desc');
    const before = {
      status: material.last_modification_status,
      record: newest,
      finding: this.checks.findingInForce(material),
    };
    const continued = newest && continuedRecord(check, before);
    if (continued) {
      const change: Write = { change: newest._id, type: DocumentType.HISTORY_CLIENT, fields: continued };
      return { record: { ...newest, ...continued }, writes: [change] };
    }
    const begun = isOwner && newRecord(check, before);
    if (!begun) return { writes: [] };
    const { _id: hazard_id, inspection_id, location_id, material_name: hazard_name } = material;
    const of = { hazard_id, hazard_name, inspection_id, location_id, cdt: timeStampAfter(records) };
    const record = Object.assign(new HistoryClientModel(), of, begun);
    return { record, writes: [{ create: record, parent: inspection_id }] };
  }

  private labResultWrite(sample: SampleCheckModel, { last_modification_status, inspection_id }: Material): Write {
    const labResult = this.checks.labResultOf(sample);
    if (labResult) {
      return {
        change: labResult._id,
        type: DocumentType.LAB_RESULT,
        fields: (current) => labResultAfter(sample, current, last_modification_status),
      };
    }
    const _id = onlyIdFor(DocumentType.LAB_RESULT, sample._id);
    return { create: Object.assign(awaitedLabResult(sample), { _id }), parent: inspection_id };
  }

  /** A location is done when each of its materials is. */
  private updateLocationStatusIfRequired(check: CheckModel, { _id, location_id }: Material, isOwner: boolean): Write[] {
    const { documents } = this.database;
    const materials = documents.find({ type: DocumentType.EXPECTED_HAZARD, location_id });
    const others = materials.filter((material) => material._id !== _id);
    const status = locationStatusAfter(check, others, isOwner);
    if (status === undefined || !documents.get(location_id, DocumentType.LOCATION)) return [];
    return [{ change: location_id, type: DocumentType.LOCATION, fields: { status } }];
  }
}
