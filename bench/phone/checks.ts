import { setTimeout } from 'node:timers/promises';
import type { Browser, Page } from '@playwright/test';
import { type RunningServer, startServer } from '../../server/server.ts';
import { SampleCheckModel } from '../../src/models/checks/sample-check-model.ts';
import { openAs, openInspection } from '../../test/support/app.ts';
import { cutConnection, pretendPhone } from '../../test/support/phone.ts';
import type { Comparison } from '../pages/comparison.ts';
import { stored } from '../pages/fleet.ts';
import { fromTapToReach, within } from './waits.ts';
import { weakenProcessor } from './weak-processor.ts';

const VIEWPORT = { width: 360, height: 740 };
const SHIP = 'Calder Amber';
const INSPECTION = 'calder-amber-inspection-3';
const PLACE = 'Cable trunk behind the galley';
const PICTURE = 'server/sample-data/pictures/onboard-03.jpg';
const MATERIALS = 20;
const SAMPLES = 800;
/** The first one has to load the screen's code too. */
const OPENINGS = 4;
const SAVINGS = 3;

/** Surveyors open some hundred locations a day, and save each of their materials. */
export async function measureChecks(browser: Browser, dataDir: string): Promise<Comparison[]> {
  const server = await startServer({ dataDir });
  await enlarge(server);
  const context = await browser.newContext({ viewport: VIEWPORT, serviceWorkers: 'block', baseURL: server.url });
  const page = await context.newPage();
  // The compiler names functions by a helper that pages don't have.
  await page.addInitScript('globalThis.__name = (named) => named');
  await pretendPhone(page);
  page.on('filechooser', (chooser) => void chooser.setFiles(PICTURE));
  await openAs(page, 'emil');
  await page.locator('.list-head').getByText('Last Sync').waitFor();
  await openInspection(page, SHIP);
  await page.locator('ion-segment-button', { hasText: 'On-board' }).click();
  const place = page.getByText(PLACE);
  await place.waitFor();
  await cutConnection(page);
  const strengthen = await weakenProcessor(browser);
  try {
    const open = () => fromTapToReach(place, 'material-check .row-foot ion-button');
    const openings = [await open()];
    while (openings.length < OPENINGS) {
      await page.locator('onboard-checking-page').getByRole('button', { name: 'Back' }).click();
      await page.locator('onboard-checking-page').waitFor({ state: 'detached' });
      openings.push(await open());
    }
    await takePhotos(page);
    await fillIn(page);
    await page.getByRole('button', { name: 'Save', exact: true }).click();
    // Asked once, when there is something to send.
    await page.getByRole('button', { name: 'Work Offline' }).click();
    const savings = [];
    for (let saved = 1; saved <= SAVINGS; saved++) {
      await fillIn(page);
      // What is tapped right after a save counts as the end of a double tap.
      await setTimeout(500);
      const next = `material-check:nth-of-type(${saved + 2}) .row-foot ion-button`;
      savings.push(await fromTapToReach(page.getByRole('button', { name: 'Save', exact: true }), next));
    }
    return [
      within(700, Math.min(...openings), 'opening a location with 20 materials'),
      within(500, Math.min(...savings), 'saving the check of one of them until the next one is open'),
    ];
  } finally {
    await strengthen();
    await context.close();
    await server.close();
  }
}

/** For all materials. */
async function takePhotos(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Visual Check' }).click();
  for (const label of ['Document or name plate', 'Photo']) {
    await page.getByRole('group', { name: label, exact: true }).last().getByRole('button').first().click();
    await page.getByRole('button', { name: 'Yes' }).click();
  }
}

async function fillIn(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Visual Check' }).click();
  await page.locator('visual-check').getByText('Not Contained', { exact: true }).click();
}

/** Gives the place many materials, and the inspection many samples. */
async function enlarge({ documents }: RunningServer): Promise<void> {
  const materials = Array.from({ length: MATERIALS }, (_, place) => `${INSPECTION}-material-${place + 1}`);
  const [location] = documents.ofType('location').filter(({ _id }) => _id === `${INSPECTION}-location-6`);
  await documents.change(() => (location ? [{ ...location, expected_hazard_materials: materials }] : []));
  const samples = Array.from({ length: SAMPLES }, (_, number) => ({
    ...stored(new SampleCheckModel(), `sample-${number}`, `INSPECTION_${INSPECTION}`, {
      display_uid: `K7Q/PCB/${number}`,
    }),
  }));
  await documents.save(samples);
}
