import type { Browser, Page } from '@playwright/test';
import { seedSampleData } from '../server/sample-data/seed.ts';
import { startServer } from '../server/server.ts';
import { openAs } from '../test/support/app.ts';
import type { Comparison } from './pages/comparison.ts';
import { fleet } from './pages/fleet.ts';

const SHIP = 'Norrland Tern';
const FEW = 1000;
const MANY = 20_000;

/** How long a remembered user with a weak phone waits on board until the ships can be tapped. */
export async function measureStartUp(browser: Browser, dataDir: string): Promise<Comparison[]> {
  const few = await startWith(browser, `${dataDir}/few`, FEW);
  const many = await startWith(browser, `${dataDir}/many`, MANY);
  const name = `opening the application offline with ${MANY} documents, against ${FEW}`;
  return [{ name, ratio: many / few, limit: 4, detail: `${Math.round(many)} ms, processor held to a quarter` }];
}

async function startWith(browser: Browser, dataDir: string, documents: number): Promise<number> {
  const server = await startServer({ dataDir, seed: seedSampleData });
  const context = await browser.newContext({ viewport: { width: 360, height: 740 }, baseURL: server.url });
  try {
    const [inspection] = server.documents.ofType('inspection').filter(({ _id }) => _id.includes('tern'));
    await server.documents.save(fleet(documents).map((document) => ({ ...document, channels: inspection?.channels })));
    const page = await context.newPage();
    await openAs(page, 'emil');
    await page.locator('.list-head').getByText('Last Sync').waitFor({ timeout: 300_000 });
    server.intercept = ({ url }) => (/\/(api|gateway)\//.test(url) ? Response.error() : undefined);
    // Whatever else the machine does slows some of the starts.
    return Math.min(await timeToShips(page), await timeToShips(page), await timeToShips(page));
  } finally {
    await context.close();
    await server.close();
  }
}

async function timeToShips(page: Page): Promise<number> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const start = performance.now();
  await page.reload();
  await page.getByRole('button', { name: SHIP }).first().click({ trial: true });
  return performance.now() - start;
}
