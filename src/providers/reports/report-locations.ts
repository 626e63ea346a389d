import { DocumentType } from '../../models/app-constants/document-types';
import { report_case } from '../../models/app-constants/reports';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { VisualCheckModel } from '../../models/checks/visual-check-model';
import type { Stored } from '../../models/document';
import type { DocumentsByType, KnownType } from '../../models/documents-by-type';
import type { ImageModel } from '../../models/pictures/image-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import { recordedCheck } from '../checks/check-versions';
import { inOrderOf } from '../formats/lists';
import type { DocumentCopy } from '../store/document-copy';
import { ACCEPTED, ACCEPTED_IN_PREVIEW, additionalSamplingChecks, reportChecks } from './report-checks';
import type {
  Found,
  ReportHistoryRecord,
  ReportLocationRecord,
  ReportMaterialRecord,
  ReportSample,
  ReportVisual,
} from './report-data';
import { isAdditional, isLivePreview } from './report-kinds';

const { SAMPLE_CHECK, VISUAL_CHECK } = DocumentType;

type CheckType = typeof SAMPLE_CHECK | typeof VISUAL_CHECK;

/** Finds in the in-memory copy what a kind of report tells of an inspection's locations, in the order of their ids. */
export class ReportLocations {
  private readonly isLive: boolean;
  private readonly isAdditional: boolean;
  private readonly hasHistory: boolean;

  constructor(
    private readonly documents: DocumentCopy,
    kind: report_case,
  ) {
    this.isLive = isLivePreview(kind);
    this.isAdditional = isAdditional(kind);
    this.hasHistory = !this.isAdditional && kind !== report_case.vscp && kind !== report_case.sample;
  }

  /**
   * Those at which materials are expected: people who have worked apart may have deleted all that a location still names.
   * Nothing for an inspection that has no check plan yet.
   */
  of(inspection_id: string): readonly ReportLocationRecord[] | undefined {
    const locations = this.documents.find({ type: DocumentType.LOCATION, inspection_id });
    const planned = locations.filter(({ ihm_inventory }) => ihm_inventory);
    if (planned.length === 0) return undefined;
    return inOrderOf('_id', planned)
      .map((location) => this.locationRecord(location))
      .filter(({ materials }) => materials.length);
  }

  /** The document of this id and type, or "fail". */
  found<T extends KnownType>(id: string | undefined, type: T): Found<DocumentsByType[T]> {
    return (id && this.documents.get(id, type)) || 'fail';
  }

  private locationRecord(location: Stored<LocationCreateModel>): ReportLocationRecord {
    const ids = location.expected_hazard_materials;
    return {
      location,
      tagImage: this.found(location.tag?.image_id, DocumentType.IMAGE),
      // What is told without the modifications was found after the location was marked anew.
      oldTagImage: this.hasHistory ? this.found(location.oldtag?.image_id, DocumentType.IMAGE) : 'fail',
      materials: ids
        .flatMap((id) => this.documents.get(id, DocumentType.EXPECTED_HAZARD) ?? [])
        .map((material) => this.materialRecord(material)),
    };
  }

  private materialRecord(material: Stored<ExpectedHazardMaterialModel>): ReportMaterialRecord {
    const history = inOrderOf(
      '_id',
      this.documents.find({ type: DocumentType.HISTORY_CLIENT, hazard_id: material._id }),
    );
    return {
      material,
      samples: this.checks(SAMPLE_CHECK, material._id, history).map((check) => this.sample(check)),
      visuals: this.checks(VISUAL_CHECK, material._id, history).map((check) => this.visual(check)),
      ...(this.hasHistory && { history: this.accepted(history).map((version) => this.historyRecord(version)) }),
    };
  }

  private checks<T extends CheckType>(
    type: T,
    hazard_id: string,
    history: readonly HistoryClientModel[],
  ): Stored<DocumentsByType[T]>[] {
    const checks = inOrderOf('_id', this.documents.find<T>({ type, hazard_id }));
    if (this.isAdditional) return additionalSamplingChecks(checks);
    return reportChecks(checks, history, this.isLive);
  }

  private accepted(history: readonly Stored<HistoryClientModel>[]): Stored<HistoryClientModel>[] {
    const accepted = this.isLive ? ACCEPTED_IN_PREVIEW : ACCEPTED;
    return history.filter(({ modification_status }) => accepted.includes(Number(modification_status)));
  }

  private historyRecord(history: Stored<HistoryClientModel>): ReportHistoryRecord {
    const id = recordedCheck(history);
    const sample = this.found(id, SAMPLE_CHECK);
    const visual = this.found(id, VISUAL_CHECK);
    return {
      history,
      samples: sample === 'fail' ? [] : [this.sample(sample)],
      visuals: visual === 'fail' ? [] : [this.visual(visual)],
      ...(history.tag_image_id && { tagImage: this.found(history.tag_image_id, DocumentType.IMAGE) }),
    };
  }

  private visual(check: Stored<VisualCheckModel>): ReportVisual {
    return { check, photos: this.photos(check) };
  }

  private sample(check: Stored<SampleCheckModel>): ReportSample {
    const [labResult] = inOrderOf(
      '_id',
      this.documents.find({ type: DocumentType.LAB_RESULT, sample_check_id: check._id }),
    );
    return {
      check,
      photos: this.photos(check),
      labResult: labResult ?? 'fail',
      laboratory: this.found(check.laboratory, DocumentType.I_LABORATORY),
    };
  }

  private photos({ photos }: { readonly photos?: readonly string[] }): Found<ImageModel>[] {
    return (photos ?? []).map((id) => this.found(id, DocumentType.IMAGE));
  }
}
