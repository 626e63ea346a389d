import { TestBed } from '@angular/core/testing';
import { AppConstants } from '../../models/app-constants';
import { DbHelperProvider } from './db-helper';
import { DocumentCopy, StoreDocument } from '../store/document-copy';
import { DbviewsProvider } from './dbviews';

const DOCUMENTS: (Partial<StoreDocument> & { _id: string })[] = [
  { _id: 'photo', uid: 'photo', type: 'image' },
  { _id: 'old', uid: 'old', type: 'sample_check', hazard_id: 'h', cdt: '2020', photos: ['photo'] },
  { _id: 'new', uid: 'new', type: 'visual_check', hazard_id: 'h', cdt: '2022' },
  { _id: 'same', uid: 'same', type: 'visual_check', hazard_id: 'h', cdt: '2022' },
  { _id: 'mail', type: 'email_to_manager', hazard_id: 'h', cdt: '2023' },
  { _id: 'version', type: 'history', hazard_id: 'h', cdt: '2024' },
  { _id: 'h', uid: 'h', type: 'expected_hazard', inspection_id: 'i', status: 0 },
  { _id: 'done', uid: 'done', type: 'expected_hazard', inspection_id: 'j', status: 1 },
  { _id: 'mine', type: 'ship_assignment', shipid: 's', user_id: 'me', status: 0 },
  { _id: 'text', type: 'ship_assignment', shipid: 's', user_id: 'me', status: '0' },
  { _id: 'yours', type: 'ship_assignment', shipid: 's', user_id: 'you', status: 0 },
  { _id: 'v1', type: 'version_report_vscp', inspection_id: 'i', cdt: '2021' },
  { _id: 'v2', type: 'version_report_vscp', inspection_id: 'j', cdt: '2022' },
  { _id: 'first', type: 'inspection', ship_id: 's', status: 1, cdt: '2020' },
  { _id: 'second', type: 'inspection', ship_id: 's', status: 0, cdt: '2021' },
];

describe('DbviewsProvider', () => {
  let views: DbviewsProvider;
  const ids = (documents: readonly { _id: string }[]) => documents.map(({ _id }) => _id);

  beforeEach(() => {
    const documents = new DocumentCopy();
    for (const doc of structuredClone(DOCUMENTS)) documents.handleChange({ id: doc._id, doc: doc as StoreDocument });
    const dbHelper = {
      documents,
      get allDbRecord() {
        return documents.all;
      },
    };
    TestBed.configureTestingModule({ providers: [{ provide: DbHelperProvider, useValue: dbHelper }] });
    views = TestBed.inject(DbviewsProvider);
  });

  it('sorts by creation, keeps the order of equal ones, and cuts after the limit', async () => {
    expect(ids((await views.getDataBytMultipleTypes('h', 'desc')).docs)).toEqual(['new', 'same', 'old']);
    expect(ids((await views.getDataBytMultipleTypes('h', 'asc', 2)).docs)).toEqual(['old', 'new']);
    expect(ids((await views.getDataBytTypes('visual_check', 'h', 'desc', 1)).docs)).toEqual(['new']);
    expect(ids((await views.getDataBytTypes('visual_check', 'h', 'desc', 9)).docs)).toEqual(['new', 'same']);
    expect(ids((await views.getReportVersionNumber('report_vscp', ['i', 'j'])).docs)).toEqual(['v2']);
    expect(ids((await views.getReportVersionNumber('report_vscp', 'i')).docs)).toEqual(['v1']);
    expect(ids((await views.getLastInspection('s')).docs)).toEqual(['second']);
    expect(ids((await views.getLastInspectionByStatus('s', AppConstants.Status.COMPLETED)).docs)).toEqual(['first']);
  });

  it('finds only assignments in force of the current user', async () => {
    AppConstants.USERNAME = 'me';
    expect(ids((await views.getshipAssignment('s')).docs)).toEqual(['mine']);
    AppConstants.USERNAME = '';
  });

  it('hands out copies of the checks that show a photo, and the very records otherwise', async () => {
    const [check] = await views.getImageData('sample_check', 'photo');
    expect(check._id).toBe('old');
    check.cdt = 'changed';
    expect((await views.getDataBytTypes('sample_check', 'h')).docs[0].cdt).toBe('2020');
    expect(await views.getImageData('location', 'photo')).toEqual([]);
  });

  it('tells what there is none of as each query does', async () => {
    expect(await views.getHazardDetailsofImage('', 'missing')).toBe('fail');
    expect(await views.getImageById('missing')).toBeUndefined();
    expect(await views.getLocationByInspection('i')).toEqual([]);
    expect(views.checkOrboardingStartedOrNot('i')).toBe(false);
    expect(views.checkOrboardingStartedOrNot('j')).toBe(true);
  });

  it('shortens the very list that it is given', async () => {
    const hazards = [{ status: 0 }, { status: 1 }, { status: 0 }];
    expect(await views.filterhazmatsByStatus(hazards, [AppConstants.Status.COMPLETED])).toBe(hazards);
    expect(hazards).toEqual([{ status: 0 }, { status: 0 }]);
  });
});
