import type { StoreDocument } from '../documents/document-copy';
import { mergeRevisions } from './merge-revisions';

const ship = (fields: object) => ({ _id: 'ship', _rev: '2-a', type: 'ship', ...fields }) as unknown as StoreDocument;

describe('mergeRevisions', () => {
  it.each([
    {
      title: 'inspections of both',
      revisions: [ship({ inspections: ['a', 'b'] }), ship({ _rev: '2-b', inspections: ['a', 'c'] })],
      merged: { inspections: ['a', 'c', 'b'] },
    },
    {
      title: 'a client that the newer one lacks',
      revisions: [ship({ mdt: '2024-01-01 10:00:00', client: 'c' }), ship({ mdt: '2024-01-02 10:00:00', client: '' })],
      merged: { mdt: '2024-01-02 10:00:00', client: 'c' },
    },
    {
      title: 'other fields of the one changed last, however long its history',
      revisions: [ship({ _rev: '9-a', pendingRequestCount: 1 }), ship({ mdt: '2024-01-01 10:00:00', status: 2 })],
      merged: { status: 2 },
    },
    {
      title: 'the latest synchronisation, wherever it was',
      revisions: [ship({ last_sync: '2024-01-01T10:00:00+05:00' }), ship({ last_sync: '2024-01-01T08:00:00+01:00' })],
      merged: { last_sync: '2024-01-01T08:00:00+01:00' },
    },
    {
      title: "a user's ships, also where the server has written them as one text",
      revisions: [
        ship({ _rev: '3-a', type: 'user_profile', user_channels: 'SHIP_1,SHIP_2' }),
        ship({ type: 'user_profile', user_channels: ['SHIP_3'] }),
      ],
      merged: { user_channels: ['SHIP_1', 'SHIP_2', 'SHIP_3'] },
    },
  ])('keeps $title, in whichever order they are met', ({ revisions, merged }) => {
    expect(mergeRevisions(revisions)).toMatchObject(merged);
    expect(JSON.stringify(mergeRevisions([...revisions].reverse()))).toBe(JSON.stringify(mergeRevisions(revisions)));
  });
});
