import { Injectable, inject } from '@angular/core';
import { LocationCheckProcedures } from '../../models/app-constants/check-results';
import { DocumentType } from '../../models/app-constants/document-types';
import { MODIFICATION_HISTORY, Status } from '../../models/app-constants/status';
import { LabResultViewModel } from '../../models/checks/lab-result-view-model';
import type { Stored } from '../../models/document';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import {
  GeneralDetailsModel,
  IHMInventoryModel,
  type LocationCreateModel,
} from '../../models/locations/location-create-model';
import { LocationViewModel } from '../../models/locations/location-view-model';
import type { ImageModel } from '../../models/pictures/image-model';
import { StoredFiles } from '../pictures/stored-files';
import { getInspectionLastPartForSampleNo, getMaterialNameForSampleNo } from '../checks/sample-number';
import { DbHelperProvider } from '../documents/db-helper';
import { inspectedShip } from './inspected-ship';
import { InspectionContentProvider } from './inspection-content';
import type { ListedLabResult, ListedLocation, ListedMaterial } from './listed-location';
import type { CheckedMaterial } from './material-checks';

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
  private readonly database = inject(DbHelperProvider);
  private readonly inspections = inject(InspectionContentProvider);
  private readonly files = inject(StoredFiles);

  /** Without the locations of which no material is to be seen. */
  async listLocations(inspection_id: string, view: InspectionView): Promise<ListedLocation[]> {
    const found = this.database.documents.find({ type: DocumentType.LOCATION, inspection_id });
    const locations = await Promise.all(found.map((location) => this.listLocation(location, view)));
    return locations.filter(({ materialArrayList }) => materialArrayList.length > 0);
  }

  /** The samples of these locations for which a laboratory has a result or is to give one, by sample number. */
  listLabResults(locations: readonly ListedLocation[], view: InspectionView): ListedLabResult[] {
    const results = locations.flatMap((location) =>
      location.materialArrayList.flatMap((material) => this.listLabResult(location, material, view) ?? []),
    );
    return results.sort(({ sample_seqno: a }, { sample_seqno: b }) => compareNumbers(a, b));
  }

  async readContent(inspectionId: string, opened: Omit<InspectionView, 'isOngoing'>): Promise<InspectionContent> {
    const view = { ...opened, isOngoing: this.inspections.checkCurrentInspectionIsOngoing(inspectionId) };
    const locations = await this.listLocations(inspectionId, view);
    return { isOngoing: view.isOngoing, locations, labResults: this.listLabResults(locations, view) };
  }

  /** The decks of the inspection's ship, in the order in which they were entered. */
  decksOf(inspectionId: string): readonly string[] {
    return inspectedShip(this.database.documents, inspectionId)?.deck_array ?? [];
  }

  private async listLocation(location: Stored<LocationCreateModel>, view: InspectionView): Promise<ListedLocation> {
    const place = { ...new GeneralDetailsModel(), ...location.general_details };
    const section = { ...new IHMInventoryModel(), ...location.ihm_inventory };
    const ids = location.expected_hazard_materials.filter((id) => view.materialIds?.has(id) ?? true);
    const materials = this.inspections.getVscpLocExpectedMaterialsDataFromDb(ids);
    const expertMade = this.inspections.getHazardsCretedByExpert(materials);
    const isClosed = !view.isOngoing && !view.isMaintenance;
    return Object.assign(new LocationViewModel(), {
      locid: location._id,
      displayId: location.display_uid,
      locName: place.location_zone,
      is_editable: !view.isOngoing && view.isMaintenance && !expertMade.length && !materials.some(isValidated),
      compartmentEquipment: place.compartment_equipment,
      compartmentEquipmentdesc: place.compartment_equipment_details,
      components: place.components,
      deck: place.deck,
      locStatus: isClosed ? Status.COMPLETED : Number(location.status),
      taggedImageId: await this.files.thumbnailOf(this.database.documents.get<ImageModel>(location.tag?.image_id)),
      mainSectionName: section.main_section,
      subSectionName: section.sub_section,
      materialArrayList: (isClosed ? expertMade : materials).map((material) => this.listMaterial(material, view)),
      materialIsdArrayList: ids,
    });
  }

  /** The inspection shows the sample numbers and codes of its own checks, the maintenance those of modifications. */
  private listMaterial(material: CheckedMaterial, { isOngoing, isMaintenance }: InspectionView): ListedMaterial {
    const listed = { ...material, qrcode: '', nextSampleNo: this.nextSampleNo(material) };
    const [initial] = this.inspections.getInitialVisualCheckOrSampleCheckVersion(material);
    if (!initial || (isMaintenance && !isOngoing)) return listed;
    if ('qrcode' in initial) listed.qrcode = initial.qrcode;
    return initial.type === DocumentType.SAMPLE_CHECK ? { ...listed, sample_no: initial.display_uid } : listed;
  }

  private nextSampleNo({ showDummySampleNo, check_procedures, inspection_id, material_name }: CheckedMaterial): string {
    if (!showDummySampleNo || check_procedures !== LocationCheckProcedures.SAMPLING) return '';
    const inspection = this.database.documents.get<InspectionCreationModel>(inspection_id);
    return `${getInspectionLastPartForSampleNo(inspection ?? {})}/${getMaterialNameForSampleNo(material_name)}/`;
  }

  private listLabResult(
    location: ListedLocation,
    material: ListedMaterial,
    { isOngoing, isMaintenance }: InspectionView,
  ): ListedLabResult | undefined {
    const [check] =
      isOngoing || isMaintenance
        ? this.inspections.getLastVisualCheckOrSampleCheckVersion(material)
        : this.inspections.getInitialVisualCheckOrSampleCheckVersion(material);
    if (check?.type !== DocumentType.SAMPLE_CHECK) return undefined;
    const labResult = this.inspections.labResultOf(check);
    if (!labResult) return undefined;
    return Object.assign(new LabResultViewModel(), {
      sample_displayid: check.display_uid,
      sample_seqno: parseInt(check.display_uid.split('/').at(-1) ?? ''),
      laboratory_id: check.laboratory,
      hazard_id: material._id,
      hazard_name: material.material_name,
      loc_zone: location.locName,
      compartment: location.compartmentEquipment,
      ihm_section: location.mainSectionName,
      lab_result: labResult,
    });
  }
}

function isValidated({ last_modification_status }: CheckedMaterial): boolean {
  return Number(last_modification_status) === MODIFICATION_HISTORY.VALIDATED;
}

/** What isn't a number comes last. */
function compareNumbers(a: number, b: number): number {
  return Number(Number.isNaN(a)) - Number(Number.isNaN(b)) || a - b || 0;
}
