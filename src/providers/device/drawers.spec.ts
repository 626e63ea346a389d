import { Blob as StorableBlob } from 'node:buffer';
import { ChosenFile } from '../../models/pictures/chosen-file';
import { Drawers } from './drawers';

describe('Drawers', () => {
  beforeEach(() => {
    vi.stubGlobal('indexedDB', new IDBFactory());
    // The tests' browser can't store its own.
    vi.stubGlobal('Blob', StorableBlob);
  });
  afterEach(() => vi.unstubAllGlobals());

  const photograph = () => new ChosenFile('deck.jpg', new Blob(['deck'], { type: 'image/jpeg' }), new Blob(['small']));

  async function storedContents(): Promise<number> {
    const opening = indexedDB.open('drawers');
    await new Promise((resolve) => (opening.onsuccess = resolve));
    const reading = opening.result.transaction('values').objectStore('values').getAll();
    await new Promise((resolve) => (reading.onsuccess = resolve));
    opening.result.close();
    return reading.result.filter((value) => value instanceof Blob).length;
  }

  it('store a photo once, as long as any check of any tab has it', async () => {
    const [tab, other] = [new Drawers(), new Drawers()];
    const photo = photograph();
    await Promise.all(['lead', 'pcb'].map((name) => tab.put([name], { photo1: photo, photo2: photo.copy() })));
    expect(await storedContents()).toBe(2);

    const { photo1 } = await other.read(['pcb']);
    await Promise.all([other.put(['asbestos'], { photo1 }), tab.empty(['lead']), tab.empty(['pcb'])]);
    expect(await storedContents()).toBe(2);
    const found = (await new Drawers().read(['asbestos']))['photo1'] as ChosenFile;
    expect([found.name, await found.content?.text(), await found.thumbnail?.text()]).toEqual([
      'deck.jpg',
      'deck',
      'small',
    ]);

    await other.put(['asbestos'], { photo1: undefined });
    expect(await storedContents()).toBe(0);
    await tab.put(['lead'], { photo1: photo });
    expect(await storedContents()).toBe(2);
  });

  it('read a photo into memory, and once for all checks: Safari drops a file whose place is written again', async () => {
    const photo = photograph();
    await new Drawers().put(['lead'], { photo1: photo, photo2: photo.copy() });
    const readings = vi.spyOn(Blob.prototype, 'arrayBuffer');
    const { photo1, photo2 } = (await new Drawers().read(['lead'])) as Record<string, ChosenFile>;
    expect(readings).toHaveBeenCalledTimes(2);
    expect(photo1).toBeInstanceOf(ChosenFile);
    expect(photo2?.content).toBe(photo1?.content);
    expect(photo2?.content?.type).toBe('image/jpeg');
  });

  it('read a photo again that could not be read before', async () => {
    await new Drawers().put(['lead'], { photo1: photograph() });
    const drawers = new Drawers();
    vi.spyOn(Blob.prototype, 'arrayBuffer').mockRejectedValueOnce(new Error('Busy'));
    expect(await drawers.read(['lead'])).toEqual({});
    expect(Object.keys(await drawers.read(['lead']))).toEqual(['photo1']);
  });

  it('give back photos of former versions, which lie in their compartments, and whatever is beside one that is gone', async () => {
    const drawers = new Drawers();
    const gone = { name: 'gone.jpg', content: 'gone', thumbnail: undefined };
    await drawers.put(['lead'], { photo1: { ...photograph() }, photo2: gone, remark: 'Behind the boiler' });
    const found = await drawers.read(['lead']);
    expect(Object.keys(found)).toEqual(['photo1', 'remark']);
    expect(await (found['photo1'] as ChosenFile).content?.text()).toBe('deck');
  });
});
