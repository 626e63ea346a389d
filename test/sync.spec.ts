import { type Page, expect, test as base } from '@playwright/test';
import { changed } from '../server/document.ts';
import type { Revision } from '../server/revisions.ts';
import { logIn } from './support/device.ts';
import { SHIP_CHANNEL, loseStore, openDevice, signIn, synchronise } from './support/sync-device.ts';
import { SyncServer, cut, passOn } from './support/sync-server.ts';

const test = base.extend<{ keepsBranches: boolean; server: SyncServer; devices: [Page, Page] }>({
  keepsBranches: [true, { option: true }],
  server: async ({ keepsBranches }, use, testInfo) => {
    const server = new SyncServer(testInfo.outputPath('data'), { keepsBranches });
    await server.start();
    await use(server);
    await server.stop();
  },
  /** Of two surveyors who work on the same inspection. */
  devices: async ({ browser, server }, use) => {
    await server.documents.save([ship('ZL41072', ['inspection'])]);
    const open = async (username: string) => openDevice(await browser.newContext(), server.url, username);
    await use([await open('emil'), await open('tess')]);
  },
});

const ship = (number: number | string, inspections: string[] = []) => ({
  _id: `ship-${number}`,
  type: 'ship',
  channels: `SHIP_${number}`,
  ship_reg_no: `${number}`,
  inspections,
});

const records = (count: number, inspection: string) =>
  Array.from({ length: count }, (_, number) => ({
    _id: `${inspection}-${number}`,
    type: 'history',
    channels: `INSPECTION_${inspection}`,
  }));

const record = (_id: string, fields: object = {}) => ({
  _id,
  type: 'history',
  channels: 'INSPECTION_inspection',
  cdt: '2027-01-01 08:00:00',
  ...fields,
});

/** Each in turn, until all know everything. */
async function exchange(...pages: Page[]): Promise<void> {
  for (const page of [...pages, ...pages, ...pages]) {
    expect(await synchronise(page, SHIP_CHANNEL)).toMatch(/^(part1complete,)?complete$/);
  }
}

const read = (page: Page, id: string) => page.evaluate((id) => window.app.database.getRecordById(id), id);

/** Sets the fields, so many times; each time `count` says how often. */
const change = (page: Page, id: string, fields: object, times = 1) =>
  page.evaluate(
    async ([id, fields, times]) => {
      for (let count = 1; count <= times; count++) await window.app.database.changeDocument(id, { ...fields, count });
    },
    [id, fields, times] as const,
  );

const numberOfDocuments = (page: Page) => page.evaluate(() => window.app.database.allDbRecord.length);

test('the first run brings every inspection, and ends when the screens can see it', async ({ context, server }) => {
  const numbers = Array.from({ length: 40 }, (_, number) => String(number).padStart(200, '0'));
  const addresses: string[] = [];
  server.onExchange = ({ url }) => void addresses.push(url);
  await server.documents.save([
    {
      _id: 'profile-emil',
      type: 'user_profile',
      username: 'emil',
      channels: 'USERPROFILE_emil',
      user_channels: numbers.map((number) => `SHIP_${number}`),
    },
    ...numbers.flatMap((number) => [ship(number, [`inspection-${number}`]), ...records(10, `inspection-${number}`)]),
  ]);
  const page = await openDevice(context, server.url, 'emil');
  const seen = page.evaluate(
    () =>
      new Promise((resolve) =>
        window.app.events.subscribe('synccallback', () => resolve(window.app.database.allDbRecord.length)),
      ),
  );
  expect(await synchronise(page)).toBe('complete');
  expect(await seen).toBe(1 + 40 + 400);
  // Servers and proxies refuse addresses of more than 8 kB.
  expect(Math.max(...addresses.map(({ length }) => length))).toBeLessThan(8000);
});

test('a run goes on from where the connection broke', async ({ context, server }) => {
  await server.documents.save([ship('ZL41072', ['long']), ...records(2500, 'long')]);
  const page = await openDevice(context, server.url, 'emil');
  const asked: string[] = [];
  let failing = true;
  server.onExchange = async (request) => {
    if (!request.url.includes('_bulk_get')) return undefined;
    const { docs } = (await request.clone().json()) as { docs: { id: string }[] };
    if (failing && asked.length > 1000) return cut();
    asked.push(...docs.map(({ id }) => id));
    return undefined;
  };
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('internetError');
  expect(await numberOfDocuments(page)).toBeGreaterThan(1000);
  failing = false;
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  expect(await numberOfDocuments(page)).toBe(2501);
  expect(asked.length).toBe(new Set(asked).size);
});

