import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import type { Status } from '../../models/app-constants/status';
import type { LabResultModel } from '../../models/checks/lab-result-model';
import type { SampleCheckModel } from '../../models/checks/sample-check-model';
import type { VisualCheckModel } from '../../models/checks/visual-check-model';
import type { HistoryClientModel } from '../../models/maintenance/history-client-model';
import type { Stored } from '../../models/document';
import type { ImageModel } from '../../models/pictures/image-model';
import type { InspectionCreationModel } from '../../models/inspections/inspection-creation-model';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationCreateModel } from '../../models/locations/location-create-model';
import type { ReportRevisionModel } from '../../models/reports/report-revision-model';
import type { ShipAssignmentModel } from '../../models/ships/ship-assignment-model';
import type { ShipCreationModel } from '../../models/ships/ship-creation-model';
import { DbHelperProvider } from './db-helper';
import type { StoreDocument } from '../store/document-copy';
import { Order, Selector, byCreation } from '../store/selector';
import {
  additionalSamplingChecks,
  checkforMaintenanceData,
  getValidDataValue,
  getValidated_ModifiedData,
  reportChecks,
} from './report-checks';

const { DocumentType, channel_type } = AppConstants;

export interface Found<T> {
  docs: Stored<T>[];
}

type CheckModel = VisualCheckModel | SampleCheckModel;
type CheckType = VisualCheckModel['type'] | SampleCheckModel['type'];

/**
 * Lists of documents, from the in-memory copy and in its order unless a query sorts. They are the copy's own records:
 * copy one before you add to it or edit it. Values match in kind too, and an absent value matches nothing.
 */
@Injectable({ providedIn: 'root' })
export class DbviewsProvider {
  private readonly dbHelper = inject(DbHelperProvider);

  readonly getValidated_ModifiedData = getValidated_ModifiedData;
  readonly getValidDataValue = getValidDataValue;
  readonly checkforMaintenanceData = checkforMaintenanceData;

  async getLabResultData(type: string, sampleid: string): Promise<Found<LabResultModel>> {
    return { docs: this.find({ type, sample_check_id: sampleid }) };
  }

  async getIHMLibraryData(type: string, ship_id: string): Promise<Found<StoreDocument>> {
    return { docs: this.find({ type, ship_id }) };
  }

  async getHistoryBySampleId(type: string, sampleid: string): Promise<Found<HistoryClientModel>> {
    return { docs: this.find({ type, sample_id: sampleid }) };
  }

  async getHistoryByVisualId(type: string, visualid: string): Promise<Found<HistoryClientModel>> {
    return { docs: this.find({ type, visual_id: visualid }) };
  }

  async getLocationByInspection(inspection_id: string): Promise<Stored<LocationCreateModel>[]> {
    return this.find({ type: DocumentType.LOCATION, inspection_id });
  }

  async getSampleByQrCode(qrcode: string): Promise<Stored<SampleCheckModel>[]> {
    return this.find({ type: DocumentType.SAMPLE_CHECK, qrcode });
  }

  async getRecordByQrcode(qrcode: string): Promise<Found<SampleCheckModel>> {
    return { docs: this.find({ type: DocumentType.SAMPLE_CHECK, qrcode }) };
  }

  async gethazardByLocation(location_id: string): Promise<Stored<ExpectedHazardMaterialModel>[]> {
    return this.find({ type: DocumentType.EXPECTED_HAZARD, location_id });
  }

