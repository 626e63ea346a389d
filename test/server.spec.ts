import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type IncomingMessage, request } from 'node:http';
import { readdir } from 'node:fs/promises';
import { expect, test as base } from '@playwright/test';
import { Credentials } from '../server/accounts.ts';
import { changed } from '../server/document.ts';
import type { Revision } from '../server/revisions.ts';
import { seedUsers } from '../server/sample-data/seed.ts';
import { type RunningServer, startServer } from '../server/server.ts';
import { readSharedSettings } from '../server/settings.ts';
import type { ShipFound } from '../server/ship-search.ts';
import { survey } from '../server/survey.ts';
import { call, logIn, openSession, openStore, pull } from './support/device.ts';

const test = base.extend<{ dataDir: string; server: RunningServer }>({
  dataDir: ({}, use, testInfo) => use(testInfo.outputPath('data')),
  server: async ({ dataDir }, use) => {
    const server = await startServer({ dataDir, seed: seedUsers });
    await use(server);
    await server.close();
  },
});

const TERN = 'SHIP_ZL41072'; // belongs to olof's company
const AMBER = 'SHIP_ZL50612'; // doesn't

test('hands out the documents that were asked for and may be read', async ({ server }) => {
  await server.documents.save([
    { _id: 'tern', type: 'ship', channels: TERN, inspections: ['tern-1'] },
    { _id: 'tern-1', type: 'inspection', channels: 'INSPECTION_tern-1' },
    { _id: 'amber', type: 'ship', channels: AMBER, inspections: ['amber-1'] },
    { _id: 'amber-1', type: 'inspection', channels: 'INSPECTION_amber-1' },
    { _id: 'login', type: 'user', channels: 'USER_login' },
  ]);
  const everything = ['USERPROFILE_emil', 'USERPROFILE_olof', TERN, AMBER, 'INSPECTION_tern-1', 'INSPECTION_amber-1'];
  const cases = [
    { username: 'emil', channels: everything, expected: ['amber', 'amber-1', 'profile-emil', 'tern', 'tern-1'] },
    { username: 'emil', channels: [AMBER], expected: ['amber'] },
    { username: 'olof', channels: everything, expected: ['profile-olof', 'tern', 'tern-1'] },
    { username: 'olof', channels: [AMBER], expected: [] },
  ];
  for (const { username, channels, expected } of cases) {
    const { gateway } = await openSession(server.url, username);
    const store = openStore();
    await pull(gateway, store, channels);
    const { rows } = await store.allDocs();
    expect(
      rows.map(({ id }) => id),
      `${username} asks for ${channels.join()}`,
    ).toEqual(expected);
  }
  const { gateway } = await openSession(server.url, 'olof');
  await expect(gateway.get('tern')).resolves.toMatchObject({ type: 'ship' });
  await expect(gateway.get('amber')).rejects.toMatchObject({ status: 404 });
});

test('tells a device what happened while it had fewer rights', async ({ server }) => {
  const { gateway } = await openSession(server.url, 'olof');
  const store = openStore();
  await server.documents.save([{ _id: 'location', channels: 'INSPECTION_tern-1' }]);
  await pull(gateway, store, ['INSPECTION_tern-1']);
  expect((await store.allDocs()).rows).toEqual([]);
  await server.documents.save([{ _id: 'tern', type: 'ship', channels: TERN, inspections: ['tern-1'] }]);
  await pull(gateway, store, ['INSPECTION_tern-1']);
  expect((await store.allDocs()).rows).toMatchObject([{ id: 'location' }]);
});

test('notes nothing for a device that has read another note', async ({ server }) => {
  const { gateway } = await openSession(server.url, 'emil');
  const { rev } = await gateway.put({ _id: '_local/device', token: 'first' });
  await gateway.put({ _id: '_local/device', _rev: rev, token: 'second' });
  for (const _rev of [undefined, rev, '0-7']) {
    await expect(gateway.put({ _id: '_local/device', _rev, token: 'late' })).rejects.toMatchObject({ status: 409 });
  }
  await expect(gateway.get('_local/device')).resolves.toMatchObject({ token: 'second' });
});

