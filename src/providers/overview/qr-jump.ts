import { DocumentType, channel_type } from '../../models/app-constants/document-types';
import { Injectable, inject } from '@angular/core';
import type { PageParameters } from '../../models/page-parameters';
import { AppManagerProvider } from '../screen/app-manager';
import { DbHelperProvider } from '../documents/db-helper';
import { InspectionLocationsProvider } from '../inspections/inspection-locations';
import { NativeApiProvider } from '../files/native-api';
import { NavigationProvider } from '../screen/navigation';
import { MyRights } from '../rights/my-rights';
import { shipKey } from '../synchronisation/sync-times';

type History = PageParameters['ModificationHistoryClientPage'];

const NO_DATA = 'No data found for this QR Code';
const NO_ACCESS =
  'Oops! You cannot access this ship in Vantor IHM because this ship is not assigned to you in Navorel Info.';

/** Leads from the label of a sample to the history of the place where the sample was taken. */
@Injectable({ providedIn: 'root' })
export class QrJumpProvider {
  private readonly appManager = inject(AppManagerProvider);
  private readonly database = inject(DbHelperProvider);
  private readonly device = inject(NativeApiProvider);
  private readonly locations = inject(InspectionLocationsProvider);
  private readonly navigation = inject(NavigationProvider);
  private readonly rights = inject(MyRights);

  async barCodeScan(): Promise<void> {
    const code = await this.device.scanQrCode();
    if (code) await this.goToHistoryPage(code);
  }

  async goToHistoryPage(code: string): Promise<void> {
    this.appManager.showLoader('Fetching data form QR Code');
    const history = await this.findHistory(code);
    this.appManager.hideLoader();
    if (history === NO_DATA) this.appManager.presentToast(NO_DATA);
    else if (history === NO_ACCESS) await this.appManager.showAlert('', NO_ACCESS);
    else await this.navigation.push('ModificationHistoryClientPage', history);
  }

  private async findHistory(code: string): Promise<History | typeof NO_DATA | typeof NO_ACCESS> {
    const [sample] = this.database.documents.find({ type: DocumentType.SAMPLE_CHECK, qrcode: code });
    if (!sample) return NO_DATA;
    const material = await this.database.getRecordById(sample.hazard_id, DocumentType.EXPECTED_HAZARD);
    if (material === 'fail') return NO_DATA;
    const inspection = await this.database.getRecordById(material.inspection_id, DocumentType.INSPECTION);
    if (inspection === 'fail' || !(await this.mayOpenShip(inspection.ship_id))) return NO_ACCESS;
    const [client, location] = await Promise.all([
      this.database.getRecordById(inspection.client, DocumentType.I_CLIENT),
      this.database.getRecordById(material.location_id, DocumentType.LOCATION),
    ]);
    if (location === 'fail') return NO_DATA;
    return {
      location: this.locations.viewOf(location),
      inspectionId: material.inspection_id,
      hazardID: sample.hazard_id,
      isInspectionEditAllowed: client !== 'fail' && (await this.rights.mayMaintainFor(client)),
      prevPage: 'Modificatn_Record',
    };
  }

  /** Whether the ship is one of those that the ship owner had at login. */
  private async mayOpenShip(shipId: string): Promise<boolean> {
    const ship = await this.database.getRecordById(shipId, DocumentType.SHIP);
    if (ship === 'fail') return false;
    return (await this.appManager.getClientShipChannles()).includes(channel_type.SHIP_CHANNEL + shipKey(ship));
  }
}
