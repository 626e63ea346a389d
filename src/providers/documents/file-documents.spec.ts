import { TestBed } from '@angular/core/testing';
import { AppManagerProvider } from '../screen/app-manager';
import { NativeApiProvider } from '../files/native-api';
import { ReplicatingStore } from '../store/replicating-store';
import { DbHelperProvider } from './db-helper';
import { OPEN_STORE } from '../store/open-store';
import { Refusal } from '../server/refusal';
import { Refused, isRefused } from '../store/refusals';
import { reach } from './test-store';
import type { Written } from '../store/writes';

const PHOTO = new Blob(['photo']);
const THUMBNAIL = new Blob(['thumbnail']);

describe('FileDocuments', () => {
  const store = reach(new ReplicatingStore('files'));
  const uploaded: string[] = [];
  const showAlert = vi.fn(async () => undefined);
  let refused = '';

  beforeEach(() => {
    uploaded.length = 0;
    refused = '';
    showAlert.mockClear();
    const device = {
      serverappImagesDirpath: 'https://bucket/app_images',
      serverappThumbimagesDirpath: 'https://bucket/app_images/app_thumbnails',
      serverappPDFDirpath: 'https://bucket/general_arrangements',
      uploadfile: async (name: string) => {
        uploaded.push(name);
        return { status: name !== refused, refusal: new Refusal('Too large') };
      },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: OPEN_STORE, useValue: async () => store },
        { provide: AppManagerProvider, useValue: { showAlert } },
        { provide: NativeApiProvider, useValue: device },
      ],
    });
  });

  async function read(result: Written | Refused): Promise<object | Refused> {
    return isRefused(result) ? result : TestBed.inject(DbHelperProvider).getRecordById(result.id);
  }

  it('describes a file on a phone as still to be uploaded', async () => {
    const database = TestBed.inject(DbHelperProvider);
    expect(await read(await database.createImageDocForMobile('file:///app_images/a b.jpg', '7', 'ship'))).toMatchObject(
      {
        localpath: 'a_b.jpg',
        thumb_localpath: 'thumb_a_b.jpg',
        remote_file_key: 'app_images/a_b.jpg',
        thumb_remote_file_key: 'app_images/app_thumbnails/thumb_a_b.jpg',
        remote_url: '',
        thumb_remote_url: '',
        channels: 'SHIP_7',
      },
    );
    const pdf = await read(await database.createPdfDocForMobile('plan.pdf', '8', 'inspection', 'Deck plan', false));
    expect(pdf).toMatchObject({
      filename: 'plan.pdf',
      remote_file_key: 'general_arrangements/plan.pdf',
      remote_url: '',
      display_name: 'Deck plan',
      is_from_initial: false,
      channels: 'INSPECTION_8',
    });
  });

  it('uploads a file from a browser before it describes it', async () => {
    const database = TestBed.inject(DbHelperProvider);
    const create = () =>
      database.createImageDocForDesktop('a b.jpg', PHOTO, 'thumb_a b.jpg', THUMBNAIL, '7', 'inspection');
    expect(await read(await create())).toMatchObject({
      remote_url: 'https://bucket/app_images/a_b.jpg',
      thumb_remote_url: 'https://bucket/app_images/app_thumbnails/thumb_a_b.jpg',
      channels: 'INSPECTION_7',
    });
    expect(uploaded).toEqual(['a_b.jpg', 'thumb_a_b.jpg']);

    const pdf = await read(await database.createPdfDocForDesktop('plan deck 2.pdf', PHOTO, '7', 'ship'));
    expect(pdf).toMatchObject({
      filename: 'plan_deck_2.pdf',
      remote_url: 'https://bucket/general_arrangements/plan_deck_2.pdf',
    });
  });

  it.each([
    ['photo', 'a.jpg'],
    ['thumbnail', 'thumb_a.jpg'],
  ])('writes no document when the upload of the %s fails, and says so', async (_, name) => {
    refused = name;
    const database = TestBed.inject(DbHelperProvider);
    const before = await database.getDataFromLocalDb({});
    expect(await database.createImageDocForDesktop('a.jpg', PHOTO, 'thumb_a.jpg', THUMBNAIL, '7', 'ship')).toBe('fail');
    expect(showAlert.mock.calls).toEqual([['', 'Too large']]);
    expect(await database.getDataFromLocalDb({})).toEqual(before);
  });
});