test('a run misses nothing that others save while it asks for a new inspection', async ({ context, server }) => {
  await server.documents.save([ship('ZL41072', ['inspection']), record('changed')]);
  const page = await openDevice(context, server.url, 'emil');
  await synchronise(page, SHIP_CHANNEL);
  const begun = record('begun', { channels: 'INSPECTION_new' });
  await server.documents.save([ship('ZL41072', ['new', 'inspection']), begun]);
  server.onExchange = async ({ url }) => {
    if (!url.includes('INSPECTION_new')) return undefined;
    server.calm();
    await server.documents.save([record('changed', { remarks: 'Painted over' }), { ...begun, remarks: 'Planned' }]);
    return undefined;
  };
  await synchronise(page, SHIP_CHANNEL);
  expect(await read(page, 'changed')).toMatchObject({ remarks: 'Painted over' });
});

test('a run with nothing new asks for the same, however many documents there are', async ({ context, server }) => {
  const page = await openDevice(context, server.url, 'emil');
  const requestsOfNextRun = async () => {
    const requests: string[] = [];
    let size = 0;
    server.onExchange = async (request) => {
      requests.push(`${request.method} ${new URL(request.url).pathname}`);
      size += request.url.length + (await request.clone().text()).length;
      return undefined;
    };
    expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
    server.calm();
    return { requests, size };
  };
  await server.documents.save([ship('ZL41072', ['growing']), ...records(5, 'growing')]);
  await synchronise(page, SHIP_CHANNEL);
  const few = await requestsOfNextRun();
  await server.documents.save(records(2000, 'growing'));
  await synchronise(page, SHIP_CHANNEL);
  const many = await requestsOfNextRun();
  expect(many.requests.length).toBeLessThanOrEqual(few.requests.length);
  const readNotes = few.requests.filter((request) => request.startsWith('GET') && request.includes('_local'));
  expect(readNotes.length).toBe(new Set(readNotes).size);
  expect(many.size).toBeLessThan(few.size + 1000);
});

test('documents that the server refuses are offered again, by the next page too', async ({ context, server }) => {
  await server.documents.save([ship('ZL41072', ['inspection'])]);
  let page = await openDevice(context, server.url, 'emil');
  await synchronise(page, SHIP_CHANNEL);
  await page.evaluate(async () => {
    for (const _id of ['refused', 'taken']) {
      await window.app.database.createDocument({ _id, type: 'history' }, 'inspection');
    }
  });
  server.onExchange = async (request) => {
    if (!request.url.includes('_bulk_docs')) return undefined;
    const { docs } = (await request.clone().json()) as { docs: { _id: string }[] };
    const taken = docs.filter(({ _id }) => _id !== 'refused');
    await passOn(request, JSON.stringify({ docs: taken, new_edits: false }));
    return Response.json(taken.length < docs.length ? [{ id: 'refused', error: 'forbidden' }] : []);
  };
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('internetError');
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('internetError');
  expect([server.documents.get('taken'), server.documents.get('refused')]).toEqual([expect.anything(), undefined]);

  await page.close();
  page = await openDevice(context, server.url, 'emil');
  server.calm();
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  expect(server.documents.get('refused')).toBeDefined();
});

test('a server that is restored from a backup gets again what it has lost', async ({ context, server }) => {
  await server.documents.save([ship('ZL41072', ['inspection'])]);
  const page = await openDevice(context, server.url, 'emil');
  const record = async (_id: string) => {
    await page.evaluate((_id) => window.app.database.createDocument({ _id, type: 'history' }, 'inspection'), _id);
    expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  };
  await record('before');
  await server.backUp();
  // Somebody else's, which this device only receives.
  await server.documents.save(records(1, 'inspection'));
  await record('after');

  await server.restore();
  expect(server.documents.get('after')).toBeUndefined();
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  expect(server.documents.get('after')).toBeDefined();
  expect(server.documents.get('inspection-0')).toBeDefined();
});

test('a push that breaks off counts for nothing when the server is restored', async ({ context, server }) => {
  await server.documents.save([ship('ZL41072', ['inspection'])]);
  const page = await openDevice(context, server.url, 'emil');
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  await server.backUp();
  const create = (_id: string) =>
    page.evaluate((_id) => window.app.database.createDocument({ _id, type: 'history' }, 'inspection'), _id);
  await create('first');
  let hasSent = false;
  server.onExchange = async ({ url }) => {
    if (hasSent) return cut();
    hasSent = url.includes('_bulk_docs');
    if (hasSent) await create('second');
    return undefined;
  };
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('internetError');
  expect(server.documents.get('first')).toBeDefined();

  await server.restore();
  server.calm();
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  for (const id of ['first', 'second']) expect(server.documents.get(id), id).toBeDefined();
});

