import { documentsIn } from './bulk-reply';

const ONE = { _id: 'a', text: '--part' };
const OTHER = { _id: 'b' };

it.each([
  [
    'in parts',
    [
      `--part-7\r\nContent-Type: application/json\r\n\r\n${JSON.stringify(ONE)}`,
      '--part-7\r\nContent-Type: application/json; error="true"\r\n\r\n{"id":"gone","status":404}',
      `--part-7\r\nContent-Type: application/json\r\n\r\n${JSON.stringify(OTHER)}`,
      '--part-7--',
    ].join('\r\n'),
  ],
  ['as JSON', JSON.stringify({ results: [{ docs: [{ ok: ONE }] }, { docs: [{ error: {} }, { ok: OTHER }] }] })],
])('reads documents that come %s', (_, reply) => {
  expect(documentsIn(reply)).toEqual([ONE, OTHER]);
});
