import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import { Status } from '../../models/app-constants/status';
import type { CheckModel } from '../../models/checks/check-model';
import { SampleCheckModel } from '../../models/checks/sample-check-model';
import { VisualCheckModel } from '../../models/checks/visual-check-model';
import type { Stored } from '../../models/document';
import { InspectionLaboratoryModel } from '../../models/inspections/inspection-laboratory-model';
import { STATUS_MEANINGS } from '../../models/maintenance/status-meanings';
import { DbHelperProvider } from '../documents/db-helper';
import { isUnfinished } from '../documents/inspection-state';
import { md5 } from '../formats/md5';
import { timeStampAfter } from '../formats/time-stamp';
import { ChosenFiles } from '../pictures/chosen-files';
import { leavesSamples, mayCheckMaterial } from '../rights/inspection-rights';
import { Refusal } from '../server/refusal';
import { mergeRecords } from '../store/merge-records';
import { newDocumentId, onlyIdFor } from '../store/new-document';
import { Refused, isRefused } from '../store/refusals';
import type { Write } from '../store/writes';
import { isAsbestos } from '../value-lists/material-lists';
import { CheckConsequences } from './check-consequences';
import {
  type SampleEntries,
  type VisualEntries,
  sampleEntriesOf,
  sampleFieldsOf,
  visualEntriesOf,
  visualFieldsOf,
} from './check-entries';
import type { CheckRow } from './check-row';
import { CheckRowsProvider } from './check-rows';
import { type Check, recordsOf } from './check-versions';
import { MaterialChecks } from './material-checks';
import { isUnderway } from './modification-progress';
import { isUnnumbered } from './sample-number';

type Saved = Promise<CheckRow | Refusal | Refused>;

/** What a save settles of the entries: the ids of the photos' documents, and the final sample number. */
interface Settled {
  readonly photo1: string;
  readonly photo2: string;
  readonly sampleNumber: string;
}

/** A check as it is to be, and the writes that make it so. */
interface EditedCheck {
  readonly check: CheckModel;
  readonly writes: readonly Write[];
}

const NOT_SAVED = 'Nothing was saved';
const INSPECTION_CHANGED = new Refusal('Somebody has closed or reopened this inspection meanwhile.', NOT_SAVED);
const IN_REVIEW = new Refusal('This material has been taken into review meanwhile.', NOT_SAVED);
const WITH_EXPERT = new Refusal('An IHM expert has been asked to check this material meanwhile.', NOT_SAVED);

