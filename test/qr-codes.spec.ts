import { expect } from '@playwright/test';
import type { RunningServer } from '../server/server.ts';
import { pretendPhone } from './support/phone.ts';
import { chooseFromMenu, expectToast, openAs, signIn, test } from './support/app.ts';

/** The label of a sample that was taken on one of these ships. */
function labelOnBoard({ documents }: RunningServer, ...shipChannels: string[]): unknown {
  const ships = documents.ofType('ship').filter(({ channels }) => shipChannels.includes(String(channels)));
  const inspections = ships.flatMap(({ inspections }) => inspections as string[]);
  const onBoard = documents
    .ofType('sample_check')
    .find(({ channels }) => inspections.some((id) => channels === `INSPECTION_${id}`));
  return onBoard?.['qrcode'];
}

test('leads a ship owner from the label of a sample to the history of its place', async ({ page, server }) => {
  // Both belong to olof's company.
  const ScanResult = labelOnBoard(server, 'SHIP_ZL41072', 'SHIP_ZL38841');
  expect(ScanResult).toBeTruthy();
  await pretendPhone(page, { CapacitorBarcodeScanner: { scanBarcode: { ScanResult } } });
  await signIn(page, 'olof');
  await expect(page.getByText('Last Sync').first()).toBeVisible();
  await chooseFromMenu(page, 'Scan QR Code');
  await expect(page.locator('modification-history-client-page .material[aria-expanded="true"]')).toBeVisible();
});

test('draws new labels, each of them twice', async ({ page }) => {
  await openAs(page, 'emil');
  await chooseFromMenu(page, 'Generate QR Code');
  await page.getByRole('button', { name: 'Generate', exact: true }).click();
  await expectToast(page, 'Please select the number of QR Codes to generate');
  for (const count of ['20', '10']) {
    await page.getByLabel('Number of QR Codes').selectOption(count);
    await page.getByRole('button', { name: 'Generate', exact: true }).click();
    await expect(page.getByRole('img', { name: 'QR Code' })).toHaveCount(2 * Number(count));
  }
  const drawings = await page
    .locator('qr-code path')
    .evaluateAll((paths) => paths.map((path) => path.getAttribute('d')));
  expect(new Set(drawings).size).toBe(10);
});
