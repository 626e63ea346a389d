import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { type Locator, type Page, expect } from '@playwright/test';
import type axe from 'axe-core';
import { openInspection, signIn, test } from './support/app.ts';

// Halfway through a movement no colour is what it will be.
test.use({ viewport: { width: 390, height: 844 }, contextOptions: { reducedMotion: 'reduce' } });

const WCAG = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];
const AXE = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** What axe finds wrong with the page as it stands, each with the first place. */
async function faultsOf(page: Page): Promise<string[]> {
  // What waits for its turn to appear has its text already, and no colour yet.
  await page.waitForFunction(() => document.getAnimations().every(({ playState }) => playState !== 'running'));
  await page.evaluate(AXE);
  return page.evaluate(async (runOnly) => {
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run({ runOnly });
    return violations.map(({ help, nodes }) => `${help}: ${nodes[0]?.html.slice(0, 120)}`);
  }, WCAG);
}

test('the screens on which people work can be used by those who don’t see them', async ({ page }) => {
  await signIn(page, 'emil');
  await expect.soft(page).toHaveTitle(/^Dashboard/);
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Add new ship');
  await press(page, 'Next');
  await expect(page.getByText('Please enter a valid IMO Number.')).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Back');

  await openInspection(page, 'Norrland Heron');
  await press(page, 'Expand all');
  expect.soft(await faultsOf(page)).toEqual([]);

  await page.locator('ion-segment-button', { hasText: 'Lab results' }).click();
  await page
    .getByRole('button', { name: /Asbestos/ })
    .first()
    .click();
  await page.getByText('Contained', { exact: true }).click();
  await page.getByRole('contentinfo').getByRole('button').first().click();
  await expect(page.getByText('Please enter all the mandatory fields!')).toBeVisible();
  await page.locator('fold-head', { hasText: 'Risk assessement' }).click();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Remarks');
  await page.getByText('Confirmed by sample analysis').click();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Cancel');
  await press(page, 'Back');
  await press(page, 'Confirm');

  await page.locator('ion-segment-button', { hasText: 'On-board' }).click();
  await press(page, 'Filter');
  await expect(page.getByRole('dialog', { name: 'Filter' })).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await page.keyboard.press('Escape');
  await page.locator('location-checks .delete').first().click();
  await expect(page.getByRole('alertdialog', { name: 'Confirmation' })).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Cancel');

  await page.getByText('Officers corridor').click();
  await press(page, 'Visual Check');
  await page.getByText('Contained', { exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Risk assessement' })).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Back');
  await press(page, 'Yes');

  await press(page, 'Reports');
  await expect(page.locator('report-tabs-page')).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await page.getByRole('button', { name: 'IHM Manual Part 1' }).click();
  await expect(page.getByRole('checkbox', { name: /include GA PDF/ })).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
});

test('so can those with which an owner keeps up an inventory', async ({ page }) => {
  await signIn(page, 'olof');
  await page.locator('ion-card:visible', { hasText: 'Norrland Tern' }).getByText('Last Sync').click();
  await page.locator('ion-card:visible', { hasText: 'IHM Library' }).click();
  await press(page, 'Add New Document');
  await press(page, 'Save');
  await expect(page.getByText('Please fill in this field.')).toHaveCount(2);
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Cancel');
  await page.locator('record-row').click();
  await expect(page.getByRole('dialog', { name: 'Select From List' })).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Close');
  await press(page, 'Back');

  await page.locator('ion-card:visible', { hasText: 'Maintain IHM Inventory' }).click();
  await page.getByText('Report a change on board here').click();
  await press(page, 'Next zone');
  await page.getByText('Floor covering and its screed').click();
  await press(page, 'Expand all');
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Consult the last validated version');
  await expect(page.getByText('MEDIUM')).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
});

test('so can the lists of what an owner has changed', async ({ page }) => {
  await signIn(page, 'olof');
  await page.locator('ion-card:visible', { hasText: 'Norrland Tern' }).getByText('Last Sync').click();
  await page.locator('ion-card:visible', { hasText: 'Maintain IHM Inventory' }).click();
  await page.getByRole('button', { name: '1 Denied' }).click({ trial: true });
  expect.soft(await faultsOf(page)).toEqual([]);

  await page.getByRole('button', { name: '1 Denied' }).click();
  await page.getByRole('button', { name: /^RCF/ }).click();
  await expect(page.getByRole('dialog', { name: 'Actions' })).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'View reason for denial');
  await page.locator('ion-alert').getByRole('button').click();
  await expect(page.getByRole('button', { name: /^RCF/ })).toBeFocused();
  await press(page, 'Back');

  await page.getByRole('button', { name: '1 Request IHM Expert for Sampling' }).click();
  await press(page, 'Request IHM Expert for Sampling');
  await page.locator('ion-modal').getByRole('button', { name: 'Request IHM Expert for Sampling' }).click();
  await expect(page.getByText('Please enter valid email-Id')).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Cancel');
  await press(page, 'Back');

  await page.getByRole('button', { name: 'Maintenance Records' }).click();
  await page.getByRole('button', { name: /^RCF/ }).click({ trial: true });
  expect.soft(await faultsOf(page)).toEqual([]);
  await page.getByRole('button', { name: /^RCF/ }).click();
  await expect(page.getByRole('button', { name: 'Consult the last validated version' })).toBeVisible();
  expect.soft(await faultsOf(page)).toEqual([]);
  await press(page, 'Add Comment');
  await page.getByRole('textbox', { name: 'Note' }).fill('Painted over');
  await press(page, 'Save');
  await expect(page.getByRole('button', { name: 'Open comment: Painted over' })).toBeVisible();
});

