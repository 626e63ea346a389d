import { TestBed } from '@angular/core/testing';
import { NON_ZL_SHIP } from '../../models/app-constants/document-types';
import { ShipViewModel } from '../../models/ships/ship-view-model';
import { storeInspection } from '../inspections/test-inspection';
import { Refusal } from '../server/refusal';
import { ServerCalls } from '../server/server-calls';
import { procurementManagerOf, responsiblePersonOf } from './client-people';
import { ResponsiblePersonProvider } from './responsible-person';

const CONTACT = { contact_name: 'Olof Berg', contact: 'olof@norrland.example', telephone_number: '+46' };
const asPerson = { full_name: 'Olof Berg', email: 'olof@norrland.example', phone_number: '+46' };
const NOBODY = { full_name: '', email: '', phone_number: '', cdt: '', mdt: '' };
const IDA = { ...NOBODY, full_name: 'Ida Holm', position: 'Chief mate', cdt: '2024-01-01 08:00:00' };

it.each([
  ['who is known by name only', IDA, { ...asPerson, full_name: 'Ida Holm', position: 'Chief mate' }],
  ['nobody', undefined, { ...asPerson, position: '' }],
  ['"null", as older documents have it', 'null', { ...asPerson, position: '' }],
])('shows the contact for what is missing of a person on board: %s', (_who, responsible_person, expected) => {
  expect(responsiblePersonOf({ ...CONTACT, responsible_person } as object)).toEqual(expected);
});

it('shows the contact as procurement manager only when there is none', () => {
  expect(procurementManagerOf(CONTACT)).toEqual(asPerson);
  expect(procurementManagerOf({ ...CONTACT, procurement_manager: NOBODY })).toMatchObject({ full_name: '', email: '' });
});

describe('ResponsiblePersonProvider', () => {
  const ask = vi.fn();

  async function setUp(client: object) {
    TestBed.configureTestingModule({ providers: [{ provide: ServerCalls, useValue: { ask, list: ask } }] });
    const { read } = await storeInspection([{ _id: 'c', type: 'i_client', ...CONTACT, ...client }]);
    return { people: TestBed.inject(ResponsiblePersonProvider), read };
  }

  it('nominates people without touching what others have changed', async () => {
    const { people, read } = await setUp({ responsible_person: IDA });
    await people.createNewOrUpdateResponsiblePerson({ email: ' Ida@norrland.example' }, 'c');
    await people.createNewOrUpdateProcurementManager({ full_name: 'Per Lund' }, 'c');
    const now = expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/);
    expect(await read('c', 'contact', 'responsible_person', 'procurement_manager')).toEqual([
      CONTACT.contact,
      { ...IDA, email: ' Ida@norrland.example', phone_number: '+46', mdt: now },
      { ...asPerson, full_name: 'Per Lund', cdt: now, mdt: now },
    ]);
    expect(await people.createNewOrUpdateResponsiblePerson({ email: 'a' }, 'missing')).toBe('deleted');
    expect(await people.getClientData('missing')).toBe('nodata');
  });

  it.each([
    ['a classed ship by its register number', 'ZL1', ['olof', [{ registerNumber: 'ZL1', imoNumber: '9' }]], true],
    ['letter by letter', 'zl1', ['olof', [{ registerNumber: 'ZL1' }]], false],
    ['any other ship by its IMO number', NON_ZL_SHIP, ['olof', [{ imoNumber: '7' }]], true],
    ['nothing without a number', '', ['olof', [{ registerNumber: '', imoNumber: '' }]], false],
    ['nothing for an unknown address', 'ZL1', [''], false],
    ['nothing while the server is silent', 'ZL1', [new Refusal('slow')], false],
  ])('recognises %s', async (_what, shipRegno, answers, expected) => {
    const { people } = await setUp({});
    ask.mockReset();
    for (const answer of answers) ask.mockResolvedValueOnce(answer);
    const ship = Object.assign(new ShipViewModel(), { shipRegno, shipIMONo: shipRegno && '7' });
    expect(await people.isShipOf('olof@norrland.example', ship)).toBe(expected);
    expect(ask).toHaveBeenCalledTimes(answers.length);
  });
});