test('what an earlier version has passed over is sent', async ({ context, server }) => {
  await server.documents.save([ship('ZL41072', ['inspection'])]);
  const page = await openDevice(context, server.url, 'emil');
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  await page.evaluate(async () => {
    const { database } = window.app;
    await database.createDocument({ _id: 'passed over', type: 'history' }, 'inspection');
    const { username, url } = database.remotedb ?? {};
    const _id = `_local/offered ${username} at ${url}`;
    await database.ask(async (store) => {
      const note = (await store.get(_id)) as unknown as { marks: { token: string }[] };
      const marks = note.marks.map(({ token }) => ({ token, reached: { position: 1000, refused: {} } }));
      return store.put({ ...note, _id, type: 'checkpoint', marks } as never);
    }, 'fail');
  });
  await page.close();
  expect(await synchronise(await openDevice(context, server.url, 'emil'), SHIP_CHANNEL)).toBe('complete');
  expect(server.documents.get('passed over')).toBeDefined();
});

test('what somebody adds to a ship goes along with its new number', async ({ devices: [emil, tess], server }) => {
  await exchange(emil, tess);
  const add = (name: string) =>
    tess.evaluate(async (name) => {
      const picture = { _id: `picture of ${name}`, type: 'image', parent_doc_id: 'ZL41072' };
      const entry = { _id: name, type: 'ihm_library', ship_id: 'ship-ZL41072', ihmlib_pdf_screenshot: picture._id };
      await window.app.database.writeTogether([
        { create: picture, parent: 'ZL41072', owner: 'ship' },
        { create: entry, parent: 'ZL41072' },
      ]);
    }, name);
  await emil.evaluate(() => window.app.database.writeTogether([{ move: 'ship-ZL41072', channel: 'SHIP_ZL41073' }]));
  // Nobody else knows the number yet.
  await add('first');
  await exchange(tess);
  await add('second');
  await exchange(emil, tess);
  for (const id of ['first', 'picture of first', 'second', 'picture of second']) {
    expect(server.documents.read(id)?.channels, id).toBe('SHIP_ZL41073');
  }
});

