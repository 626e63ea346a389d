import { expect } from '@playwright/test';
import { chooseFromMenu, signIn, test } from './support/app.ts';

test.use({ serviceWorkers: 'allow' });

test('opens without a connection, with all its pages', async ({ page, context, server }) => {
  await signIn(page, 'emil');
  await expect(page.getByText('All ships (5)')).toBeVisible();
  const isKept = () =>
    page.evaluate(async () => {
      const names = await caches.keys();
      const kept = await Promise.all(names.map(async (name) => (await (await caches.open(name)).keys()).length));
      return Math.max(0, ...kept);
    });
  const files = ((await (await page.request.get('ngsw.json')).json()) as { hashTable: object }).hashTable;
  await expect.poll(isKept).toBeGreaterThanOrEqual(Object.keys(files).length);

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
