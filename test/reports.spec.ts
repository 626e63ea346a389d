import { type Page, expect } from '@playwright/test';
import { signIn, test } from './support/app.ts';
import { cutConnection, pretendPhone } from './support/phone.ts';

async function openReports(page: Page, kind: string): Promise<void> {
  await signIn(page, 'emil');
  await page.locator('ion-card:visible', { hasText: 'Norrland Heron' }).getByText('Last Sync').click();
  await page.locator('ion-card:visible', { hasText: 'Reports' }).click();
  await page.getByRole('button', { name: kind }).click();
}

test('makes an inventory, once the connection holds', async ({ page, server }) => {
  const data = '/storage/zl-ihm-prod/reports/inventory.pdf?signature=1';
  const answers = [Response.error(), Response.json({ response: { data } })];
  server.intercept = ({ url }) => (url.endsWith('/generate-pdf') ? answers[0]?.clone() : undefined);
  await openReports(page, 'IHM Inventory');
  const create = page.getByRole('button', { name: 'Create New IHM Inventory' });

  await create.click();
  await expect(page.getByText('Your internet connection is slow or unavailable')).toBeVisible();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await expect(page.locator('#pages').getByText('No Record Found')).toBeVisible();

  answers.shift();
  await create.click();
  await expect(page.getByText(/Your IHM inventory has been\s*successfully created/)).toBeVisible();
  const names = () => server.documents.ofType('pdf').map(({ filename }) => filename);
  await expect.poll(names).toContainEqual(expect.stringContaining('Norrland_Heron_INVENTORY'));
  await page.getByRole('button', { name: 'Norrland_Heron_INVENTORY' }).click();
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Open PDF In New Window' }).click();
  await expect(await opened).toHaveURL(/filekey=reports\/inventory\.pdf$/);
});

test('names the photos that a report needs and the server lacks', async ({ page, server }) => {
  const checks = server.documents.ofType('visual_check').filter(({ _id }) => _id.includes('heron'));
  const photos = new Set(checks.flatMap(({ photos }) => photos as string[]));
  const missing = { remote_url: '', thumb_remote_url: '', filename: 'taken.jpg' };
  await server.documents.save([...photos].map((_id) => ({ ...server.documents.read(_id), ...missing, _id })));
  await openReports(page, 'IHM Inventory');
  await page.getByRole('button', { name: 'Preview IHM Inventory' }).click();
  await expect(page.getByRole('listitem').filter({ hasText: 'File name : taken.jpg' }).first()).toBeVisible();
  await page.getByRole('button', { name: 'Synchronize missing images' }).click();
  await expect(page.getByLabel('Ship', { exact: true })).toHaveValue(/Norrland Heron/);
});

test('lists a report that a phone uploads, opens it without a connection, and takes it back', async ({ page }) => {
  await pretendPhone(page, { FileOpener: { open: null } });
  await openReports(page, 'DTA Report');
  page.once('filechooser', (chooser) => {
    void chooser.setFiles({ name: 'Dock (2).pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') });
  });
  await page.getByRole('button', { name: 'Upload New DTA Report' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText(/Your DTA Report has been\s*successfully uploaded/)).toBeVisible();

  const report = page.getByRole('button', { name: 'Dock_2.pdf' });
  await report.click();
  await cutConnection(page);
  await page.getByRole('button', { name: 'Download PDF' }).click();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await page.getByRole('button', { name: 'Open PDF In New Window' }).click();
  const calls = () => page.evaluate(() => window.phoneCalls);
  await expect.poll(calls).toMatchObject([{ plugin: 'FileOpener', options: { contentType: 'application/pdf' } }]);

  await report.click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(report).toBeHidden();
});