/** Stores a check, and all that follows from it, by one write. */
@Injectable({ providedIn: 'root' })
export class CheckSavingProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly consequences = inject(CheckConsequences);
  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(ChosenFiles);
  private readonly rows = inject(CheckRowsProvider);

  saveVisual(row: CheckRow, entries: VisualEntries): Saved {
    const { _id, doc_ref, material_name } = row.material;
    const opened = visualEntriesOf(row.visualCheck, doc_ref);
    const fieldsOf = (entries: VisualEntries) => visualFieldsOf(entries, isAsbestos(material_name));
    return this.save(row, entries, (settled) => {
      const edited = {
        ...fieldsOf({ ...entries, ...settled }),
        ...this.photoFields(row, settled),
        status: Status.COMPLETED,
      };
      const { check, writes } = this.edit(row, new VisualCheckModel(), row.visualCheck, fieldsOf(opened), edited);
      const documents: Write = { change: _id, fields: { doc_ref: entries.documents } };
      return { check, writes: entries.documents === opened.documents ? writes : [...writes, documents] };
    });
  }

  saveSample(row: CheckRow, entries: SampleEntries): Saved {
    const isLeftToExpert = entries.isExpertAsked && leavesSamples(AppConstants.LOGGED_IN_USER_ROLE);
    const given = isLeftToExpert ? { ...entries, photo1: '', photo2: '' } : entries;
    return this.save(row, given, (settled) => {
      const laboratory = this.laboratoryOf(entries.laboratory, row.inspection.id);
      const opened = sampleFieldsOf(sampleEntriesOf(row.sampleCheck), row.sampleCheck?.laboratory ?? '');
      const edited = {
        ...sampleFieldsOf({ ...entries, ...settled }, laboratory.id),
        ...this.photoFields(row, settled),
      };
      const { check, writes } = this.edit(row, new SampleCheckModel(), row.sampleCheck, opened, edited);
      return { check, writes: [...laboratory.writes, ...writes] };
    });
  }

  /** Has another surveyor's check of the material count in place of the row's own. */
  async letCount(row: CheckRow, check: Check): Saved {
    const cdt = timeStampAfter(this.checks.historyOf(row.material._id).checks);
    const consequences = this.consequences.of(check, row, false);
    const written = await this.database.writeTogether([{ change: check._id, fields: { cdt } }, ...consequences]);
    return isRefused(written) ? this.reasonOf(written, row) : this.rows.reopen(row, check._id);
  }

  private async save(
    row: CheckRow,
    { photo1, photo2, sampleNumber }: SampleEntries | VisualEntries,
    edit: (settled: Settled) => EditedCheck,
  ): Saved {
    const { id } = row.inspection;
    const photos = await this.files.file({ photo1, photo2 }, { type: 'inspection', parent: id });
    if (photos instanceof Refusal) return photos;

    const isNewNumber = isUnnumbered(sampleNumber);
    const number = isNewNumber ? this.rows.numberingOf(id)(row.material.material_name) : sampleNumber;
    const { check, writes } = edit({ ...photos.fields, sampleNumber: number });
    const consequences = this.consequences.of(check, row, isNewNumber);
    const written = await this.database.writeTogether([...photos.added, ...writes, ...consequences]);
    return isRefused(written) ? this.reasonOf(written, row) : this.rows.reopen(row, check._id);
  }

  /** A check that would show nowhere, or that isn't the user's to make any more, is refused for that. */
  private async reasonOf(refused: Refused, { inspection, material }: CheckRow): Promise<Refusal | Refused> {
    await this.database.bringCopyUpToDate();
    const { documents } = this.database;
    const inspectionNow = documents.get(inspection.id, DocumentType.INSPECTION);
    const materialNow = documents.get(material._id, DocumentType.EXPECTED_HAZARD);
    if (!inspectionNow || !materialNow) return 'deleted';
    if (isUnfinished(inspectionNow) !== inspection.isOngoing) return INSPECTION_CHANGED;
    const { last_modification_status: status } = materialNow;
    if (mayCheckMaterial(status, AppConstants.LOGGED_IN_USER_ROLE)) return refused;
    return STATUS_MEANINGS[Number(status)]?.with === 'surveyor' ? IN_REVIEW : WITH_EXPERT;
  }

  /**
   * Goes on with the check that the row has opened. Once the inspection is closed, the survey's own and those of ended
   * modifications stay as they are, and a new version goes on from them.
   */
  private edit<C extends CheckModel>(
    { inspection, material }: CheckRow,
    fresh: C,
    stored: Stored<C> | undefined,
    opened: Partial<C>,
    edited: Partial<C> & Pick<C, 'photos'>,
  ): EditedCheck {
    if (stored && (inspection.isOngoing || this.isOfOpenModification(stored))) {
      const replaced = this.replacedPhotos(stored, edited.photos, inspection.id);
      const base = { ...stored, ...opened };
      const next = { ...edited, cdt: this.timeToCount(stored) };
      // Without times, what is being saved counts as the later change, which it is.
      const current = { ...(this.database.documents.get(stored._id) ?? stored), changed_at: {} };
      return {
        check: mergeRecords(base, { ...base, ...next }, current) as unknown as C,
        writes: [{ opened: base, edited: next }, ...replaced.map((remove) => ({ remove }))],
      };
    }
    const version = stored && versionOf(stored);
    const own = {
      _id: newDocumentId(),
      hazard_id: material._id,
      is_from_modified: !inspection.isOngoing,
      cdt: timeStampAfter(this.checks.historyOf(material._id).checks),
    };
    const check = Object.assign(fresh, version, edited, own);
    return { check, writes: [{ create: check, parent: inspection.id }] };
  }

  /** The newest check counts: one that is saved again takes the place of those made since. */
  private timeToCount({ _id, cdt, hazard_id }: Stored<CheckModel>): string {
    const [newest] = this.checks.getLastVisualCheckOrSampleCheckVersion({ _id: hazard_id });
    return !newest || newest._id === _id ? cdt : timeStampAfter([newest]);
  }

  /** Only the client's own modifications have a record. */
  private isOfOpenModification(check: Stored<CheckModel>): boolean {
    const [record] = recordsOf(check, this.checks.historyOf(check.hazard_id).records);
    return check.is_from_modified && (!record || isUnderway(record.modification_status));
  }

  private photoFields({ inspection }: CheckRow, { photo1, photo2 }: Settled) {
    const isOfLibrary = photo2 !== '' && !this.isOwnPhoto(photo2, inspection.id);
    return { photos: photo1 || photo2 ? [photo1, photo2] : [], library_photo: isOfLibrary ? photo2 : '' };
  }

  /** Those in whose places others stand now, unless they are the library's or another check shows them too. */
  private replacedPhotos({ _id, photos }: CheckModel, next: readonly string[], inspectionId: string): string[] {
    const replaced = (photos ?? []).filter((photo, place) => photo && next[place] && !next.includes(photo));
    if (!replaced.length) return [];
    const others = this.rows.checksOf(inspectionId).filter((check) => check._id !== _id);
    const isShown = (photo: string) => others.some(({ photos }) => photos?.includes(photo));
    return replaced.filter((photo) => this.isOwnPhoto(photo, inspectionId) && !isShown(photo));
  }

  /** Pictures of the library belong to the ship. One that is yet to be stored belongs to the inspection. */
  private isOwnPhoto(id: string, inspectionId: string): boolean {
    const photo = this.database.documents.get(id, DocumentType.IMAGE);
    return !photo || photo.parent_doc_id === inspectionId;
  }

  /** One that the inspection doesn't have yet becomes one of its own. */
  private laboratoryOf(text: string, inspectionId: string): { readonly id: string; readonly writes: readonly Write[] } {
    if (!text) return { id: '', writes: [] };
    const known = this.rows.getLaboratories(inspectionId).find(({ laboratory }) => laboratory === text);
    if (known) return { id: known._id, writes: [] };
    // Surveyors who name the same one apart mean the same document, unless it has been renamed since.
    const own = onlyIdFor(DocumentType.I_LABORATORY, `${inspectionId}_${md5(text)}`);
    const id = this.database.documents.get(own) ? newDocumentId() : own;
    const laboratory = Object.assign(new InspectionLaboratoryModel(), {
      _id: id,
      laboratory: text,
      inspection_id: inspectionId,
      is_created_from_inventory: true,
    });
    const listed: Write = {
      change: inspectionId,
      type: DocumentType.INSPECTION,
      fields: ({ laboratories }) => ({ laboratories: [...new Set([...(laboratories ?? []), id])] }),
    };
    return { id, writes: [{ create: laboratory, parent: inspectionId }, listed] };
  }
}

/** What a new version takes over from the one before. */
function versionOf(check: Stored<CheckModel>): Partial<CheckModel> {
  const { _rev, uid, cdt, mdt, changed_at, user_id, device_id, ...version } = check;
  return version;
}