for (const keepsBranches of [true, false]) {
  test.describe(keepsBranches ? 'a gateway that keeps branches' : 'a gateway that keeps one line of revisions', () => {
    test.use({ keepsBranches });

    test('brings together what two people change apart, however often', async ({ devices: [emil, tess], server }) => {
      const ids = ['a', 'b', 'c', 'd', 'e', 'f'];
      await server.documents.save(ids.map((id) => record(id, { list: ['old', 'kept'] })));
      await exchange(emil, tess);
      for (const id of ids) {
        await change(emil, id, { of_emil: id, list: ['kept'] }, 21);
        await change(tess, id, { of_tess: id, list: ['old', 'kept', 'new'] }, 21);
      }
      await Promise.all([emil, tess].map((page) => synchronise(page, SHIP_CHANNEL)));
      await exchange(emil, tess);
      for (const id of ids) {
        const merged = { of_emil: id, of_tess: id, list: ['kept', 'new'] };
        expect(await read(emil, id)).toMatchObject(merged);
        expect(await read(tess, id)).toEqual(await read(emil, id));
        expect(server.documents.read(id)).toMatchObject(merged);
      }
    });

    test('has a surveyor asked again about what he has not seen', async ({ devices: [emil, tess], server }) => {
      await server.documents.save([record('changed', { modification_status: 3 })]);
      await exchange(emil, tess);
      await change(tess, 'changed', { modification_status: 3, check_result: 2 });
      const answer = { modification_status: 6, soc_id: 'SJ-1' };
      await server.documents.change(() => [changed(server.documents.read('changed') as Revision, answer)]);
      await exchange(emil, tess);
      const unanswered = { modification_status: 3, check_result: 2, soc_id: 'SJ-1' };
      for (const page of [emil, tess]) expect(await read(page, 'changed')).toMatchObject(unanswered);
      expect(server.documents.read('changed')).toMatchObject(unanswered);
    });

    test('makes one of what two people set up apart', async ({ devices: [emil, tess], server }) => {
      await exchange(emil, tess);
      const setUp = (page: Page, fields: object) =>
        page.evaluate(async (fields) => {
          const client = { _id: 'i_client_ship-ZL41072', type: 'i_client', address: '', contact_name: '', ...fields };
          await window.app.database.createDocument(client, 'ZL41072');
        }, fields);
      await setUp(emil, { address: 'Quay 7', company_name: 'Norrland', cdt: '2027-01-01 08:00:00' });
      await setUp(tess, { contact_name: 'Ida Holm', company_name: 'Norrland Lines', cdt: '2027-01-01 08:01:00' });
      await exchange(emil, tess);
      const both = { address: 'Quay 7', contact_name: 'Ida Holm', company_name: 'Norrland Lines' };
      for (const page of [emil, tess]) expect(await read(page, 'i_client_ship-ZL41072')).toMatchObject(both);
      expect(server.documents.read('i_client_ship-ZL41072')).toMatchObject(both);
    });

    test('lists again what somebody has sent while another deleted it', async ({ devices: [emil, tess], server }) => {
      await server.documents.save([
        record('material', { type: 'expected_hazard', location_id: 'location' }),
        record('location', { type: 'location', expected_hazard_materials: ['material'] }),
      ]);
      await exchange(emil, tess);
      await change(tess, 'material', { status: 1 });
      await emil.evaluate(() =>
        window.app.database.writeTogether([
          { change: 'location', fields: { expected_hazard_materials: [] } },
          { remove: 'material' },
        ]),
      );
      // Between what the one receives and what she sends.
      let isSending = false;
      server.onExchange = async ({ url }) => {
        if (isSending || !url.includes('_bulk_docs')) return;
        isSending = true;
        await synchronise(emil, SHIP_CHANNEL);
      };
      await synchronise(tess, SHIP_CHANNEL);
      await exchange(emil, tess);
      for (const page of [emil, tess]) {
        expect(await read(page, 'material')).toMatchObject({ status: 1 });
        expect(await read(page, 'location')).toMatchObject({ expected_hazard_materials: ['material'] });
      }
    });

    test('lists again what somebody has brought back after two others had deleted it', async ({
      devices: [emil, tess],
      server,
    }) => {
      const material = record('material', { type: 'expected_hazard', location_id: 'location' });
      const location = record('location', { type: 'location', expected_hazard_materials: ['material'] });
      await server.documents.save([material, location]);
      await exchange(emil, tess);
      for (const page of [emil, tess]) {
        await page.evaluate(() =>
          window.app.database.writeTogether([
            { change: 'location', fields: { expected_hazard_materials: [] } },
            { remove: 'material' },
          ]),
        );
      }
      await exchange(emil);
      await server.documents.save([{ ...material, status: 1 }, location]);
      await exchange(tess, emil);
      for (const page of [emil, tess]) {
        expect(await read(page, 'material')).toMatchObject({ status: 1 });
        expect(await read(page, 'location')).toMatchObject({ expected_hazard_materials: ['material'] });
      }
    });

    test('takes out of a list what somebody has removed, also when another has deleted the whole record', async ({
      devices: [emil, tess],
      server,
    }) => {
      await server.documents.save([record('shared', { list: ['old', 'kept'] })]);
      await exchange(emil, tess);
      await change(emil, 'shared', { list: ['kept'] });
      await change(tess, 'shared', { of_tess: 1 });
      await server.documents.save([{ _id: 'shared', channels: 'INSPECTION_inspection', _deleted: true }]);
      // Both bring it back, neither knowing of the other.
      let sent = 0;
      server.onExchange = async ({ url }) => {
        if (url.includes('_bulk_docs') && ++sent === 2) await synchronise(emil, SHIP_CHANNEL);
      };
      await synchronise(tess, SHIP_CHANNEL);
      server.calm();
      await exchange(emil, tess);
      const shared = { list: ['kept'], of_tess: 1 };
      for (const page of [emil, tess]) expect(await read(page, 'shared')).toMatchObject(shared);
      expect(server.documents.read('shared')).toMatchObject(shared);
    });

    test('keeps the work that goes on from what a restored server has lost', async ({
      devices: [emil, tess],
      server,
    }) => {
      await server.documents.save([record('shared', { list: ['old'] })]);
      await exchange(emil, tess);
      await change(emil, 'shared', { list: ['old', 'kept'] });
      await exchange(emil);
      await server.backUp();
      await change(emil, 'shared', { list: ['old', 'kept', 'lost'] });
      await exchange(emil, tess);
      await server.restore();
      // On what only the server and the other device have ever had.
      const added = { list: ['old', 'kept', 'added'] };
      await server.documents.change(() => [changed(server.documents.read('shared') as Revision, added)]);
      await change(tess, 'shared', { of_tess: 1 });
      await exchange(tess, emil);
      const shared = { list: expect.arrayContaining(['old', 'kept', 'lost', 'added']) as unknown, of_tess: 1 };
      for (const page of [emil, tess]) expect(await read(page, 'shared')).toMatchObject(shared);
      expect(server.documents.read('shared')).toMatchObject(shared);
    });

    test('brings whoever was away for long what others have made of it', async ({ devices: [emil, tess], server }) => {
      await server.documents.save(['seen', 'changed', 'deleted'].map((id) => record(id, { list: ['old', 'kept'] })));
      await exchange(emil, tess);
      await change(tess, 'changed', { of_tess: 1, list: ['old', 'kept', 'new'] });
      // More than the server remembers.
      for (const id of ['seen', 'changed', 'deleted']) await change(emil, id, { list: ['kept'] }, 60);
      await emil.evaluate(() => window.app.database.writeTogether([{ remove: 'deleted' }]));
      await exchange(emil);
      await exchange(tess, emil);
      for (const page of [emil, tess]) {
        expect(await read(page, 'seen')).toMatchObject({ list: ['kept'], count: 60 });
        expect(await read(page, 'changed')).toMatchObject({ list: ['kept', 'new'], count: 60, of_tess: 1 });
        expect(await read(page, 'deleted')).toBe('fail');
      }
    });

    test('keeps what leaves the user’s channels from them, and their work for later', async ({ browser, server }) => {
      await server.documents.save([
        ship('ZL41072'),
        ...['seen', 'changed'].map((id) => record(id, { channels: SHIP_CHANNEL })),
      ]);
      const olof = await openDevice(await browser.newContext(), server.url, 'olof');
      await exchange(olof);
      await change(olof, 'changed', { of_olof: 1 });
      const moveTo = (channels: string) =>
        server.documents.change(() =>
          ['seen', 'changed'].map((id) => changed(server.documents.read(id) as Revision, { channels, text: 'new' })),
        );
      await moveTo('SHIP_ZL50612');
      await exchange(olof);
      expect([await read(olof, 'seen'), await read(olof, 'changed')]).toEqual([
        'fail',
        expect.objectContaining({ of_olof: 1 }),
      ]);
      await moveTo(SHIP_CHANNEL);
      await exchange(olof);
      expect(await read(olof, 'seen')).toMatchObject({ text: 'new' });
      expect(await read(olof, 'changed')).toMatchObject({ text: 'new', of_olof: 1 });
      expect(server.documents.read('changed')).toMatchObject({ text: 'new', of_olof: 1 });
    });

    test('has an owner send his work from a phone on which a surveyor has left some', async ({
      devices: [phone],
      server,
    }) => {
      const [foreign, inForeign] = [ship('ZL50612', ['foreign']), { channels: 'INSPECTION_foreign' }];
      const moved = record('moved', { channels: SHIP_CHANNEL });
      await server.documents.save([foreign, record('own'), record('changed', inForeign), moved]);
      for (const channel of [SHIP_CHANNEL, foreign.channels]) await synchronise(phone, channel);
      await change(phone, 'changed', { of_emil: 1 });
      await phone.evaluate(() =>
        window.app.database.writeTogether([
          { create: { _id: 'new', type: 'history' }, parent: 'foreign' },
          { move: 'moved', channel: 'SHIP_ZL50612' },
        ]),
      );
      await server.documents.change(() => [changed(server.documents.read('changed') as Revision, { of_tess: 1 })]);

      await signIn(phone, server.url, 'olof');
      await change(phone, 'own', { of_olof: 1 });
      await exchange(phone);
      expect(server.documents.read('own')).toMatchObject({ of_olof: 1 });
      expect(server.documents.get('new')).toBeUndefined();

      await signIn(phone, server.url, 'emil');
      expect(await synchronise(phone, foreign.channels)).toBe('complete');
      expect(server.documents.read('changed')).toMatchObject({ of_emil: 1, of_tess: 1 });
      expect(server.documents.read('new')).toMatchObject(inForeign);
      expect(server.documents.read('moved')).toMatchObject({ channels: foreign.channels });
    });
  });
}