test('gives an owner no rights that the staff have not given', async ({ server }) => {
  const { documents, url } = server;
  await documents.save([
    { _id: 'tern', type: 'ship', channels: TERN, inspections: ['tern-1'] },
    { _id: 'tern-1', type: 'inspection', channels: 'INSPECTION_tern-1', ship_id: 'tern' },
    { _id: 'amber', type: 'ship', channels: AMBER, inspections: ['amber-1'] },
    { _id: 'amber-1', type: 'inspection', channels: 'INSPECTION_amber-1', ship_id: 'amber' },
  ]);
  const [olof, emil] = [await openSession(url, 'olof'), await openSession(url, 'emil')];
  const mine = openStore();
  const readable = async () => {
    const store = openStore();
    await pull(olof.gateway, store, [TERN, 'INSPECTION_tern-1', 'INSPECTION_tern-2', 'INSPECTION_amber-1']);
    return (await store.allDocs()).rows.map(({ id }) => id);
  };
  await pull(olof.gateway, mine, [TERN]);
  await mine.put({ ...(await mine.get('tern')), inspections: ['tern-1', 'tern-2', 'amber-1'] });
  await mine.replicate.to(olof.gateway);
  expect(await readable()).toEqual(['tern', 'tern-1']);
  // What they set up for his ship he reads, though he has sent the record that names it.
  await documents.save([{ _id: 'tern-2', type: 'inspection', channels: 'INSPECTION_tern-2', ship_id: 'tern' }]);
  expect(await readable()).toEqual(['tern', 'tern-1', 'tern-2']);

  // Nor when a surveyor's device sends on what the owner has written.
  const surveyors = openStore();
  await pull(emil.gateway, surveyors, [TERN]);
  await surveyors.put({ ...(await surveyors.get('tern')), last_sync: 'now' });
  await surveyors.replicate.to(emil.gateway);
  expect(await readable()).toEqual(['tern', 'tern-1', 'tern-2']);

  // Nor does he write where he may not read: devices of the staff would merge a second version of a foreign document with
  // the first, and a second profile would hide a surveyor's ships.
  const forgeries = [
    { _id: 'tern', channels: AMBER },
    { _id: 'tern', channels: 'SHIP_ZL99999' },
    { _id: 'amber', channels: TERN },
    { _id: 'planted', channels: AMBER },
    { _id: '0', type: 'user_profile', username: 'emil', channels: 'USERPROFILE_emil' },
  ];
  for (const forgery of forgeries) {
    const forger = openStore();
    await pull(olof.gateway, forger, [TERN]);
    await forger.put({ ...(await forger.get(forgery._id).catch(() => undefined)), ...forgery });
    const sending = forger.replicate.to(olof.gateway);
    await expect(sending, JSON.stringify(forgery)).rejects.toMatchObject({ status: 409 });
  }
  expect(await emil.gateway.get('amber', { open_revs: 'all' })).toMatchObject([{ ok: { channels: AMBER } }]);

  // Nor by the search for a ship that names foreign documents.
  await mine.put({ _id: 'bait', type: 'ship', channels: TERN, ship_reg_no: 'ZL41072', client: 'amber-1' });
  await mine.replicate.to(olof.gateway);
  const { data } = await call<ShipFound[]>(url, 'api/ship/fetchShipInfo', { search: 'ZL41072' }, olof.token);
  expect(data.map(({ shipClientModel }) => shipClientModel)).toContain('{}');
  expect(JSON.stringify(data)).not.toContain('INSPECTION_amber-1');
});

test('takes nothing that devices can not store: it would end the runs of all who work on the ship', async ({
  server,
}) => {
  const { server: database } = await openSession(server.url, 'olof');
  const sound = { _id: 'own', _rev: '1-a', _revisions: { start: 1, ids: ['a'] }, type: 'history', channels: TERN };
  const odd = [
    { channels: [TERN] },
    { type: {} },
    { _odd: true },
    { _removed: true },
    { _attachments: { photo: { stub: true } } },
    { name: { toString: '' } },
    { _rev: '1.5-a', _revisions: { start: 1.5, ids: ['a'] } },
    { _rev: '0-a', _revisions: { start: 0, ids: ['a'] } },
    { _revisions: { start: 1, ids: ['a', {}] } },
  ];
  const docs = [sound, ...odd.map((fields) => ({ ...sound, _id: 'odd', ...fields }))];
  const reply = await fetch(`${database.url}/_bulk_docs`, {
    method: 'POST',
    headers: { Authorization: `Basic ${btoa(`${database.username}:${database.password}`)}` },
    body: JSON.stringify({ new_edits: false, docs }),
  });
  const refusals = odd.map(() => ({ id: 'odd', error: 'bad_request', reason: 'Invalid revision.' }));
  expect(await reply.json()).toEqual([{ id: 'own', rev: '1-a' }, ...refusals]);
});

test('has owners follow their ships to the numbers that the staff give, and to no others', async ({ server }) => {
  const { documents, url } = server;
  await documents.save([{ _id: 'tern', type: 'ship', channels: TERN, inspections: [] }]);
  const [olof, emil] = [await openSession(url, 'olof'), await openSession(url, 'emil')];
  const change = async ({ gateway }: typeof olof, fields: object) => {
    const store = openStore();
    await pull(gateway, store, [TERN]);
    await store.put({ ...(await store.get('tern')), ...fields });
    await store.replicate.to(gateway);
  };
  await change(emil, { channels: 'SHIP_ZL41073' });
  await expect(change(olof, { channels: 'SHIP_ZL99999' })).rejects.toMatchObject({ status: 409 });
  await change(emil, { last_sync: 'now' });
  await documents.save([
    { _id: 'own', channels: 'SHIP_ZL41073' },
    { _id: 'foreign', channels: 'SHIP_ZL99999' },
  ]);
  await expect(olof.gateway.get('own')).resolves.toBeDefined();
  await expect(olof.gateway.get('foreign')).rejects.toMatchObject({ status: 404 });
});

