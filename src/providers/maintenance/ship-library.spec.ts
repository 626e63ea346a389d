import { TestBed } from '@angular/core/testing';
import type { NewDocument } from '../../models/document';
import { ChosenFile } from '../../models/pictures/chosen-file';
import type { IhmLibraryModel } from '../../models/ships/ihm-library-model';
import { storeInspection } from '../inspections/test-inspection';
import { Refusal } from '../server/refusal';
import type { StoreDocument } from '../store/document-copy';
import { Events } from '../screen/events';
import { type LibraryEntries, mistakeIn } from './library-entries';
import { type LibraryDocument, ShipLibrary } from './ship-library';

const ENTRIES: LibraryEntries = {
  name: 'Delivery Note',
  product_component_name: 'Compass fluid',
  reference: 'D-4',
  ihmlib_pdf: new ChosenFile('note.pdf'),
  ihmlib_pdf_screenshot: '',
  ihmlib_image: '',
};

async function libraryOf(ship: object, ...documents: readonly Partial<StoreDocument>[]) {
  const { database } = await storeInspection([{ _id: 'tern', type: 'ship', ...ship }, ...documents] as NewDocument[]);
  const asked: unknown[] = [];
  TestBed.inject(Events).subscribe('syncdata', (shipId) => asked.push(shipId));
  const stored = (type: string, ...fields: string[]) =>
    database.allDbRecord.filter((document) => document.type === type).map((document) => fields.map((f) => document[f]));
  return { library: TestBed.inject(ShipLibrary), database, stored, asked };
}

it.each<[string | undefined, Partial<LibraryEntries>]>([
  [undefined, {}],
  [undefined, { ihmlib_pdf: '', ihmlib_image: new ChosenFile('note.jpg') }],
  ['Please enter type of document', { name: '', reference: '' }],
  ['Please enter reference', { name: 'Prüfbericht', reference: '' }],
  ['Please use only english characters in type of document', { name: 'Prüfbericht' }],
  ['Please use only english characters in product or component name', { product_component_name: 'Öl', reference: 'é' }],
  ['Please use only english characters in reference', { reference: 'é' }],
  ['Please upload Image or Pdf', { ihmlib_pdf: '' }],
])('says "%s" of a document with %o', (mistake, entries) => {
  expect(mistakeIn({ ...ENTRIES, ...entries })).toBe(mistake);
});

it('stores a document with its files in the channel of its ship', async () => {
  const { library, stored, asked } = await libraryOf({ ship_reg_no: 'NON ZL CLASSED SHIP', ship_imo_no: '9412840' });
  await library.add('tern', { ...ENTRIES, ihmlib_pdf_screenshot: new ChosenFile('page.jpg') });
  const [[pdf], [image]] = [stored('pdf', '_id'), stored('image', '_id')];
  const channel = 'SHIP_9412840';
  expect(stored('ihm_library', 'channels', 'ship_id', 'ihmlib_pdf', 'ihmlib_pdf_screenshot')).toEqual([
    [channel, 'tern', ...(pdf ?? []), ...(image ?? [])],
  ]);
  expect(stored('pdf', 'channels', 'parent_doc_id', 'localpath')).toEqual([[channel, 'tern', 'note.pdf']]);
  expect(stored('image', 'channels', 'parent_doc_id', 'localpath')).toEqual([[channel, '9412840', 'page.jpg']]);
  expect(asked).toEqual(['tern']);
});

it('stores nothing for a ship without a number', async () => {
  const { library, stored, asked } = await libraryOf({ ship_reg_no: '', ship_imo_no: '' });
  expect(await library.add('tern', ENTRIES)).toBeInstanceOf(Refusal);
  expect([...stored('pdf', '_id'), ...stored('ihm_library', '_id'), ...asked]).toEqual([]);
});

it.each<[boolean, Partial<IhmLibraryModel>]>([
  [true, { ihmlib_image: 'seen' }],
  [true, { ihmlib_pdf: 'pdf', ihmlib_pdf_screenshot: 'sampled' }],
  [false, { ihmlib_pdf: 'pdf', ihmlib_image: '', ihmlib_pdf_screenshot: '' }],
  [false, { ihmlib_image: 'another' }],
])('knows whether a check shows a document (%s: %o)', async (isInUse, entry) => {
  const { library } = await libraryOf(
    {},
    { _id: 'v', type: 'visual_check', library_photo: 'seen' },
    { _id: 's', type: 'sample_check', library_photo: 'sampled' },
    { _id: 'none', type: 'sample_check', library_photo: '' },
  );
  expect(library.isInUse(entry as LibraryDocument)).toBe(isInUse);
});
