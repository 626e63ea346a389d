import { copyFile, mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { PDFDocument } from '@cantoo/pdf-lib';
import { expect, test as base } from '@playwright/test';
import { Bucket } from '../server/buckets.ts';
import { makePaper } from '../server/reports/paper.ts';
import { seedUsers } from '../server/sample-data/seed.ts';
import { type RunningServer, startServer } from '../server/server.ts';
import { report_case } from '../src/models/app-constants/reports';
import { generateReportObject } from '../src/providers/reports/request/report-request';
import { initialLocations, orderOf, smallShip } from '../src/providers/reports/request/test-ship';
import { call, logIn } from './support/device.ts';
import { pdfText } from './support/pdf-text.ts';

const PICTURES = fileURLToPath(new URL('../server/sample-data/pictures/', import.meta.url));

interface Reports {
  server: RunningServer;
  /** The folder of the uploaded files. */
  uploads: string;
  ask: (kind: report_case) => ReturnType<typeof call<string>>;
}

const test = base.extend<Reports>({
  server: async ({}, use, testInfo) => {
    const server = await startServer({ dataDir: testInfo.outputPath('data'), seed: seedUsers });
    await use(server);
    await server.close();
  },
  uploads: async ({}, use, testInfo) => {
    const folder = testInfo.outputPath('data', 'storage', 'zl-ihm-prod');
    await mkdir(folder, { recursive: true });
    await use(folder);
  },
  ask: async ({ server }, use) => {
    const { token } = (await logIn(server.url, 'emil')).data;
    const source = smallShip(initialLocations([]));
    await use((kind) => {
      const { request } = generateReportObject(orderOf(kind, source));
      return call(server.url, 'api/report_v1/generate-pdf', request, token);
    });
  },
});

test('makes a manual with the plan and the documents that are PDF files', async ({ server, uploads, ask }) => {
  /** As the application fetches it: by the last two parts of its address. */
  const made = async () => {
    const key = (await ask(report_case.manual)).data.split('/').slice(-2).join('/');
    const reply = await fetch(`${server.url}/filehandler/s3/fetch?filekey=${key}`);
    return { key, paper: await PDFDocument.load(await reply.arrayBuffer()) };
  };
  const bare = await made();
  expect(bare.paper.getTitle()).toBe('IHM Manual, Part I MV Blue Star');

  await copyFile(join(PICTURES, 'plan-01.pdf'), join(uploads, 'plan.pdf'));
  await copyFile(join(PICTURES, 'plan-02.pdf'), join(uploads, 'analysis.pdf'));
  await copyFile(join(PICTURES, 'onboard-01.jpg'), join(uploads, 'small-gasket'));
  for (const broken of ['paint.pdf', 'small-label', 'small-ship']) await writeFile(join(uploads, broken), 'broken');
  const whole = await made();
  expect(whole.paper.getPageCount()).toBe(bare.paper.getPageCount() + 2);
  expect(whole.key, 'of the same minute').not.toBe(bare.key);
});

test('leaves no page empty before the ship’s plan, wherever the check plan ends', async ({}, testInfo) => {
  const { request } = generateReportObject(orderOf(report_case.manual, smallShip(initialLocations([]))));
  const place = { 'Location / Zone': 'Bridge' };
  for (let count = 15; count <= 35; count++) {
    const reportdata = [
      { vscpReportdata: [{ Equipment: { Valve: Array(count).fill(place) } }] },
      { drawings: ['plan'] },
    ];
    const paper = await makePaper({ ...request, reportdata }, new Bucket(testInfo.outputPath()));
    expect((await pdfText(paper)).split('\n').at(-2), `${count} places`).toContain('Visual and sampling check plan');
  }
});

test('makes a paper of every kind, and spoils those that somebody chooses', async ({ server, ask }) => {
  const kinds = Object.values(report_case).filter((kind) => typeof kind === 'number');
  for (const kind of kinds) expect(await ask(kind), `kind ${kind}`).toMatchObject({ code: 200, status: 'SUCCESS' });

  const plan = async (login: string, path: string, body: string) => {
    const headers = { Authorization: `Basic ${btoa(login)}` };
    return (await fetch(`${server.url}/report-faults/${path}`, { method: 'POST', headers, body })).status;
  };
  expect(await plan('olof:vantor', '1/refuse', 'No')).toBe(401);
  expect(await plan('dora:vantor', '2/refuse', 'Java heap space')).toBe(200);
  server.reportFaults.plan(3, 'answer', '{"response":{"data":"null"}}');
  server.reportFaults.plan(4, 'delay', '0.5');

  expect(await ask(report_case.sample)).toMatchObject({ code: 200, data: expect.stringContaining('/reports/') });
  expect(await ask(report_case.sample)).toMatchObject({ code: 500, message: 'Java heap space' });
  expect(await ask(report_case.sample)).toEqual({ code: 200, data: 'null' });
  const start = performance.now();
  expect(await ask(report_case.sample)).toMatchObject({ code: 200 });
  expect(performance.now() - start).toBeGreaterThanOrEqual(499);
});
