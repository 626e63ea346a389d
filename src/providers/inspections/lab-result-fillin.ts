import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { RiskAnswers } from '../../models/checks/risk-assessment-model';
import type { Stored } from '../../models/document';
import type { ImageModel } from '../../models/pictures/image-model';
import { type LabResultEntries, entriesOf, resultOf } from '../checks/lab-result-entries';
import { NO_ANSWERS, answersOf } from '../checks/risk-assessment';
import { riskInForce } from '../checks/result-in-force';
import { DbHelperProvider } from '../documents/db-helper';
import { getCurrentTimeStamp } from '../formats/time-stamp';
import { StoredFiles } from '../pictures/stored-files';
import { type InspectionRights, type Visit } from '../rights/inspection-rights';
import { Refusal } from '../server/refusal';
import type { Refused } from '../store/refusals';
import type { Written } from '../store/writes';
import { isAsbestos } from '../value-lists/material-lists';
import { MaterialChecks } from '../checks/material-checks';
import { Modifications } from '../checks/modifications';
import { MyRights } from '../rights/my-rights';
import { isPending } from './lab-result-summary';
import { LabResultsProvider } from './lab-results';
import type { ListedLabResult } from './listed-location';

/** Tell whether a laboratory's result is the same. */
const RESULT_FIELDS = ['status', 'check_result', 'cdt'] as const;

type StoredResult = Stored<LabResultModel>;

/** A lab result as it was opened, with what can be entered. */
export interface OpenedLabResult {
  readonly labResult: StoredResult;
  readonly entries: LabResultEntries;
  /** Of asbestos only: whether its risk can be scored, only be read, or doesn't show. */
  readonly risk?: { readonly state: 'open' | 'locked' | 'hidden'; readonly answers: RiskAnswers };
  readonly may: InspectionRights;
}

/** What the screens of laboratory results read and store. */
@Injectable({ providedIn: 'root' })
export class LabResultFillinProvider {
  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(StoredFiles);
  private readonly checks = inject(MaterialChecks);
  private readonly modifications = inject(Modifications);
  private readonly rights = inject(MyRights);
  private readonly labResults = inject(LabResultsProvider);

  /** A picture with the address at which it can be seen. */
  async getPhotosData(id: string): Promise<(Stored<ImageModel> & { shipImage: string }) | 'fail'> {
    const image = await this.database.getRecordById(id, DocumentType.IMAGE);
    return image === 'fail' ? image : { ...image, shipImage: await this.files.thumbnailOf(image) };
  }

  /** The addresses of the sample's pictures, as far as they are on this device. */
  async photosOf({ sample_check_id }: LabResultModel): Promise<readonly string[]> {
    const sample = this.database.documents.get(sample_check_id, DocumentType.SAMPLE_CHECK);
    return this.addressesOf(sample?.photos ?? []);
  }

  /** Of those among the pictures that are on this device. */
  async addressesOf(ids: readonly string[]): Promise<readonly string[]> {
    const photos = await Promise.all(ids.map((id) => this.getPhotosData(id)));
    return photos.flatMap((photo) => (photo === 'fail' ? [] : photo.shipImage.replaceAll(' ', '_')));
  }

  open(
    listed: ListedLabResult,
    visit: Pick<Visit, 'mode' | 'isEditable'>,
    inspectionId: string,
  ): OpenedLabResult | Refusal {
    const { NO_NETWRK_FOUND_TITLE, SOME_THING_WRONG } = AppConstants.ErrorMessage;
    const labResult = this.database.documents.get(listed.lab_result._id, DocumentType.LAB_RESULT);
    const reason = labResult ? this.labResults.refusalToOpen(listed) : SOME_THING_WRONG;
    if (reason || !labResult) return new Refusal(reason ?? SOME_THING_WRONG, NO_NETWRK_FOUND_TITLE);
    const may = this.rights.in(inspectionId, visit);
    const entries = entriesOf(labResult);
    if (!isAsbestos(listed.hazard_name)) return { labResult, entries, may };
    if (may.takeOverRisk) return { labResult, may, ...this.takeOverRisk(listed.hazard_id, entries) };
    const answers = answersOf(labResult.risk_assessment, entries.fibreTypes, false);
    return { labResult, entries, may, risk: { state: 'open', answers } };
  }

  /** The result that somebody else has stored since this one was opened. */
  newerResultOf(opened: StoredResult): StoredResult | undefined {
    const current = this.database.documents.get(opened._id, DocumentType.LAB_RESULT);
    const isSame = RESULT_FIELDS.every((field) => current?.[field] === opened[field]);
    return current && !isSame && !isPending(current) ? current : undefined;
  }

  /** Stores what was entered, with all that follows from it for the material and its modification. */
  async store(
    { labResult: opened, risk }: OpenedLabResult,
    entries: LabResultEntries,
    answers: RiskAnswers,
    { hazard_id }: ListedLabResult,
    inspectionId: string,
  ): Promise<readonly Written[] | Refused> {
    const { documents } = this.database;
    if (!documents.get(hazard_id) || !documents.get(opened.sample_check_id)) return 'deleted';
    const cdt = getCurrentTimeStamp();
    const edited = { ...opened, ...resultOf(entries, risk && answers, cdt), cdt };
    return this.modifications.updateHazmatMainAndHistoryStatus([{ opened, edited }], inspectionId);
  }

  private takeOverRisk(materialId: string, entries: LabResultEntries): Pick<OpenedLabResult, 'entries' | 'risk'> {
    const [check] = this.checks.getLastVisualOrSampleValidatedVersion({ _id: materialId });
    const inForce = riskInForce(check, check && this.checks.labResultOf(check));
    if (!inForce) return { entries, risk: { state: 'hidden', answers: NO_ANSWERS } };
    const { assessment, fibreTypes } = inForce;
    const answers = answersOf(assessment, fibreTypes, false);
    return { entries: { ...entries, fibreTypes }, risk: { state: 'locked', answers } };
  }
}
