import { DocumentCopy, StoreDocument } from './document-copy';

function documentOf(fields: Partial<StoreDocument>): StoreDocument {
  return { _rev: '1-0', uid: '', type: 'location', cdt: '', channels: '', ...fields } as StoreDocument;
}

describe('DocumentCopy', () => {
  it('answers by index as a look at every document would, whatever happens to the documents', () => {
    const copy = new DocumentCopy();
    let random = 1;
    const draw = (count: number) => (random = (random * 16807) % 2147483647) % count;
    const pick = () => 'abc'[draw(3)];
    for (let step = 0; step < 2000; step++) {
      const _id = String(draw(30));
      if (draw(3) === 0) copy.handleChange({ id: _id, deleted: true });
      else copy.handleChange({ id: _id, doc: documentOf({ _id, type: pick(), inspection_id: pick() }) });
      if (draw(20) === 0) copy.sort();
      const [type, inspection_id] = [pick(), pick()];
      const wanted = copy.all.filter(
        (document) => document.type === type && document['inspection_id'] === inspection_id,
      );
      expect(copy.find({ type, inspection_id })).toEqual(wanted);
    }
  });

  it('finds nothing by an empty id', () => {
    const copy = new DocumentCopy();
    copy.handleChange({ id: '1', doc: documentOf({ _id: '1', inspection_id: '' }) });
    expect(copy.find({ type: 'location', inspection_id: '' })).toEqual([]);
    expect(copy.find({ type: 'location' })).toHaveLength(1);
  });

  it('finds a document by its stored values after somebody has edited the record', () => {
    const copy = new DocumentCopy();
    copy.handleChange({ id: '1', doc: documentOf({ _id: '1', inspection_id: 'a' }) });
    const [record] = copy.find({ inspection_id: 'a' });
    Object.assign(record, { inspection_id: 'b' });
    copy.handleChange({ id: '1', doc: documentOf({ _id: '1', inspection_id: 'b' }) });
    expect(copy.find({ inspection_id: 'a' })).toEqual([]);
    expect(copy.find({ inspection_id: 'b' })).toHaveLength(1);
    Object.assign(copy.all[0], { inspection_id: 'c' });
    copy.handleChange({ id: '1', deleted: true });
    expect(copy.find({ inspection_id: 'b' })).toEqual([]);
  });
});
