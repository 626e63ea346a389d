import { ProcurementManager, ResponsiblePerson } from '../../models/ships/ship-client-model';
import { mayMaintain } from './maintenance-right';

const client = (onBoard: string, procurement: string) => ({
  responsible_person: Object.assign(new ResponsiblePerson(), { email: onBoard }),
  procurement_manager: Object.assign(new ProcurementManager(), { email: procurement }),
});

it.each([
  ['the person on board, by login', client('OLOF', ''), true],
  ['the procurement manager, by e-mail', client('', 'Olof@Norrland.example'), true],
  ['somebody else', client('ida', 'ida@norrland.example'), false],
  ['nobody in charge', client('', ''), false],
  ['a client without people', {}, false],
])('lets the right people maintain the inventory: %s', (_who, people, expected) => {
  expect(mayMaintain(people, ['olof', 'olof@norrland.example'])).toBe(expected);
  expect(mayMaintain(people, ['', undefined])).toBe(false);
});