  async getHazardsByInspection(inspection_id: string): Promise<Stored<ExpectedHazardMaterialModel>[]> {
    return this.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id });
  }

  /** The assignments in force of the ship to the current user. */
  async getshipAssignment(shipid: string): Promise<Found<ShipAssignmentModel>> {
    const inForce = { type: DocumentType.SHIPASSIGNMENT, status: AppConstants.Status.ACTIVE };
    return { docs: this.find({ ...inForce, shipid, user_id: AppConstants.USERNAME }) };
  }

  async getDocByTypeAndUserName<T extends object = StoreDocument>(type: string, uname: string): Promise<Found<T>> {
    return { docs: this.find({ type, channels: channel_type.USERPROFILE_CHANNEL + uname }) };
  }

  async getShipByChannelsAndTypeShip(shipchannels: readonly string[]): Promise<Found<ShipCreationModel>> {
    return { docs: this.find({ type: DocumentType.SHIP, channels: { $in: shipchannels } }) };
  }

  /** Those of the materials whose newest modification has one of the statuses. */
  async getHazardForPendingExpert(
    _type: string,
    hazardArr: readonly string[],
    pendingExpertArr: readonly number[],
  ): Promise<Found<ExpectedHazardMaterialModel>> {
    return { docs: this.find({ _id: { $in: hazardArr }, last_modification_status: { $in: pendingExpertArr } }) };
  }

  async getImageById(image_id: string): Promise<Stored<ImageModel> | undefined> {
    return this.find<ImageModel>({ type: DocumentType.IMAGE, uid: image_id })[0];
  }

  async getHazardDetailsofImage(
    _doctype: string,
    hazard_id: string,
  ): Promise<Stored<ExpectedHazardMaterialModel>[] | 'fail'> {
    const hazards = this.find<ExpectedHazardMaterialModel>({ type: DocumentType.EXPECTED_HAZARD, uid: hazard_id });
    return hazards.length ? hazards : 'fail';
  }

  /** The checks that show the photo, as copies of their own. */
  async getImageData(doctype: string, photoid: string): Promise<Stored<CheckModel>[]> {
    if (doctype !== DocumentType.SAMPLE_CHECK && doctype !== DocumentType.VISUAL_CHECK) return [];
    const showing = this.dbHelper.allDbRecord.filter(({ photos }) => Array.isArray(photos) && photos.includes(photoid));
    return structuredClone(showing) as unknown as Stored<CheckModel>[];
  }

  /** The first document that has all these values. */
  async getDataFromLocalDb<T extends object = StoreDocument>(queryParams: Selector): Promise<Found<T>> {
    return { docs: this.find<T>(queryParams).slice(0, 1) };
  }

  /** A material's documents of one type by time of creation, the first `limit` of them. */
  async getDataBytTypes<T extends object = StoreDocument>(
    type: string,
    hazard_id: string,
    sort?: Order,
    limit?: number,
  ): Promise<Found<T>> {
    return { docs: byCreation(this.find<T>({ type, hazard_id }), sort).slice(0, limit) };
  }

  /** A material's checks of both kinds by time of creation, the first `limit` of them. */
  async getDataBytMultipleTypes(hazard_id: string, sort?: Order, limit?: number): Promise<Found<CheckModel>> {
    const others: readonly string[] = [DocumentType.EMAIL_TO_MANAGER, DocumentType.HISTORY_CLIENT];
    const checks = this.find<CheckModel>({ hazard_id }).filter(({ type }) => !others.includes(type));
    return { docs: byCreation(checks, sort).slice(0, limit) };
  }

  /** The newest revision counter of a kind of report. */
  async getReportVersionNumber(
    types: string,
    inspectionid: string | readonly string[],
  ): Promise<Found<ReportRevisionModel>> {
    const inspection_id = typeof inspectionid === 'string' ? inspectionid : { $in: inspectionid };
    return { docs: this.newest({ type: `version_${types}`, inspection_id }) };
  }

  /** The two checks of a material that reports show. */
  async getASCAndDSCData<T extends CheckModel = CheckModel>(
    type: CheckType,
    hazard_id: string,
    ispreview: boolean,
    sort: Order,
  ): Promise<Found<T>> {
    const versions = this.find<HistoryClientModel>({ type: DocumentType.HISTORY_CLIENT, hazard_id });
    return { docs: reportChecks(this.find<T>({ type, hazard_id }), versions, ispreview, sort) };
  }

  /** The check of a material that the reports of additional sampling show, twice. */
  async getASCAndDSCMaintenanceData<T extends CheckModel = CheckModel>(
    type: CheckType,
    hazard_id: string,
    sort: Order,
  ): Promise<Found<T>> {
    return { docs: additionalSamplingChecks(this.find<T>({ type, hazard_id }), sort) };
  }

  async getLastInspectionByStatus(ship_id: string, status: Status): Promise<Found<InspectionCreationModel>> {
    return { docs: this.newest({ type: DocumentType.INSPECTION, ship_id, status }) };
  }

  async getLastInspection(ship_id: string): Promise<Found<InspectionCreationModel>> {
    return { docs: this.newest({ type: DocumentType.INSPECTION, ship_id }) };
  }

  /** Whether a material of the inspection has been checked. */
  checkOrboardingStartedOrNot(inspection_id: string): boolean {
    const status = AppConstants.Status.COMPLETED;
    return this.find({ type: DocumentType.EXPECTED_HAZARD, inspection_id, status }).length > 0;
  }

  getCheckData(type: CheckType, hazard_id: string): Stored<CheckModel>[] {
    return this.find({ type, hazard_id });
  }

  /** The materials of one of the locations, in the order in which it lists them. */
  getHazMatperLocation(
    locations: readonly LocationCreateModel[],
    locationIndex: number,
  ): { hazardData: Stored<ExpectedHazardMaterialModel> }[] {
    const ids = locations[locationIndex]?.expected_hazard_materials ?? [];
    const hazards = this.read<ExpectedHazardMaterialModel>(DocumentType.EXPECTED_HAZARD, ids);
    return hazards.map((hazardData) => ({ hazardData }));
  }

  getSampleImages(photos: readonly string[]): Stored<ImageModel>[] {
    return this.read(DocumentType.IMAGE, photos);
  }

  /** Takes the entries with one of the statuses out of the given list itself. */
  async filterhazmatsByStatus<T extends { readonly status: Status }>(
    hazards: T[],
    statuses: readonly Status[],
  ): Promise<T[]> {
    const remaining = hazards.filter(({ status }) => !statuses.includes(status));
    hazards.splice(0, hazards.length, ...remaining);
    return hazards;
  }

  private find<T extends object>(selector: Selector): Stored<T>[] {
    return this.dbHelper.documents.find(selector) as Stored<T>[];
  }

  private newest<T extends object>(selector: Selector): Stored<T>[] {
    return byCreation(this.find<T>(selector), 'desc').slice(0, 1);
  }

  private read<T extends object>(type: string, ids: readonly string[]): Stored<T>[] {
    return this.dbHelper.documents.read(ids).filter((document) => document.type === type) as Stored<T>[];
  }
}
