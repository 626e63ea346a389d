import { setTimeout } from 'node:timers/promises';
import type { Browser, Page } from '@playwright/test';
import { type RunningServer, startServer } from '../../server/server.ts';
import { MODIFICATION_HISTORY } from '../../src/models/app-constants/status.ts';
import { ExpectedHazardMaterialModel } from '../../src/models/locations/expected-hazard-material-model.ts';
import { HistoryClientModel } from '../../src/models/maintenance/history-client-model.ts';
import { signIn } from '../../test/support/app.ts';
import type { Comparison } from '../pages/comparison.ts';
import { stored } from '../pages/fleet.ts';
import { timed, untilInReach, within } from './waits.ts';
import { weakenProcessor } from './weak-processor.ts';

const VIEWPORT = { width: 360, height: 740 };
const SHIP = 'Norrland Tern';
const INSPECTION = 'norrland-tern-inspection-320';
const MATERIALS = 900;
const RECORDS = 3000;
/** In milliseconds: nobody goes on before having read where to. */
const READING = 1000;

/** The hub's first count, once it has come: until then it has no colour. */
const FIGURE = 'ihm-invenoty-client-page .own .count:not(.none)';

const { DECLINED, DRAFT, READY_FOR_ZL_SURVEY, VALIDATED } = MODIFICATION_HISTORY;
const STATUSES = [DRAFT, READY_FOR_ZL_SURVEY, DECLINED, VALIDATED];

/** After thirty years much has been changed of an inventory. */
export async function measureMaintenance(browser: Browser, dataDir: string): Promise<Comparison[]> {
  const server = await startServer({ dataDir });
  await enlarge(server);
  const context = await browser.newContext({ viewport: VIEWPORT, serviceWorkers: 'block', baseURL: server.url });
  const page = await context.newPage();
  await signIn(page, 'olof');
  await page.locator('ion-card:visible', { hasText: SHIP }).getByText('Last Sync').click();
  const card = page.locator('ship-content-page ion-card', { hasText: 'Maintain IHM Inventory' });
  await card.locator('.figure strong').waitFor();
  await untilInReach(page, 'ship-content-page ion-card');
  const strengthen = await weakenProcessor(browser);
  try {
    const hub = await timed(async () => {
      await card.dispatchEvent('click');
      await untilInReach(page, FIGURE);
    });
    await page.getByRole('button', { name: `${MATERIALS / STATUSES.length + 1} Validated` }).waitFor();
    await setTimeout(READING);
    const size = `of ${MATERIALS} changed materials with ${RECORDS} records`;
    return [
      within(700, hub, `opening the maintenance ${size}`),
      within(700, await openList(page, 'Ready for ZL survey'), 'the list of those that are ready for the survey'),
      within(700, await openList(page, 'Maintenance Records'), 'the list of all of them'),
    ];
  } finally {
    await strengthen();
    await context.close();
    await server.close();
  }
}

async function openList(page: Page, name: string): Promise<number> {
  const time = await timed(async () => {
    await page.getByRole('button', { name }).dispatchEvent('click');
    await untilInReach(page, 'record-row button');
  });
  await page.getByRole('button', { name: 'Back' }).last().click();
  await untilInReach(page, FIGURE);
  return time;
}

async function enlarge({ documents }: RunningServer): Promise<void> {
  const channel = `INSPECTION_${INSPECTION}`;
  const locations = documents.ofType('location').filter(({ channels }) => channels === channel);
  const idOf = (number: number) => `changed-${number % MATERIALS}`;
  const materials = Array.from({ length: MATERIALS }, (_, number) =>
    stored(new ExpectedHazardMaterialModel(), idOf(number), channel, {
      inspection_id: INSPECTION,
      location_id: locations[number % locations.length]?._id,
      material_name: 'Asbestos',
      last_modification_status: STATUSES[number % STATUSES.length],
    }),
  );
  const records = Array.from({ length: RECORDS }, (_, number) =>
    stored(new HistoryClientModel(), `record-${number}`, channel, {
      hazard_id: idOf(number),
      inspection_id: INSPECTION,
      cdt: `20${String(10 + Math.floor(number / MATERIALS))}-03-01 10:00:00`,
    }),
  );
  await documents.save([...materials, ...records].map((document) => ({ ...document })));
  await documents.change(() =>
    locations.map((location) => ({
      ...location,
      expected_hazard_materials: [
        ...(location['expected_hazard_materials'] as string[]),
        ...materials.filter(({ location_id }) => location_id === location._id).map(({ _id }) => _id),
      ],
    })),
  );
}
