import { Injectable, inject } from '@angular/core';
import { AppConstants } from '../../models/app-constants';
import { DocumentType } from '../../models/app-constants/document-types';
import type { Stored } from '../../models/document';
import type { ExpectedHazardMaterialModel } from '../../models/locations/expected-hazard-material-model';
import type { LocationViewModel } from '../../models/locations/location-view-model';
import type { PageParameters } from '../../models/page-parameters';
import { MaterialChecks } from '../checks/material-checks';
import { DbHelperProvider } from '../documents/db-helper';
import { InspectionLocationsProvider } from '../inspections/inspection-locations';
import { AppManagerProvider } from '../screen/app-manager';
import { NavigationProvider } from '../screen/navigation';

const { ErrorMessage } = AppConstants;

type Material = Stored<ExpectedHazardMaterialModel>;

/** Opens what belongs to a modified material, or says why it can't be looked at. */
@Injectable({ providedIn: 'root' })
export class ModificationPages {
  private readonly appManager = inject(AppManagerProvider);
  private readonly checks = inject(MaterialChecks);
  private readonly database = inject(DbHelperProvider);
  private readonly locations = inject(InspectionLocationsProvider);
  private readonly navigation = inject(NavigationProvider);

  /** The last check, to read. */
  async view(material: Material): Promise<void> {
    const location = await this.locationOf(material);
    if (!location) return;
    const [check] = this.checks.getLastVisualCheckOrSampleCheckVersion(material);
    if (!check)
      return this.appManager.showAlertWithoutTitle(
        '',
        'The on-board checking has not been performed on the selected Hazardous material.To perform the on-board checking, select the "Modify" option from the drop down list.',
      );
    const [historydata] = this.checks.getLastClientHistoryVersion(material._id);
    const parameters = { location, hazardID: material._id, checkID: check._id, historydata };
    await this.navigation.push('ModificationHistoryDetailPage', parameters);
  }

  async modify(material: Material, prevPage?: PageParameters['OnboardCheckingPage']['prevPage']): Promise<void> {
    const location = await this.locationOf(material);
    if (!location) return;
    await this.navigation.push('OnboardCheckingPage', {
      location,
      inspectionId: material.inspection_id,
      hazardID: material._id,
      isInspectionEditAllowed: true,
      isSingleHazmat: true,
      prevPage,
    });
  }

  /** All versions of the material, among those of its place. */
  async showHistory(material: Material): Promise<void> {
    const location = await this.locationOf(material);
    if (!location) return;
    await this.navigation.push('ModificationHistoryClientPage', {
      location,
      inspectionId: material.inspection_id,
      hazardID: material._id,
      isInspectionEditAllowed: false,
      prevPage: 'Modificatn_Record',
    });
  }

  private async locationOf({ location_id }: Material): Promise<LocationViewModel | undefined> {
    const location = this.database.documents.get(location_id, DocumentType.LOCATION);
    if (!location) await this.appManager.showAlert('Error', ErrorMessage.SOME_THING_WRONG);
    return location && this.locations.viewOf(location);
  }
}
