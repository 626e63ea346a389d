import { ProcurementManager, ResponsiblePerson, type ShipClientModel } from '../../models/ships/ship-client-model';
import { readable } from '../documents/readable';
import { isAssigned, mayInspect, mayMaintain } from './client-access';

const OLOF = ['olof', 'olof@norrland.example'];

const inCharge = (onBoard: string, procurement: string) => ({
  responsible_person: Object.assign(new ResponsiblePerson(), { email: onBoard }),
  procurement_manager: Object.assign(new ProcurementManager(), { email: procurement }),
});

it.each([
  ['the person on board, by login', inCharge('OLOF', ''), true],
  ['the procurement manager, by e-mail', inCharge('', 'Olof@Norrland.example'), true],
  ['somebody else', inCharge('ida', 'ida@norrland.example'), false],
  ['nobody in charge', inCharge('', ''), false],
  ['a client without people', {}, false],
])('lets the right people maintain the inventory: %s', (_who, client, expected) => {
  expect(mayMaintain(client, OLOF)).toBe(expected);
  expect(mayMaintain(client, ['', undefined])).toBe(false);
});

it.each([
  ['by login', ['ida', 'Olof'], { inspect: true, assigned: true }],
  ['with blanks around', [' olof '], { inspect: true, assigned: false }],
  ['by e-mail', ['ida', 'OLOF@norrland.example'], { inspect: true, assigned: false }],
  ['in a text of an older version', 'ida,olof', { inspect: true, assigned: true }],
  ['not at all', ['ida', ''], { inspect: false, assigned: false }],
  ['in no list', undefined, { inspect: false, assigned: false }],
  ['in nothing of any use', {} as string[], { inspect: false, assigned: false }],
  ['beside nothing', [null as never, 'olof'], { inspect: true, assigned: true }],
])('finds a user among those who are assigned: %s', (_how, assigned_to, expected) => {
  const client = readable({ type: 'i_client', assigned_to } as never) as ShipClientModel;
  expect({ inspect: mayInspect(client, OLOF), assigned: isAssigned(client, OLOF[0]) }).toEqual(expected);
  expect(mayInspect(client, ['', undefined]) || isAssigned(client, '')).toBe(false);
});