test('tells those who follow a channel what has left it', async ({ server }) => {
  const { documents, url } = server;
  await documents.save([
    { _id: 'tern', type: 'ship', channels: TERN, inspections: [] },
    { _id: 'entry', type: 'ihm_library', channels: TERN, name: 'Gasket' },
  ]);
  const { gateway, token } = await openSession(url, 'dora');
  const [editor, follower] = [openStore(), openStore()];
  const move = async (id: string, channels: string) => {
    await editor.put({ ...(await editor.get(id)), channels });
    await editor.replicate.to(gateway);
  };
  for (const store of [editor, follower]) await pull(gateway, store, [TERN]);

  await move('tern', 'SHIP_ZL41073');
  await pull(gateway, follower, [TERN]);
  expect(await follower.get('tern')).toEqual(await editor.get('tern'));
  // Whoever works on the ship goes with it, and so does its owner.
  expect(documents.read('profile-emil')?.['user_channels']).toContain('SHIP_ZL41073');
  expect(documents.read('profile-ines')?.['user_channels']).toEqual([]);
  const owned = await call(url, 'api/shipdetails/loadShipsByLogin', { username: 'olof' }, token);
  expect(owned.data).toContainEqual({ registerNumber: 'ZL41073', imoNumber: '' });

  // Whoever may not read it there learns no more than that.
  await move('entry', AMBER);
  const { gateway: owners } = await openSession(url, 'olof');
  const [{ ok: entry }] = (await owners.get('entry', { open_revs: 'all' })) as [{ ok: object }];
  expect(Object.keys(entry).sort()).toEqual(['_id', '_removed', '_rev', '_revisions']);

  // Changed and moved at the same time: everybody has to see both, whichever channel they follow.
  await follower.put({ ...(await follower.get('tern')), flag: 'Sweden' });
  await follower.replicate.to(gateway);
  await move('tern', TERN);
  for (const store of [editor, follower]) await pull(gateway, store, [TERN]);
  const disputed = await editor.get('tern', { conflicts: true });
  expect(disputed._conflicts).toHaveLength(1);
  expect(await follower.get('tern', { conflicts: true })).toEqual(disputed);
});

test('brings devices that worked apart to the same documents', async ({ server }) => {
  const devices = await Promise.all(
    ['emil', 'tess'].map(async (username) => ({
      gateway: (await openSession(server.url, username)).gateway,
      store: openStore(),
    })),
  );
  const synchronise = async () => {
    for (const { gateway, store } of [...devices, ...devices]) {
      await pull(gateway, store, [TERN]);
      await store.replicate.to(gateway);
    }
  };
  const [emil, tess] = devices.map(({ store }) => store);
  if (!emil || !tess) throw new Error('Two devices are needed');

  await emil.bulkDocs(['shared', 'removed', 'kept'].map((_id) => ({ _id, channels: TERN })));
  await synchronise();
  await emil.remove(await emil.get('removed'));
  await emil.put({ ...(await emil.get('shared')), by: 'emil' });
  await tess.put({ ...(await tess.get('shared')), by: 'tess' });
  await synchronise();

  const content = (store: typeof emil) => store.allDocs({ include_docs: true, conflicts: true });
  expect((await content(emil)).rows.map(({ id }) => id)).toEqual(['kept', 'shared']);
  expect((await content(emil)).rows).toEqual((await content(tess)).rows);
  const shared = await tess.get('shared', { conflicts: true });
  expect(shared._conflicts).toHaveLength(1);

  // Whoever settles the conflict settles it for all.
  await tess.remove('shared', shared._conflicts?.[0] ?? '');
  await synchronise();
  expect(await emil.get('shared', { conflicts: true })).toEqual(await tess.get('shared'));
});

test('keeps documents, deletions and sessions over a restart', async ({ dataDir }) => {
  const before = await startServer({ dataDir, seed: seedUsers });
  const { token, gateway } = await openSession(before.url, 'emil');
  const store = openStore();
  await store.bulkDocs([
    { _id: 'kept', channels: TERN },
    { _id: 'removed', channels: TERN },
  ]);
  await store.replicate.to(gateway);
  await store.remove(await store.get('removed'));
  await store.replicate.to(gateway);
  await before.close();

  const after = await startServer({ dataDir, seed: () => Promise.reject(new Error('Must not seed again')) });
  expect((await call(after.url, 'api/syncInfo', {}, token)).code).toBe(200);
  const changes = (await openSession(after.url, 'tess')).gateway.changes({
    filter: 'sync_gateway/bychannel',
    query_params: { channels: TERN },
  });
  expect((await changes).results.slice(1)).toMatchObject([{ id: 'kept' }, { id: 'removed', deleted: true }]);
  await after.close();
});

