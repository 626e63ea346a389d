import { expect } from '@playwright/test';
import { signIn, test } from './support/app.ts';

const LIMIT = 300_000;

test('the login screen comes with at most 300 kB', async ({ page }) => {
  const addresses = new Map<string, string>();
  const transfers: { address: string | undefined; bytes: number }[] = [];
  const network = await page.context().newCDPSession(page);
  network.on('Network.responseReceived', ({ requestId, response }) => addresses.set(requestId, response.url));
  network.on('Network.loadingFinished', ({ requestId, encodedDataLength }) =>
    transfers.push({ address: addresses.get(requestId), bytes: encodedDataLength }),
  );
  await network.send('Network.enable');

  await page.goto('/', { waitUntil: 'networkidle' });
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  const largest = transfers.sort((a, b) => b.bytes - a.bytes).slice(0, 10);
  const total = transfers.reduce((sum, { bytes }) => sum + bytes, 0);
  expect(total, `The largest of ${transfers.length}: ${JSON.stringify(largest, null, 2)}`).toBeLessThan(LIMIT);
});

test('the first ships come with at most 20 files of code', async ({ page }) => {
  const files = new Set<string>();
  page.on('request', (request) => {
    if (request.resourceType() === 'script') files.add(request.url());
  });
  await signIn(page, 'emil');
  expect(files.size, [...files].join('\n')).toBeLessThanOrEqual(20);
});

test('runs no script that somebody has brought into a page', async ({ page }) => {
  await page.goto('/');
  const answer = await page.evaluate(() => {
    const script = document.createElement('script');
    script.textContent = 'document.title = "taken over"';
    document.body.append(script);
    return document.title;
  });
  expect(answer).toBe('Vantor IHM');
});

test('a page that was open when another version came begins anew: the server has no more code for it', async ({
  page,
  server,
}) => {
  await signIn(page, 'emil');
  server.intercept = ({ url }) => {
    if (url.includes('/chunk-')) return new Response('', { status: 404 });
    if (new URL(url).pathname !== '/') return undefined;
    server.intercept = undefined;
    return new Response('<script src="main-ANOTHER1.js" type="module"></script>');
  };
  const ship = page.locator('ion-card', { hasText: 'Calder Amber' }).getByText('Last Sync');
  const isLoaded = page.waitForEvent('load');
  await ship.click();
  await isLoaded;
  await ship.click();
  await expect(page.getByRole('heading', { name: 'Calder Amber', level: 1 })).toBeVisible();
});
