import { setTimeout } from 'node:timers/promises';
import type { Browser, Page } from '@playwright/test';
import { seedUsers } from '../../server/sample-data/seed.ts';
import { type RunningServer, startServer } from '../../server/server.ts';
import { logIn, openAs } from '../../test/support/app.ts';
import { FOLDERS } from '../../src/models/app-constants/device.ts';
import type { Comparison } from '../pages/comparison.ts';
import { USER, fleet } from '../pages/fleet.ts';
import { measureChecks } from './checks.ts';
import { measureMaintenance } from './maintenance.ts';
import { weakenProcessor } from './weak-processor.ts';
import { timed, untilInReach, within } from './waits.ts';
import { weakSignal } from './weak-signal.ts';

const PHONE = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true };
/** A browser on its first day: nothing is kept for use offline, which would take up the line. */
const IN_USE = { ...PHONE, serviceWorkers: 'block' } as const;
const PATIENCE = 300_000;

/** How long a person waits for a weak phone, on board and on a weak signal. */
export async function measurePhone(browser: Browser, dataDir: string): Promise<Comparison[]> {
  return [
    ...(await measureLogin(browser, `${dataDir}/login`)),
    ...(await measureFirstDay(browser, `${dataDir}/first-day`)),
    await measureStart(browser, `${dataDir}/start`),
    await measureList(browser, `${dataDir}/list`),
    ...(await measureChecks(browser, `${dataDir}/checks`)),
    ...(await measureMaintenance(browser, `${dataDir}/maintenance`)),
  ];
}

async function measureLogin(browser: Browser, dataDir: string): Promise<Comparison[]> {
  const server = await serve(dataDir, 1, 10);
  const signal = await weakSignal(server.url);
  const context = await browser.newContext({ ...IN_USE, baseURL: signal.url });
  const open = async () => {
    const page = await context.newPage();
    const session = await context.newCDPSession(page);
    // No worker runs yet that would have to be slowed too.
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    return timed(async () => {
      await page.goto('/', { waitUntil: 'commit' });
      await page.locator('login-page ion-button[type=submit]').waitFor();
    });
  };
  try {
    return [
      within(4000, await open(), 'the login screen in a new browser'),
      within(2000, await open(), 'the login screen again'),
    ];
  } finally {
    await context.close();
    signal.close();
    await server.close();
  }
}

/** From the first login to a device that has everything. */
async function measureFirstDay(browser: Browser, dataDir: string): Promise<Comparison[]> {
  const server = await serve(dataDir, 40, 5000);
  const signal = await weakSignal(server.url);
  const context = await browser.newContext({ ...IN_USE, baseURL: signal.url });
  context.setDefaultTimeout(PATIENCE);
  const strengthen = await weakenProcessor(browser);
  try {
    const page = await context.newPage();
    await page.goto('/');
    await logIn(page, USER);
    const accept = page.getByRole('button', { name: 'Accept', exact: true });
    await accept.waitFor();
    const start = performance.now();
    await accept.click();
    await shipOn(page).waitFor();
    const ships = performance.now() - start;
    await endOfRun(page);
    const run = performance.now() - start;

    await server.documents.change(() => {
      const [details] = server.documents.ofType('i_general_details');
      return details ? [{ ...details, ship_name: 'Renamed' }] : [];
    });
    const again = await timed(async () => {
      await page.getByRole('button', { name: 'Synchronize all ships' }).click();
      await page.getByText('Renamed').waitFor();
      await endOfRun(page);
    });
    return [
      within(6000, ships, 'the first login until a ship shows, of 40 with 5,000 documents'),
      within(18_000, run, 'the same until everything has come'),
      within(4000, again, 'synchronising all ships after one change on the server'),
    ];
  } finally {
    await context.close();
    await strengthen();
    signal.close();
    await server.close();
  }
}

async function measureStart(browser: Browser, dataDir: string): Promise<Comparison> {
  const starts = await onDevice(browser, dataDir, [40, 50_000], (page) =>
    timed(async () => {
      await page.reload();
      await untilInReach(page, 'ion-card button');
    }),
  );
  return within(3500, Math.min(...starts), 'opening the application offline with 50,000 documents');
}

async function measureList(browser: Browser, dataDir: string): Promise<Comparison> {
  const pauses = await onDevice(browser, dataDir, [300, 2000], async (page) => {
    await page.reload();
    await shipOn(page).waitFor();
    await page.waitForFunction((count) => document.querySelectorAll('ion-card').length === count, 300);
    return page.evaluate(async () => {
      const tasks = await new Promise<PerformanceEntryList>((done) =>
        new PerformanceObserver((list) => done(list.getEntries())).observe({ type: 'longtask', buffered: true }),
      );
      return Math.max(...tasks.map(({ duration }) => duration));
    });
  });
  return within(200, Math.min(...pauses), 'the longest standstill while 300 ships come up');
}

/** Measures a few times on a device that has everything and no connection. */
async function onDevice(
  browser: Browser,
  dataDir: string,
  [ships, documents]: readonly [ships: number, documents: number],
  measure: (page: Page) => Promise<number>,
): Promise<number[]> {
  const server = await serve(dataDir, ships, documents);
  const context = await browser.newContext({ ...IN_USE, baseURL: server.url });
  context.setDefaultTimeout(PATIENCE);
  try {
    const page = await context.newPage();
    await openAs(page, USER);
    await endOfRun(page);
    if (documents > 1000) await untilKept(page, documents);
    server.intercept = ({ url }) => (/\/(api|gateway)\//.test(url) ? Response.error() : undefined);
    const strengthen = await weakenProcessor(browser);
    try {
      return [await measure(page), await measure(page), await measure(page)];
    } finally {
      await strengthen();
    }
  } finally {
    await context.close();
    await server.close();
  }
}

async function serve(dataDir: string, ships: number, documents: number): Promise<RunningServer> {
  const server = await startServer({ dataDir, seed: seedUsers });
  await server.documents.save(fleet(ships, documents));
  return server;
}

/** The application writes beside its work what lets it start faster the next time. */
async function untilKept(page: Page, documents: number): Promise<void> {
  const keptChanges = async (name: string) => {
    const opening = indexedDB.open(`_pouch_${name}`);
    await new Promise((resolve) => (opening.onsuccess = resolve));
    const reading = opening.result.transaction('local-store').objectStore('local-store').get('_local/kept-copy');
    await new Promise((resolve) => (reading.onsuccess = resolve));
    opening.result.close();
    return (reading.result as { complete?: { sequence: number } } | undefined)?.complete?.sequence ?? 0;
  };
  while ((await page.evaluate(keptChanges, FOLDERS.DB_NAME)) < documents) await setTimeout(100);
}

const shipOn = (page: Page) => page.locator('ion-card button').first();
const endOfRun = (page: Page) => page.locator('.list-head').getByText('Last Sync').waitFor();