test('what somebody deletes while it is being fetched makes no run fail', async ({ context, server }) => {
  await server.documents.save([ship('ZL41072', ['inspection']), record('deleted'), record('kept')]);
  const page = await openDevice(context, server.url, 'emil');
  server.onExchange = async (request) => {
    if (!request.url.includes('_bulk_get') || !(await request.clone().text()).includes('deleted')) return;
    await server.documents.save([{ _id: 'deleted', channels: 'INSPECTION_inspection', _deleted: true }]);
  };
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  expect([await read(page, 'deleted'), await read(page, 'kept')]).toEqual(['fail', expect.anything()]);
});

test('odd documents stop nobody: the others come, and what is recorded goes out', async ({ context, server }) => {
  const { inspections, ...odd } = ship('odd');
  expect(inspections).toEqual([]);
  await server.documents.save([
    ship('ZL41072', ['inspection']),
    { ...odd, channels: SHIP_CHANNEL },
    { _id: 'constructor', type: 'history', channels: 'INSPECTION_inspection' },
    { _id: 'field', type: 'history', channels: 'INSPECTION_inspection', _odd: true },
    ...records(20, 'inspection'),
  ]);
  const page = await openDevice(context, server.url, 'emil');
  await page.evaluate(() => window.app.database.createDocument({ _id: 'mine', type: 'history' }, 'inspection'));
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('internetError');
  expect(await numberOfDocuments(page)).toBe(2 + 1 + 20 + 1);
  expect(server.documents.get('mine')).toBeDefined();

  await server.documents.save([{ _id: 'field', type: 'history', channels: 'INSPECTION_inspection' }]);
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('complete');
  expect(await numberOfDocuments(page)).toBe(2 + 1 + 20 + 1 + 1);
});