test('loses nothing that it has confirmed when it is killed', async ({ dataDir }) => {
  const confirmed: string[] = [];
  for (let round = 0; round < 3; round++) {
    const program = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
      env: { ...process.env, DATA_DIR: dataDir, PORT: '0' },
    });
    const [output] = (await once(program.stdout, 'data')) as [Buffer];
    const { gateway } = await openSession(/http:\S+/.exec(String(output))?.[0] ?? '', 'emil');
    const store = openStore();
    await pull(gateway, store, [TERN]);
    for (const id of confirmed) await expect(store.get(id), id).resolves.toBeDefined();

    try {
      for (let written = 0; ; written++) {
        // At any moment of the writes that follow.
        if (written === 2) setTimeout(() => program.kill('SIGKILL'), Math.random() * 100);
        const { id } = await store.post({ channels: TERN });
        await store.replicate.to(gateway, { retry: false });
        confirmed.push(id);
      }
    } catch {
      // The server has gone.
    } finally {
      program.kill('SIGKILL');
    }
  }
  expect(confirmed.length).toBeGreaterThanOrEqual(6);
});

test('shows who asks for an expert, unless nobody could answer', async ({ server }) => {
  const { token } = await openSession(server.url, 'olof');
  const ask = (emailRequester: string) =>
    call(server.url, 'api/emailApi/sendEmail_v2', { shipName: 'Norrland Tern', emailRequester }, token);
  const terminal: unknown[][] = [];
  const { log } = console;
  console.log = (...line) => terminal.push(line);
  try {
    expect(await ask('olof@norrland.example')).toMatchObject({ status: 'SUCCESS' });
    expect(await ask('nobody')).toMatchObject({ code: 200, status: 'REFUSED' });
  } finally {
    console.log = log;
  }
  expect(terminal.map(String)).toEqual([expect.stringMatching(/expert[^]*Norrland Tern/)]);
});

test('turns away whoever is not signed in', async ({ server }) => {
  expect(await logIn(server.url, 'emil', 'wrong')).toMatchObject({
    code: 401,
    message: 'Invalid username or password.',
  });
  expect(await logIn(server.url, 'nobody')).toMatchObject({ code: 401 });
  expect(await call(server.url, 'api/login_v3', { username: 'emil', password: 'plain' })).toMatchObject({ code: 401 });

  const credentials = new Credentials('another secret');
  for (const token of [undefined, 'nonsense', 'é.é.é', credentials.issueToken('emil').token]) {
    expect(await call(server.url, 'api/syncInfo', {}, token), `token ${token}`).toMatchObject({ code: 401 });
  }
  for (const login of ['', 'emil:wrong', 'nobody:x']) {
    const headers = { Authorization: `Basic ${btoa(login)}` };
    expect((await fetch(`${server.url}/gateway/vantor`, { headers })).status, `login ${login}`).toBe(401);
  }
  const upload = await fetch(`${server.url}/filehandler/s3/upload/`, { method: 'POST', body: new FormData() });
  expect(upload.status).toBe(401);
});