test('who works from the keyboard marks a location, and goes on beside what has gone', async ({ page }) => {
  const menu = page.getByRole('button', { name: 'menu' });
  const use = async (button: Locator) => {
    await button.focus();
    await page.keyboard.press('Enter');
  };
  await signIn(page, 'emil');
  await use(menu);
  await expect(page.getByText('Search all ships')).toBeVisible();
  // The menu takes the focus, and its keys, once it stands.
  await expect(page.locator('ion-menu:focus-within')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(menu).toBeFocused();
  const cookies = page.getByRole('button', { name: 'Manage cookies' });
  await use(cookies);
  await page.getByRole('button', { name: 'Accept all' }).focus();
  await page.keyboard.press('Escape');
  await expect(cookies).toBeFocused();
  await expect(cookies).toHaveAttribute('aria-expanded', 'false');

  await openInspection(page, 'Norrland Heron');
  await press(page, 'Expand all');
  await page.getByRole('button', { name: 'Door Seal' }).click();
  await press(page, 'Step 2');
  await press(page, 'Open General Arrangement Image To Tag');
  await press(page, 'Skip');
  const cross = page.getByRole('application');
  await cross.focus();
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  const [mark, place] = [await page.locator('zoom-picture path').last().boundingBox(), await cross.boundingBox()];
  expect((mark?.x ?? 0) + (mark?.width ?? 0) / 2).toBeCloseTo((place?.x ?? 0) + (place?.width ?? 0) / 2, 0);
  await press(page, 'Validate');

  await press(page, 'Step 3');
  const zone = page.getByRole('combobox', { name: 'Location/Zone' });
  const name = await zone.inputValue();
  await zone.fill('');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('combobox', { name: 'Selected structures or compartments' })).toBeFocused();
  await zone.fill(name);
  await press(page, 'Step 4');
  await press(page, 'Add expected hazardous material');
  await use(page.getByRole('button', { name: 'Remove Hazardous material 2' }));
  await expect(page.getByRole('heading', { name: 'Hazardous material 1' })).toBeFocused();
  await press(page, 'Save');
  await page.locator('ion-segment-button', { hasText: 'On-board' }).click();
  const location = page.locator('location-checks', { hasText: 'Door Seal' });
  await use(location.locator('.delete').first());
  // The question takes the focus, and its keys, once it stands.
  await expect(page.getByRole('alertdialog', { name: 'Confirmation' })).toBeFocused();
  await use(page.getByRole('button', { name: 'Confirm' }));
  await expect(page.getByRole('heading').and(page.locator(':focus'))).toBeVisible();
});