test('the store is opened anew when the system has ended its worker', async ({ context, server }) => {
  await context.addInitScript(() => {
    const { Worker } = window;
    window.Worker = class extends Worker {
      constructor(...given: ConstructorParameters<typeof Worker>) {
        super(...given);
        window.addEventListener('end-workers', () => this.terminate());
      }
    };
  });
  const page = await openDevice(context, server.url, 'emil');
  const stored = await page.evaluate(async () => {
    const { database } = window.app;
    const create = async (_id: string) => typeof (await database.createDocument({ _id, type: 'history' })) === 'object';
    const results = [await create('before')];
    const interrupted = create('interrupted');
    window.dispatchEvent(new Event('end-workers'));
    await interrupted;
    results.push(await create('after'));
    return [...results, ...database.allDbRecord.map(({ _id }) => _id)];
  });
  expect(stored).toEqual(expect.arrayContaining([true, true, 'before', 'after']));
  expect(stored).not.toContain(false);
});

test('a phone fetches thumbnails and plans, and sends its photos', async ({ context, server }) => {
  const { token } = (await logIn(server.url, 'emil')).data;
  const upload = async (filekey: string, name: string) => {
    const body = new FormData();
    body.append('file', new Blob(['content']), name);
    const headers = { filekey, Authorization: `Bearer ${token}` };
    await fetch(`${server.url}/filehandler/s3/upload/`, { method: 'POST', headers, body });
  };
  await upload('app_images/app_thumbnails', 'thumb_known.jpg');
  await upload('general_arrangements', 'ship plan.pdf');
  await upload('general_arrangements', 'reference.pdf');
  const pdf = (_id: string, name: string) => ({
    _id,
    type: 'pdf',
    channels: SHIP_CHANNEL,
    is_gen_arrg: true,
    remote_url: `https://storage.example/general_arrangements/${name}`,
    remote_file_key: `general_arrangements/${name}`,
  });
  await server.documents.save([
    ship('ZL41072'),
    { _id: 'details', type: 'i_general_details', channels: SHIP_CHANNEL, ship_general_arrangement_pdf: 'plan' },
    pdf('plan', 'ship plan.pdf'),
    pdf('reference', 'reference.pdf'),
    ...['known', 'known too'].map((_id) => ({
      _id,
      type: 'image',
      channels: SHIP_CHANNEL,
      thumb_remote_url: 'https://storage.example/thumb_known.jpg',
      thumb_remote_file_key: 'app_images/app_thumbnails/thumb_known.jpg',
    })),
    { _id: 'elsewhere', type: 'image', channels: SHIP_CHANNEL, localpath: 'b.jpg', thumb_localpath: 'thumb_b.jpg' },
  ]);
  const page = await openDevice(context, server.url, 'emil', { isPhone: true });
  const taken = await page.evaluate(async () => {
    const { database, device } = window.app;
    await device.createDirectory();
    await device.saveImageToLocalDevice(device.appImagesDirpath, 'a.jpg', btoa('photo'));
    await device.saveImageToLocalDevice(device.appThumbimagesDirpath, 'thumb_a.jpg', btoa('thumbnail'));
    const photo = { type: 'image', localpath: 'a.jpg', thumb_localpath: 'thumb_a.jpg', remote_url: '' };
    const result = await database.writeTogether([{ create: photo, parent: 'ZL41072', owner: 'ship' }]);
    return typeof result === 'string' ? '' : (result[0]?.id ?? '');
  });
  const fetched: string[] = [];
  page.on('request', (request) => fetched.push(...(/thumb_known/.exec(request.url()) ?? [])));

  expect(await synchronise(page, SHIP_CHANNEL)).toBe('part1complete,complete');
  const files = await page.evaluate(() => {
    const { device } = window.app;
    const { appThumbimagesDirpath: thumbnails, appPDFDirpath: pdfs } = device;
    const expected = [`${thumbnails}/thumb_known.jpg`, `${pdfs}/ship_plan.pdf`, `${pdfs}/reference.pdf`];
    return Promise.all(expected.map((file) => device.fileExists(file)));
  });
  expect(files).toEqual([true, true, false]);
  expect(fetched, 'one file for all of its documents').toHaveLength(1);

  const asked = await page.evaluate(async (ship) => {
    const { device, sync } = window.app;
    const lost = `${device.appThumbimagesDirpath}/thumb_known.jpg`;
    const disc = indexedDB.open('Disc');
    await new Promise((resolve) => (disc.onsuccess = resolve));
    disc.result.transaction('FileStorage', 'readwrite').objectStore('FileStorage').delete(lost);
    const { fileExists } = device;
    const questions: string[] = [];
    device.fileExists = (file) => {
      questions.push(file.split('/').at(-1) ?? '');
      return fileExists.call(device, file);
    };
    await sync.replicateRemoteDbToLocalDbForShip([ship], 'dashboardIndividualSync');
    return questions;
  }, SHIP_CHANNEL);
  expect(new Set(asked), 'only about what its folders lack').toEqual(new Set(['thumb_known.jpg']));
  expect(fetched, 'again, once the phone has lost it').toHaveLength(2);

  const [photo] = server.documents.get(taken)?.leaves ?? [];
  for (const [field, content] of [
    ['remote_url', 'photo'],
    ['thumb_remote_url', 'thumbnail'],
  ] as const) {
    const reply = await fetch(String(photo?.revision[field]));
    expect(await reply.text()).toBe(content);
  }

  const missing = await page.evaluate(async (channel) => {
    const { sync } = window.app;
    const listed = await sync.getMissingImages([channel]);
    const uploaded = listed !== 'fail' && (await sync.uploadMissingLocalImages(listed.map((_id) => ({ _id }))));
    return [sync.syncpercentage, uploaded && uploaded !== 'fail' && uploaded.map(({ _id, status }) => [_id, status])];
  }, SHIP_CHANNEL);
  expect(missing).toEqual(['100%', [['elsewhere', 'Failed : Image is not availabe in device']]]);
});