test('lets nobody go on whose admission is withdrawn, until it is given again', async ({ server: { url } }) => {
  const [dora, nils] = [await openSession(url, 'dora'), await openSession(url, 'nils')];
  const answersTo = async () => {
    const headers = { Authorization: `Basic ${btoa(`${nils.server.username}:${nils.server.password}`)}` };
    const [sync, search] = [
      await call(url, 'api/syncInfo', {}, nils.token),
      await call(url, 'api/ship/fetchShipInfo', { search: 'ZL' }, nils.token),
    ];
    // It holds no file, for whoever gets as far as that.
    const upload = await fetch(`${url}/filehandler/s3/upload/`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${nils.token}`, filekey: 'app_images' },
      body: new FormData(),
    });
    return [(await fetch(nils.server.url, { headers })).status, sync.code, search.code, upload.status];
  };
  expect(await answersTo()).toEqual([200, 200, 200, 400]);
  await call(url, 'api/user_profile/deleteCBQualifUser', { username: 'nils' }, dora.token);
  expect(await answersTo()).toEqual([401, 403, 403, 403]);
  // The log-in has to be able to ask why.
  expect(await call(url, 'api/user_profile/getCBQualifUsers', undefined, nils.token)).toMatchObject({ code: 200 });
  const admission = { userName: 'nils', userType: ['2'] };
  await call(url, 'api/user_profile/createUpdateCBQualifUserProfile', admission, dora.token);
  expect(await answersTo()).toEqual([200, 200, 200, 400]);
});

test('answers strangers before it reads what they send', async ({ server }) => {
  const [announced, chunked] = [{ 'Content-Length': 60_000_000 }, { 'Transfer-Encoding': 'chunked' }];
  const cases = [
    ['gateway/vantor/_bulk_docs', announced, 401],
    ['gateway/vantor/_bulk_docs', chunked, 401],
    ['api/ship/fetchShipInfo', chunked, 401],
    ['filehandler/s3/upload', chunked, 401],
    ['survey/material/denied', chunked, 401],
    ['api/login_v3', announced, 413],
    ['api/login_v3', chunked, 413],
  ] as const;
  for (const [path, headers, status] of cases) {
    const stranger = request(`${server.url}/${path}`, { method: 'POST', headers });
    stranger.write(Buffer.alloc(100_000)); // and the rest never comes
    const [reply] = (await once(stranger, 'response')) as [IncomingMessage];
    expect(reply.statusCode, path).toBe(status);
    stranger.destroy();
  }
});

test('tokens expire', () => {
  const credentials = new Credentials('secret');
  expect(credentials.userOf(credentials.issueToken('emil').token)).toBe('emil');
  expect(credentials.userOf(credentials.issueToken('emil', Date.now() - 1).token)).toBeUndefined();
});

test('keeps files under their keys, and inside its folder', async ({ server, dataDir }) => {
  const { token } = await openSession(server.url, 'emil');
  const upload = async (filekey: string, name: string, content = 'picture') => {
    const body = new FormData();
    body.append('file', new Blob([content]), name);
    const headers = { filekey, Authorization: `Bearer ${token}` };
    return (await fetch(`${server.url}/filehandler/s3/upload/`, { method: 'POST', headers, body })).status;
  };
  const read = async (path: string) => {
    const reply = await fetch(`${server.url}/${path}`);
    return reply.ok ? reply.text() : reply.status;
  };

  for (const name of ['thumb_1.jpg', 'a+b & c%.jpg', 'café.pdf', 'Łódź.pdf']) {
    expect(await upload('app_images', name, name)).toBe(200);
    expect(await read(`filehandler/s3/fetch?filekey=app_images/${escape(name)}`)).toBe(name);
    expect(await read(`storage/zl-ihm-prod/app_images/${encodeURIComponent(name)}`)).toBe(name);
  }

  // Whoever had no answer sends it again; nobody puts another picture in its place.
  expect([await upload('app_images', 'a.jpg'), await upload('app_images', 'a.jpg')]).toEqual([200, 200]);
  expect(await upload('app_images', 'a.jpg', 'forged')).toBe(409);
  expect(await read('filehandler/s3/fetch?filekey=app_images/a.jpg')).toBe('picture');

  const files = await readdir(dataDir, { recursive: true });
  for (const folder of ['..', '../zl-maintenance', '/tmp', 'app_images/../../..']) {
    expect(await upload(folder, 'escaped.txt'), folder).toBe(400);
  }
  expect(await readdir(dataDir, { recursive: true })).toEqual(files);
  for (const key of [
    '../../database/CURRENT',
    escape('../../database/CURRENT'),
    '/etc/hostname',
    'app_images',
    '%00',
  ]) {
    expect(await read(`filehandler/s3/fetch?filekey=${key}`), key).toBe(404);
    expect(await read(`storage/zl-ihm-prod/${encodeURIComponent(key)}`), key).toBe(404);
  }
});

test('takes hundreds of channels in one address, and refuses what is too large', async ({ server }) => {
  const { gateway, token } = await openSession(server.url, 'emil');
  const channels = Array.from({ length: 5000 }, () => `INSPECTION_${crypto.randomUUID()}`);
  await server.documents.save([{ _id: 'last', channels: channels.at(-1) }]);
  const store = openStore();
  await pull(gateway, store, channels);
  expect((await store.allDocs()).rows).toMatchObject([{ id: 'last' }]);

  const username = 'x'.repeat(17 * 1024 * 1024);
  expect(await call(server.url, 'api/syncInfo', { username }, token)).toMatchObject({ code: 413 });
});

test('answers what the application looks up', async ({ dataDir }) => {
  const server = await startServer({ dataDir });
  const { token, parameters } = await openSession(server.url, 'emil');
  const cases: [path: string, body: object, data: unknown][] = [
    ['api/qualif/qualifUserCheckV2', { username: 'tess' }, ['EXPERT', 'MANAGER']],
    ['api/qualif/qualifUserCheckV2', { username: 'nils' }, []],
    ['api/util/getLoginByEmail', { email: ' Mara@zelmar.example ' }, 'mara'],
    ['api/util/getLoginByEmail', { email: 'nobody@zelmar.example' }, ''],
    ['api/ship/fetchShipInfo', { search: ' ' }, null],
  ];
  for (const [path, body, data] of cases)
    expect(await call(server.url, path, body, token), path).toMatchObject({ data });
  const { data: ships } = await call(server.url, 'api/shipdetails/loadShipsByLogin', { username: 'olof' }, token);
  expect(ships).toContainEqual({ imoNumber: '9412840', registerNumber: 'ZL41072' });
  expect(await call(server.url, 'api/util/getLoginByEmail', {}, token)).toMatchObject({ code: 400, status: 'ERROR' });

  const register = 'api/shipdetails/load';
  expect(await call(server.url, `${register}/zl64318`, undefined, token)).toMatchObject({
    data: { registerNumber: 'ZL64318', name: 'Norrland Skua', deliveryDate: '2014-06-11T00:00:00' },
  });
  for (const number of ['ZL00000', encodeURIComponent('NON ZL CLASSED SHIP'), 'a%2Fb']) {
    const unknown = await call(server.url, `${register}/${number}`, undefined, token);
    expect(unknown, number).toEqual({ code: 200, status: 'SUCCESS', message: '', data: '' });
  }

  // A ship that nobody works on.
  const search = { search: 'halcyon' };
  const { data: found } = await call<ShipFound[]>(server.url, 'api/ship/fetchShipInfo', search, token);
  expect(found).toHaveLength(1);
  const ship = JSON.parse(found[0]?.shipCreationModel ?? '') as { inspections: object[] };
  expect(ship.inspections).toMatchObject([{ type: 'inspection', status: 1 }]);
  expect(ship.inspections[0]).toHaveProperty('timestamp');

  // An owner finds his own ships alone.
  const owner = await openSession(server.url, 'olof');
  const foreign = await call(server.url, 'api/shipdetails/loadShipsByLogin', { username: 'grace' }, owner.token);
  expect(foreign).toMatchObject({ code: 403 });
  for (const [text, count] of [
    ['norrland', 3],
    ['calder', 0],
  ] as const) {
    const own = await call<ShipFound[]>(server.url, 'api/ship/fetchShipInfo', { search: text }, owner.token);
    expect(own.data ?? [], text).toHaveLength(count);
  }

  const { APP_UPDATE_USER, APP_UPDATE_PASSWORD } = readSharedSettings();
  const askForUpdate = (login: string) =>
    fetch(`${server.url}/fmd/appinfo/getLatestVersion.json`, {
      method: 'POST',
      headers: { Authorization: `Basic ${btoa(login)}` },
    });
  expect((await askForUpdate('someone:else')).status).toBe(401);
  const update: unknown = await (await askForUpdate(`${APP_UPDATE_USER}:${APP_UPDATE_PASSWORD}`)).json();
  expect(update).toMatchObject({ data: { a_force: 0 } });
  const ticker: unknown = await (await fetch(`${server.url}/storage/zl-maintenance/${parameters.param5}`)).json();
  expect(ticker).toMatchObject({ isTickerEnable: false });
  await server.close();
});

test('hands ships over, and tells why it will not', async ({ dataDir }) => {
  const server = await startServer({ dataDir });
  const { documents, url } = server;
  const tokens: Record<string, string> = {};
  for (const username of ['dora', 'emil', 'mara', 'olof']) tokens[username] = (await openSession(url, username)).token;
  const ask = (username: string, path: string, body: object) => call(url, `api/ship/${path}`, body, tokens[username]);
  const workersOn = (ship: string) =>
    documents.ofType('ship_assignment').flatMap(({ shipid, user_id, status }) => {
      return shipid === ship && status === 0 ? [user_id] : [];
    });
  const toInes = { assignToEmail: 'ines@zelmar.example' };

  const heron = { shipId: 'norrland-heron', fromUsername: 'emil' };
  const jade = { shipId: 'calder-jade', fromUsername: 'tess' };
  const refused: [username: string, path: string, body: object, message: string][] = [
    ['emil', 'assignShip', { ...jade, ...toInes }, 'You can only hand over your own ships.'],
    [
      'dora',
      'assignShip',
      { ...jade, ...toInes, fromUsername: 'emil' },
      'Calder Jade is not assigned to emil any more.',
    ],
    ['dora', 'assignShip', { ...jade, ...toInes, shipId: 'gone' }, 'The ship is not on the server any more.'],
    ['dora', 'assignShip', { ...heron, assignToEmail: 'emil@zelmar.example' }, 'assigned to Emil Haas already'],
    ['dora', 'assignShip', { ...heron, assignToEmail: 'nobody@zelmar.example' }, 'no IHM Expert or IHM Manager'],
    ['dora', 'assignShip', { ...heron, assignToEmail: 'olof@norrland.example' }, 'no IHM Expert or IHM Manager'],
    ['dora', 'assignShip', { ...heron, assignToEmail: 'jonas@harbourlabs.example' }, 'no IHM Expert or IHM Manager'],
    ['mara', 'unassignShipFromUser', { docId: 'calder-jade-ines' }, 'not assigned to the ship any more'],
  ];
  for (const [username, path, body, message] of refused) {
    const answer = await ask(username, path, body);
    expect(answer).toMatchObject({ code: 200, status: 'REFUSED', message: expect.stringContaining(message) });
  }
  expect(await ask('olof', 'getUserShipsInfo', { userEmail: 'emil@zelmar.example' })).toMatchObject({ code: 403 });
  expect(await ask('olof', 'assignShip', { ...heron, ...toInes, fromUsername: 'olof' })).toMatchObject({ code: 403 });

  // One ship, by its own expert: the channel goes along, and the document that ends stays where both find it.
  const ended = documents.read('norrland-heron-emil');
  const handedOver = await ask('emil', 'assignShip', { ...heron, ...toInes });
  expect(handedOver).toMatchObject({ code: 200, status: 'SUCCESS', message: 'Assigned to Ines Duarte.' });
  expect(workersOn('norrland-heron')).toEqual(['dora', 'ines']);
  expect(documents.read('norrland-heron-emil')).toMatchObject({ status: 1, channels: ended?.channels });
  expect(documents.read('profile-ines')).toMatchObject({ user_channels: ['SHIP_ZL38841'] });

  // A manager hands over what they have looked up, although they work on one of these ships themselves.
  const { data } = await ask('mara', 'getUserShipsInfo', { userEmail: 'tess@zelmar.example' });
  const ships = (data as ShipFound[]).map(({ shipCreationModel }) => JSON.parse(shipCreationModel) as { uid: string });
  expect(ships).toHaveLength(6);
  const some = { shipIds: ['norrland-tern', 'calder-jade'], fromUsername: 'mara', ...toInes };
  expect(await ask('mara', 'assignMultiShips', some)).toMatchObject({ status: 'SUCCESS' });
  expect(workersOn('norrland-tern')).toEqual(['dora', 'emil', 'mara', 'ines']);
  expect(workersOn('calder-jade')).toEqual(['dora', 'ines']);
  // All or none: one of them has gone already.
  const again = { ...some, shipIds: ['stella-serena', 'calder-jade'] };
  expect(await ask('mara', 'assignMultiShips', again)).toMatchObject({ status: 'REFUSED' });
  expect(workersOn('stella-serena')).toEqual(['dora', 'mara', 'tess']);

  const assignToEmails = ['emil@zelmar.example', 'ines@zelmar.example', 'nobody@zelmar.example'];
  expect(await ask('mara', 'assignShipToMultiUsers', { shipId: 'calder-jade', assignToEmails })).toMatchObject({
    data: {
      assignmentStatus: [
        'emil@zelmar.example##@##0##@##Assigned to Emil Haas.',
        'ines@zelmar.example##@##1##@##Calder Jade is assigned to Ines Duarte already.',
        expect.stringContaining('nobody@zelmar.example##@##1##@##'),
      ],
    },
  });
  for (const [docId, status] of [
    ['calder-jade-emil', 'SUCCESS'],
    ['calder-jade-dora', 'SUCCESS'],
    ['calder-jade-ines', 'REFUSED'],
  ]) {
    expect(await ask('mara', 'unassignShipFromUser', { docId }), docId).toMatchObject({ status });
  }
  expect(workersOn('calder-jade')).toEqual(['ines']);
  await server.close();
});

test('keeps the list of non-qualified users', async ({ server }) => {
  const { token } = await openSession(server.url, 'dora');
  const ask = (path: string, body: object) => call<string>(server.url, `api/user_profile/${path}`, body, token);
  const jonas = { username: 'jonas', status: 0, user_type_qualif: [2, 3] };

  const added = await ask('createUpdateCBQualifUserProfile', { userName: 'jonas', userType: ['2', '3'], status: 0 });
  expect(added.status).toBe('SUCCESS');
  expect(JSON.parse(added.data)).toMatchObject({ users: [jonas, { username: 'nils' }] });
  const refused = await ask('createUpdateCBQualifUserProfile', { userName: 'olof', userType: ['2'], status: 0 });
  expect(refused).toMatchObject({ status: 'REFUSED', data: added.data });

  const removed = await ask('deleteCBQualifUser', { username: 'jonas' });
  expect(JSON.parse(removed.data)).toMatchObject({ users: [{ ...jonas, status: 1 }, { username: 'nils' }] });
  expect(await ask('deleteCBQualifUser', { username: 'jonas' })).toMatchObject({
    status: 'REFUSED',
    data: removed.data,
  });

  const session = await openSession(server.url, 'mara');
  const forbidden = await call(server.url, 'api/user_profile/deleteCBQualifUser', { username: 'nils' }, session.token);
  expect(forbidden).toMatchObject({ code: 403 });
});

test('lets somebody play the review of a modification', async ({ dataDir }) => {
  const { url, documents, close } = await startServer({ dataDir });
  const ask = async (login: string, path = '', body?: string) => {
    const headers = { Authorization: `Basic ${btoa(login)}` };
    const reply = await fetch(`${url}/survey${path}`, { headers, method: body === undefined ? 'GET' : 'POST', body });
    return reply.ok ? reply.text() : reply.status;
  };
  for (const login of ['olof:vantor', 'dora:wrong']) expect(await ask(login), login).toBe(401);

  const [waiting = ''] = String(await ask('dora:vantor')).split('\n');
  const [material = '', , state] = waiting.split(/ {2}/);
  expect(state).toBe('Ready for ZL survey');
  const history = `${material}-modification-history`;

  expect(await ask('dora:vantor', `/${material}/review`, '')).toBe('Done.\n');
  expect(documents.read(material)).toMatchObject({
    last_modification_status: 4,
    last_history_status: 3,
    changed_at: { last_modification_status: expect.any(Number) },
  });
  expect(documents.read(history)).toMatchObject({ modification_status: 4, soc_id: expect.stringMatching(/^SJ-\d+$/) });
  await survey(documents, material, 'denied', 'The photo is blurred.');
  expect(documents.read(material)).toMatchObject({ last_modification_status: 5, last_history_status: 7 });
  expect(documents.read(history)).toMatchObject({ modification_status: 5, reason: 'The photo is blurred.' });
  expect(await ask('dora:vantor', `/${material}/validated`, ''), 'it has been decided').toBe(404);

  const [next = ''] = String(await ask('dora:vantor')).split('  ');
  expect(await ask('dora:vantor', `/${next}/denied`, ''), 'without a reason').toBe(400);
  const inspection = String(documents.read(next)?.['inspection_id']);
  for (const [priority, major, minor] of [
    [1, 1, 0],
    [0, 1, 1],
  ]) {
    const record = documents.read(`${next}-modification-history`);
    await documents.change(() => [changed(record as Revision, { priority, modification_status: 4 })]);
    expect(await ask('dora:vantor', `/${next}/validated`, '')).toBe('Done.\n');
    expect(documents.read(inspection)).toMatchObject({
      last_modification_priority: priority,
      last_inspection_Number_version: major,
      last_minor_revision_number: minor,
    });
  }
  await close();
});

test('makes whoever guesses a password wait', async ({ server }) => {
  const guesses = await Promise.all(Array.from({ length: 20 }, (_, guess) => logIn(server.url, 'emil', `${guess}`)));
  expect(guesses.filter(({ code }) => code === 401)).toHaveLength(6);
  expect(guesses.filter(({ code }) => code === 429)).toHaveLength(14);
  expect(await logIn(server.url, 'emil')).toMatchObject({ code: 429 });
  expect(await logIn(server.url, 'tess')).toMatchObject({ code: 200 });
  await expect.poll(async () => (await logIn(server.url, 'emil')).code).toBe(200);
  expect(await logIn(server.url, 'emil', 'wrong')).toMatchObject({ code: 401 });
});

test('sends little, and nothing twice that never changes', async ({ server }) => {
  const headersOf = async (path: string, headers = {}) => (await fetch(`${server.url}/${path}`, { headers })).headers;
  const page = await (await fetch(server.url)).text();
  const [script = ''] = /main-\w+\.js/.exec(page) ?? [];
  const [part = ''] = /chunk-[\w-]+\.js/.exec(await (await fetch(`${server.url}/${script}`)).text()) ?? [];
  for (const path of [script, part]) expect((await headersOf(path)).get('Cache-Control'), path).toContain('immutable');
  for (const path of ['', 'assets/settings.json', 'main-00000000.js']) {
    expect((await headersOf(path)).get('Cache-Control'), path).toBe('no-cache');
  }
  const { username, password } = (await openSession(server.url, 'emil')).server;
  const changes = await headersOf('gateway/vantor/_changes', {
    Authorization: `Basic ${btoa(`${username}:${password}`)}`,
  });
  expect(changes.get('Content-Encoding')).toBe('gzip');
});

test('names its addresses as browsers know them when a proxy speaks HTTPS in its place', async ({ server }) => {
  const { token } = await openSession(server.url, 'emil');
  const reply = await fetch(`${server.url}/api/syncInfo`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${token}`, 'X-Forwarded-Proto': 'https' },
  });
  const { response } = (await reply.json()) as { response: { data: { param4: string } } };
  expect(response.data.param4).toBe(`${server.url.replace('http:', 'https:')}/`);
});

test('lets a test answer, or cut, any exchange', async ({ server }) => {
  server.intercept = ({ url }) => {
    if (url.endsWith('/busy')) return new Response('Later', { status: 503 });
    return url.endsWith('/cut') ? Response.error() : undefined;
  };
  expect((await fetch(`${server.url}/busy`)).status).toBe(503);
  await expect(fetch(`${server.url}/cut`)).rejects.toThrow();
  expect((await fetch(`${server.url}/api/syncInfo`)).status).toBe(401);
});
