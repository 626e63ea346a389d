import { TestBed } from '@angular/core/testing';
import { TagImageModel } from '../../models/locations/location-sections';
import { NativeApiProvider } from '../files/native-api';
import { storeInspection } from '../inspections/test-inspection';
import { MarkedPictures } from './marked-pictures';

const FIRST_TAG = { ...new TagImageModel(), image_id: 'first' };
const PICTURE = new Blob();

/** What a canvas makes of a picture; the test's own environment has none. */
function drawPicturesOf(size: number, height = 600) {
  const surface = { fillRect: () => undefined, drawImage: () => undefined, scale: vi.fn() };
  vi.stubGlobal('createImageBitmap', async () => ({ width: 800, height, close: () => undefined }));
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(surface as never);
  vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(function (this: HTMLCanvasElement, drawn) {
    drawn(new Blob(['x'.repeat(this.width === 800 ? size : 1)]));
  });
  return surface;
}

describe('MarkedPictures', () => {
  afterEach(() => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  async function onPhone(saved: string[], refused = '') {
    const device = {
      isPlatformBrowser: () => false,
      appImagesDirpath: 'photos',
      appThumbimagesDirpath: 'thumbnails',
      savebase64AsImageFile: async (folder: string, name: string, content: string) => {
        saved.push(`${folder} ${name.length} ${atob(content.split(',')[1] ?? '').length}`);
        return folder === refused ? 'fail' : name;
      },
    };
    TestBed.configureTestingModule({ providers: [{ provide: NativeApiProvider, useValue: device }] });
    const location = { _id: 'l', type: 'location', inspection_id: 'i', tag: FIRST_TAG, status: 1 };
    const { database, read } = await storeInspection([location]);
    return { database, read, pictures: TestBed.inject(MarkedPictures) };
  }

  it('keeps for good the tag from before the first new one', async () => {
    drawPicturesOf(400_000);
    const saved: string[] = [];
    const { pictures, read } = await onPhone(saved);
    const second = String(await pictures.store(PICTURE, [], 'i', 'l'));
    expect(saved).toEqual(['photos 24 400000', 'thumbnails 30 400000']);
    expect(await read(second, 'type', 'parent_doc_id', 'channels')).toEqual(['image', 'i', 'INSPECTION_i']);
    const third = await pictures.store(PICTURE, [], 'i', 'l');
    expect(await read('l', 'tag', 'oldtag', 'status')).toEqual([{ ...FIRST_TAG, image_id: third }, FIRST_TAG, 1]);
  });

  it.each([
    [600, 800],
    [8000, 200],
  ])('puts marks where they were made on a picture that is %i high', async (height, drawnWidth) => {
    const { scale } = drawPicturesOf(1, height);
    const { pictures } = await onPhone([]);
    await pictures.store(PICTURE, [], 'i');
    expect(scale.mock.calls[0]).toEqual([drawnWidth / 500, drawnWidth / 500]);
  });

  it('makes a large picture’s thumbnail, and stores nothing by halves', async () => {
    drawPicturesOf(400_001);
    const saved: string[] = [];
    const { database, pictures } = await onPhone(saved, 'thumbnails');
    expect(await pictures.store(PICTURE, [], 'i')).toBe('fail');
    expect(saved).toEqual(['photos 24 400001', 'thumbnails 30 1']);
    Object.assign(TestBed.inject(NativeApiProvider), { savebase64AsImageFile: async () => 'saved' });
    expect(await pictures.store(PICTURE, [], 'i', 'another')).toBe('deleted');
    expect(database.allDbRecord.map(({ type }) => type)).toEqual(['location']);
  });
});