test('a phone that has cleared the store takes back what it had not sent', async ({ context, server, devices }) => {
  await server.documents.save([record('a', { list: ['1', '2'] }), record('b'), record('c')]);
  const [, colleague] = devices;
  const openPhone = () => openDevice(context, server.url, 'emil', { isPhone: true });
  let phone = await openPhone();
  await exchange(phone, colleague);
  await change(phone, 'a', { name: 'Store' });
  await change(phone, 'a', { name: 'Bootsmannslast Ä', list: ['2'] });
  await phone.evaluate(async () => {
    const { database } = window.app;
    await database.writeTogether([{ remove: 'b' }, { create: { _id: 'new', type: 'history' }, parent: 'inspection' }]);
  });
  await change(colleague, 'a', { remark: 'wet', list: ['1', '2', '3'] });
  await exchange(colleague);

  await loseStore(phone);
  phone = await openPhone();
  await expect(phone.getByText('Your latest work is back')).toBeVisible();
  expect(await read(phone, 'c')).toBe('fail');
  await exchange(phone, colleague);
  for (const page of [phone, colleague]) {
    expect(await read(page, 'a')).toMatchObject({
      name: 'Bootsmannslast Ä',
      remark: 'wet',
      list: ['2', '3'],
    });
    expect(await read(page, 'b')).toBe('fail');
    for (const id of ['c', 'new']) expect(await read(page, id)).toMatchObject({ _id: id });
  }

  await loseStore(phone);
  phone = await openPhone();
  await exchange(phone);
  expect(await read(phone, 'new')).toMatchObject({ _id: 'new' });
  await expect(phone.getByText('Your latest work is back')).toHaveCount(0);
});

