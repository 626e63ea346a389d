import { TestBed } from '@angular/core/testing';
import type { NewDocument } from '../../models/document';
import { StorageProvider } from '../device/storage';
import { storeInspection } from '../inspections/test-inspection';
import { DELETED_NOTE, MaterialComments } from './material-comments';

const INSPECTION = { _id: 'i', type: 'inspection', client: 'c' };
const CLIENT = { _id: 'c', type: 'i_client', responsible_person: { email: 'Olof@Ship.example' } };
const MATERIAL = { _id: 'm', type: 'expected_hazard', inspection_id: 'i', comment: '', material_name: 'Lead' };

async function start(email: string, ...documents: readonly object[]) {
  const { read } = await storeInspection(documents as NewDocument[]);
  await TestBed.inject(StorageProvider).set('email', email);
  return { comments: TestBed.inject(MaterialComments), read };
}

it('lets those write who are in charge of the inventory, and keeps the text of what they delete', async () => {
  const { comments, read } = await start('olof@ship.example', INSPECTION, CLIENT, MATERIAL);
  expect(await comments.open('m')).toEqual({ text: '', isEditable: true, isNew: true });
  await comments.store('m', 'Spare set B');
  expect(await comments.open('m')).toEqual({ text: 'Spare set B', isEditable: true, isNew: false });
  await comments.store('m', DELETED_NOTE);
  expect(await comments.open('m')).toEqual({ text: '', isEditable: true, isNew: false });
  expect(await read('m', 'comment', 'comment_status', 'material_name')).toEqual(['Spare set B', 2, 'Lead']);
});

it('lets others read, and has nothing to open without an inspection', async () => {
  const { comments } = await start(
    'mara@zelmar.example',
    INSPECTION,
    CLIENT,
    { ...MATERIAL, comment: 'Ask' },
    {
      ...MATERIAL,
      _id: 'lost',
      inspection_id: 'other',
    },
  );
  expect(await comments.open('m')).toEqual({ text: 'Ask', isEditable: false, isNew: false });
  expect(await comments.open('lost')).toBeUndefined();
});
