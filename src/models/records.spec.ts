import { AppConstants } from './app-constants';
import { UserRole } from './app-constants/users';
import type { NewDocument } from './document';
import { InspectionCreationModel } from './inspections/inspection-creation-model';
import { LocationCreateModel } from './locations/location-create-model';
import { LabResultModel } from './checks/lab-result-model';
import { ShipClientModel } from './ships/ship-client-model';

describe('records', () => {
  it('carry whoever is logged in when they are made', () => {
    AppConstants.USERNAME = 'first';
    AppConstants.LOGGED_IN_USER_ROLE = [UserRole.EXPERT];
    const inspection = new InspectionCreationModel();
    AppConstants.USERNAME = 'second';
    AppConstants.LOGGED_IN_USER_ROLE = [];
    expect(inspection).toMatchObject({ user_id: 'first', user_type: [UserRole.EXPERT] });
    expect(new InspectionCreationModel().user_id).toBe('second');
  });

  it('share nothing with each other', () => {
    const location = new LocationCreateModel();
    location.tag.image_id = 'image';
    location.expected_hazard_materials.push('material');
    expect(location.shade.image_id).toBe('');
    expect(new LocationCreateModel()).toMatchObject({ tag: { image_id: '' }, expected_hazard_materials: [] });
  });

  it('reach the store with their declared fields alone', () => {
    const records: NewDocument[] = [new InspectionCreationModel(), new LabResultModel(), new ShipClientModel()];
    for (const record of records) {
      const stored: unknown = JSON.parse(JSON.stringify(record));
      expect(structuredClone(record)).toStrictEqual(stored);
    }
  });
});
