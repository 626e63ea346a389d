import { Injectable, inject } from '@angular/core';
import { LocationCheckProcedures } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY, Status } from '../../models/app-constants/status';
import { LabResultViewModel } from '../../models/checks/lab-result-view-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import { IHMInventoryModel } from '../../models/locations/location-sections';
import { LocationViewModel } from '../../models/locations/location-view-model';
import { byCreation } from '../store/selector';
import { StoredFiles } from '../pictures/stored-files';
import { getInspectionLastPartForSampleNo, getMaterialNameForSampleNo } from '../checks/sample-number';
import { DbHelperProvider } from '../documents/db-helper';
import { isOngoing } from '../documents/inspection-state';
import { initialCheck, recordsOf } from '../checks/check-versions';
import { inspectedShip } from '../ships/inspected-ship';
import { type ListedLabResult, type ListedLocation, type ListedMaterial, materialsOfSurvey } from './listed-location';
import { type CheckedMaterial, MaterialChecks, type MaterialHistory } from '../checks/material-checks';

/** How somebody looks at an inspection. */
export interface InspectionView {
  readonly isOngoing: boolean;
  /** For the sake of the maintenance, not of the inspection itself. */
  readonly isMaintenance: boolean;
  /** The materials that are asked for; absent when all are. */
  readonly materialIds?: ReadonlySet<string>;
}

/** What an inspection holds, as its working screen shows it. */
export interface InspectionContent {
  readonly isOngoing: boolean;
  readonly locations: readonly ListedLocation[];
  readonly labResults: readonly ListedLabResult[];
}

/** Lists what an inspection holds. All of it comes from the in-memory copy. */
@Injectable({ providedIn: 'root' })
export class InspectionLocationsProvider {
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly files = inject(StoredFiles);

  /** Without the locations of which no material is to be seen. */
  async listLocations(inspection_id: string, view: InspectionView): Promise<ListedLocation[]> {
    const found = this.database.documents.find({ type: DocumentType.LOCATION, inspection_id });
    const locations = await Promise.all(found.map((location) => this.listLocation(location, view)));
    return locations.filter(({ materialArrayList }) => materialArrayList.length > 0);
  }

  async readContent(inspectionId: string, opened: Omit<InspectionView, 'isOngoing'>): Promise<InspectionContent> {
    const view = { ...opened, isOngoing: isOngoing(this.database.documents, inspectionId) };
    const locations = await this.listLocations(inspectionId, view);
    return { isOngoing: view.isOngoing, locations, labResults: listLabResults(locations) };
  }

  /** A location as the screens take it that check its materials. */
  viewOf(location: Stored<LocationCreateModel>): LocationViewModel {
    const { general_details: place, ihm_inventory: section = new IHMInventoryModel() } = location;
    return Object.assign(new LocationViewModel(), {
      locid: location._id,
      displayId: location.display_uid,
      locStatus: location.status,
      mainSectionName: section.main_section,
      locName: place.location_zone,
      compartmentEquipment: place.compartment_equipment,
      taggedImageId: location.tag.image_id,
      materialArrayList: this.checks.materialsOf(location.expected_hazard_materials),
    });
  }

