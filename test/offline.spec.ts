import { type Page, expect } from '@playwright/test';
import { chooseFromMenu, signIn, test } from './support/app.ts';

test.use({ serviceWorkers: 'allow' });

interface Manifest {
  hashTable: Record<string, string>;
}

async function manifestOf(page: Page): Promise<Manifest> {
  return (await (await page.request.get('ngsw.json')).json()) as Manifest;
}

/** Waits until the browser has stored the whole application. */
async function untilKept(page: Page): Promise<void> {
  const files = (await manifestOf(page)).hashTable;
  const kept = () =>
    page.evaluate(async () => {
      const names = await caches.keys();
      const kept = await Promise.all(names.map(async (name) => (await (await caches.open(name)).keys()).length));
      return Math.max(0, ...kept);
    });
  await expect.poll(kept).toBeGreaterThanOrEqual(Object.keys(files).length);
}

test('opens without a connection, with all its pages', async ({ page, context, server }) => {
  await signIn(page, 'emil');
  await expect(page.getByText('All ships (5)')).toBeVisible();
  await untilKept(page);

  server.intercept = () => Response.error();
  await context.setOffline(true);
  await page.reload();
  await page.getByRole('button', { name: 'Work Offline' }).click();
  await expect(page.getByText('All ships (5)')).toBeVisible();
  await expect(page.getByRole('button', { name: 'there is no connection' })).toBeVisible();
  const picture = page.locator('ion-card', { hasText: 'Calder Amber' }).locator('img');
  await expect(picture).toHaveAttribute('src', /thumb_ship/);
  await chooseFromMenu(page, 'Legals');
  await page.getByRole('button', { name: 'Cookie Policy' }).click();
  await expect(page.getByRole('heading', { name: 'Cookies Policy' })).toBeVisible();

  const addressed = await context.newPage();
  await addressed.goto('/#/legals');
  await addressed.getByRole('button', { name: 'Work Offline' }).click();
  await expect(addressed.getByRole('button', { name: 'Cookie Policy' })).toBeVisible();
  await expect(addressed.locator('ion-alert')).toHaveCount(0);
  await expect(addressed.getByText('All ships (5)'), 'until the page has come').toBeHidden();
  await addressed.goBack();
  await expect(addressed.getByText('All ships (5)')).toBeVisible();
  await expect(addressed.locator('legals-page')).toHaveCount(0);
  await chooseFromMenu(addressed, 'Search all ships');
  await addressed.getByRole('searchbox').fill('tern');
  await expect(addressed.getByText('Your internet connection is slow or unavailable').first()).toBeVisible();
});

test('synchronises while the browser still stores the application', async ({ page, server }) => {
  server.intercept = ({ url }) => (url.includes('icon-512') ? new Promise<undefined>(() => undefined) : undefined);
  await signIn(page, 'emil');
  await expect.poll(() => page.evaluate(() => navigator.serviceWorker.controller !== null)).toBe(true);
  await page.getByRole('button', { name: 'Synchronize all ships' }).click();
  await expect(page.getByText(/^Synchronizing/)).toBeVisible();
  await expect(page.getByText(/^Synchronizing/)).toBeHidden();
  await expect(page.getByRole('status').getByText('Synchronized')).toBeAttached();
});

test('opens without a connection although a new version has come only in part', async ({ page, context, server }) => {
  await signIn(page, 'emil');
  await untilKept(page);
  const { hashTable, ...manifest } = await manifestOf(page);
  const newer = { ...manifest, hashTable: { ...hashTable, '/index.html': 'another' } };
  server.intercept = ({ url }) => (url.includes('ngsw.json') ? Response.json(newer) : undefined);
  await page.reload();
  const state = () => page.evaluate(async () => (await fetch('ngsw/state')).text());
  await expect.poll(state).toContain('failed');

  server.intercept = () => Response.error();
  await context.setOffline(true);
  await page.reload();
  await page.getByRole('button', { name: 'Work Offline' }).click();
  await expect(page.getByText('All ships (5)')).toBeVisible();
});