test('photos that a phone could not send are said to wait, and go once the user has logged in again', async ({
  context,
  server,
}) => {
  await server.documents.save([ship('ZL41072')]);
  const page = await openDevice(context, server.url, 'emil', { isPhone: true });
  await exchange(page);
  const photograph = () =>
    page.evaluate(async () => {
      const { database, device } = window.app;
      await device.createDirectory();
      await device.saveImageToLocalDevice(device.appImagesDirpath, 'a.jpg', btoa('photo'));
      await device.saveImageToLocalDevice(device.appThumbimagesDirpath, 'thumb_a.jpg', btoa('thumbnail'));
      const photo = { type: 'image', localpath: 'a.jpg', thumb_localpath: 'thumb_a.jpg' };
      const photos = ['photo', 'photo too'].map((_id) => ({
        create: { ...photo, _id },
        parent: 'ZL41072',
        owner: 'ship',
      }));
      await database.writeTogether(photos);
    });
  const unsent = () => page.evaluate(() => window.app.storage.get('unsentChannels'));
  const useToken = (token: string) => page.evaluate((token) => window.app.storage.set('token', token), token);

  await photograph();
  const network = /upload|syncInfo/;
  await page.route(network, (route) => route.abort());
  expect(await synchronise(page, SHIP_CHANNEL), 'tried again later').toBe('part1complete,internetError');
  await page.unroute(network);

  const uploads: string[] = [];
  page.on('request', (request) => uploads.push(...(/upload/.exec(request.url()) ?? [])));
  await useToken('expired');
  const refusal = page.waitForResponse((reply) => reply.url().endsWith('syncInfo') && reply.status() === 401);
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('part1complete,complete');
  await refusal;
  expect(uploads, 'one is enough to learn that the server takes none').toHaveLength(1);
  expect(server.documents.read('photo')).toMatchObject({ localpath: 'a.jpg' });
  expect(await unsent()).toEqual([SHIP_CHANNEL]);

  await useToken((await logIn(server.url, 'emil')).data.token);
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('part1complete,complete');
  expect(server.documents.read('photo')?.['remote_url']).toContain('a.jpg');
  expect(await unsent()).toEqual([]);
});

test('a phone sends the photos of every ship on which somebody has worked', async ({ context, server }) => {
  const channels = 'USERPROFILE_emil';
  await server.documents.save([
    ship('ZL41072'),
    { _id: 'last', type: 'last_accessed_ship', channels, last_accessed_ships: ['SHIP_ZL38841'] },
  ]);
  const page = await openDevice(context, server.url, 'emil', { isPhone: true });
  await page.evaluate(async () => {
    const { database, device } = window.app;
    await device.createDirectory();
    await device.saveImageToLocalDevice(device.appImagesDirpath, 'a.jpg', btoa('photo'));
    await device.saveImageToLocalDevice(device.appThumbimagesDirpath, 'thumb_a.jpg', btoa('thumbnail'));
    const create = { _id: 'photo', type: 'image', localpath: 'a.jpg', thumb_localpath: 'thumb_a.jpg' };
    await database.writeTogether([{ create, parent: 'ZL41072', owner: 'ship' }]);
  });
  const addressAfter = async (kind: 'ASSIGN' | 'dashboard') => {
    const run = (kind: 'ASSIGN' | 'dashboard') =>
      window.app.sync.replicateRemoteDbToLocalDbForUserProfile(kind, 'LastAccessed');
    expect(await page.evaluate(run, kind)).toBe('complete');
    return server.documents.read('photo')?.['remote_url'];
  };
  // Behind the dialog of an assignment nobody waits for them.
  expect(await addressAfter('ASSIGN')).toBeFalsy();

  await change(page, 'photo', { filename: 'Aft' });
  const names: unknown[] = [];
  await page.route('**/upload/', (route) => {
    names.push(server.documents.read('photo')?.['filename']);
    return route.continue();
  });
  expect(await addressAfter('dashboard')).toContain('a.jpg');
  await change(page, 'photo', { filename: 'Bow', remote_url: '', thumb_remote_url: '' });
  expect(await synchronise(page, SHIP_CHANNEL)).toBe('part1complete,complete');
  expect(names, 'what was recorded goes first').toEqual(['Aft', 'Aft', 'Bow', 'Bow']);
});