  /** Whether the checks on board have begun. */
  isChecked(inspection_id: string): boolean {
    const materials = this.database.documents.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id });
    return materials.some(({ status }) => Number(status) === Status.COMPLETED);
  }

  /** The decks of the inspection's ship, in the order in which they were entered. */
  decksOf(inspectionId: string): readonly string[] {
    return inspectedShip(this.database.documents, inspectionId)?.deck_array ?? [];
  }

  private async listLocation(location: Stored<LocationCreateModel>, view: InspectionView): Promise<ListedLocation> {
    const { general_details: place, ihm_inventory: section = new IHMInventoryModel(), tag } = location;
    const ids = location.expected_hazard_materials.filter((id) => view.materialIds?.has(id) ?? true);
    const materials = this.checks.materialsOf(ids);
    const expertMade = materialsOfSurvey(materials);
    const isClosed = !view.isOngoing && !view.isMaintenance;
    // Devices that check its materials apart don't notice which of them is the last, nor that one is open again.
    const isDone = isClosed || materials.every(({ status }) => Number(status) === Status.COMPLETED);
    // An expert is asked for samples at places that were done long ago.
    const isOpenAgain = materials.some(
      ({ status, last_check }) => (view.materialIds || last_check) && Number(status) === Status.PENDING,
    );
    const status = isOpenAgain ? Status.PENDING : Number(location.status);
    const picture = this.database.documents.get(tag.image_id, DocumentType.IMAGE);
    return Object.assign(new LocationViewModel(), {
      locid: location._id,
      displayId: location.display_uid,
      locName: place.location_zone,
      is_editable: !view.isOngoing && view.isMaintenance && !expertMade.length && !this.checks.isAnyValidated(ids),
      compartmentEquipment: place.compartment_equipment,
      compartmentEquipmentdesc: place.compartment_equipment_details,
      components: place.components,
      deck: place.deck,
      locStatus: isDone ? Status.COMPLETED : status,
      isMarked: tag.image_id !== '',
      taggedImageId: await this.files.thumbnailOf(picture),
      imagepath: await this.files.pictureOf(picture),
      mainSectionName: section.main_section,
      subSectionName: section.sub_section,
      materialArrayList: (isClosed ? expertMade : materials).map((material) => this.listMaterial(material, view)),
      materialIsdArrayList: ids,
    });
  }

  /** The inspection shows the sample numbers and codes of its own checks, the maintenance those of modifications. */
  private listMaterial(
    material: Stored<ExpectedHazardMaterialModel>,
    { isOngoing, isMaintenance }: InspectionView,
  ): ListedMaterial {
    const history = this.checks.historyOf(material._id);
    const checked = this.checks.getLastCheckResultForHazard(material, history);
    const initial = initialCheck(history.checks);
    const own = isOngoing || !isMaintenance ? initial : undefined;
    const sent = isOngoing || isMaintenance ? byCreation(history.checks, 'desc')[0] : initial;
    return {
      ...checked,
      sample_no: own?.type === DocumentType.SAMPLE_CHECK ? own.display_uid : checked.sample_no,
      qrcode: (own && 'qrcode' in own && own.qrcode) || '',
      nextSampleNo: this.nextSampleNo(checked),
      analysis: sent?.type === DocumentType.SAMPLE_CHECK ? this.analysisOf(sent, history) : undefined,
    };
  }

  /** Nothing for a modification that was deleted. */
  private analysisOf(sample: Stored<SampleCheckModel>, { records }: MaterialHistory): ListedMaterial['analysis'] {
    const [record] = recordsOf(sample, records);
    if (Number(record?.modification_status) === MODIFICATION_HISTORY.DELETED) return undefined;
    const labResult = this.checks.labResultOf(sample);
    return labResult && { sample, labResult };
  }

  private nextSampleNo({ showDummySampleNo, check_procedures, inspection_id, material_name }: CheckedMaterial): string {
    if (!showDummySampleNo || check_procedures !== LocationCheckProcedures.SAMPLING) return '';
    const inspection = this.database.documents.get(inspection_id, DocumentType.INSPECTION);
    return `${getInspectionLastPartForSampleNo(inspection ?? {})}/${getMaterialNameForSampleNo(material_name)}/`;
  }
}

/** By sample number; what isn't a number comes last. */
function listLabResults(locations: readonly ListedLocation[]): ListedLabResult[] {
  const results = locations.flatMap((location) =>
    location.materialArrayList.flatMap((material) => listLabResult(location, material) ?? []),
  );
  return results.sort(({ sample_seqno: a }, { sample_seqno: b }) => compareNumbers(a, b));
}

function listLabResult(
  { locName, compartmentEquipment, mainSectionName }: ListedLocation,
  { _id, material_name, analysis }: ListedMaterial,
): ListedLabResult | undefined {
  if (!analysis) return undefined;
  const { sample, labResult } = analysis;
  return Object.assign(new LabResultViewModel(), {
    sample_displayid: sample.display_uid,
    sample_seqno: parseInt(sample.display_uid.split('/').at(-1) ?? ''),
    laboratory_id: sample.laboratory,
    hazard_id: _id,
    hazard_name: material_name,
    loc_zone: locName,
    compartment: compartmentEquipment,
    ihm_section: mainSectionName,
    lab_result: labResult,
  });
}

function compareNumbers(a: number, b: number): number {
  return Number(Number.isNaN(a)) - Number(Number.isNaN(b)) || a - b || 0;
}
