import { TestBed } from '@angular/core/testing';
import { StorageProvider } from '../device/storage';
import type { Reply } from '../server/reply';
import { WebServiceHelperProvider } from '../server/web-service-helper';
import { ShipRegisterProvider } from './ship-register';

const reason = (message: string) => expect.objectContaining({ message: expect.stringContaining(message) });
const UNKNOWN = reason('is not existing in Meridon');
const answer = (data?: unknown): Reply<object> => ({ ok: true, body: { response: { status: 'SUCCESS', data } } });
const failure = (more: object): Reply<object> => ({ ok: false, timedOut: false, ...more });

it.each([
  ['a ship', answer({ name: 'Skua' }), { name: 'Skua' }],
  ['nothing', answer(), UNKNOWN],
  ['an empty text', answer(''), UNKNOWN],
  ['an empty ship', answer({}), UNKNOWN],
  ['its reason', failure({ status: 400, body: { response: { message: 'Closed' } } }), reason('Closed')],
  ['that it is out of order', failure({ status: 500 }), undefined],
  ['no answer', failure({ timedOut: true }), reason('connection is slow or unavailable')],
  ['nothing at sea', failure({}), undefined],
])('the ship register tells %s', async (_, reply, told) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: StorageProvider, useValue: { get: async () => 'token' } },
      { provide: WebServiceHelperProvider, useValue: { CallRestWebServiceWithGet: async () => reply } },
    ],
  });
  expect(await TestBed.inject(ShipRegisterProvider).lookUp('ZL7')).toEqual(told);
});
