import { type Page, expect } from '@playwright/test';
import { expectToast, signIn, test } from './support/app.ts';

test.use({ viewport: { width: 390, height: 844 } });

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const confirm = (page: Page, question: string) =>
  page.locator('ion-alert', { hasText: question }).getByRole('button', { name: 'Confirm' }).click();
const openTab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name }).click();
const card = (page: Page, text: string) => page.locator('ion-card:visible', { hasText: text });

/** Goes from the list of ships to the only inspection of one of them. */
async function openInspection(page: Page, ship: string): Promise<void> {
  await card(page, ship).getByRole('button').first().click();
  await card(page, 'IHM Inspection').click();
  await card(page, ship).click();
  await expect(page.locator('inspection-content-page').getByRole('heading', { name: ship })).toBeVisible();
}

test('shows an inspection as far as it has come, and closes it only when nothing is missing', async ({ page }) => {
  await signIn(page, 'emil');
  await openInspection(page, 'Norrland Heron');

  await test.step('the plan, by zone', async () => {
    await expect(page.getByText('Location/Zone (4/6); VSCP Items (7/16)')).toBeVisible();
    await expect(page.getByRole('button', { name: 'Cargo Area' })).toBeHidden();
    await page.getByText('Show all').click();
    await page.getByRole('button', { name: 'Cargo Area' }).click();
    await expect(page.getByRole('button', { name: 'Hatch coaming no. 2, flaking' })).toBeVisible();
    await press(page, 'Search');
    await expect(page.getByRole('searchbox')).toBeFocused();
    await page.keyboard.type('boiler');
    await expect(page.getByRole('button', { name: 'Cargo Area' })).toBeHidden();
    await expect(page.getByRole('button', { name: 'Engine Room' })).toBeVisible();
  });

  await test.step('the checks on board, filtered', async () => {
    await openTab(page, 'On-board');
    await expect(page.getByRole('heading', { name: 'Accommodation (1/4)' })).toBeVisible();
    await press(page, 'Next zone');
    await expect(page.getByRole('heading', { name: 'Bridge (1/1)' })).toBeVisible();
    await press(page, 'Filter');
    await page.getByLabel('Hazardous material').selectOption('SCCP');
    await press(page, 'Apply');
    await expect(page.getByRole('heading', { name: 'Accommodation (1/4)' })).toBeVisible();
    await expect(page.locator('location-checks')).toHaveCount(1);
    await expect(page.locator('location-checks')).not.toContainText('PBDE');
  });

  await test.step('a material goes alone, although the filter hides the others of its location', async () => {
    await press(page, 'Delete SCCP');
    await confirm(page, 'delete the selected hazardous material, do you confirm?');
    await expect(page.getByText('No Location Found')).toBeVisible();
    await press(page, 'Filter');
    await press(page, 'Clear All');
    await expect(card(page, 'Cable sheathing')).toContainText('PBDE');
  });

  await test.step('the lab results', async () => {
    await openTab(page, 'Lab results (0/7)');
    await press(page, 'Set all pending result as Not contained');
    await confirm(page, 'You are about to set 7 of the pending lab results');
    await expect(page.getByRole('button', { name: 'Lab results received 7' })).toBeVisible();
    await expect(page.getByRole('button', { name: /^Lead.*Not Contained/ })).toBeVisible();
    await press(page, 'Search');
    await page.getByRole('searchbox').fill('lead');
    await expect(page.getByRole('button', { name: 'Lab results received 1' })).toBeVisible();
  });

  await test.step('what is still pending keeps it open', async () => {
    await press(page, 'Menu');
    await page.getByText('Close Inspection').click();
    await confirm(page, 'By closing the inspection');
    await confirm(page, 'Please make sure you have assigned the Contact Email');
    await expect(page.getByText('Please make sure you have completed all the pending actions')).toBeVisible();
    await press(page, 'Ok');
    await expect(page.getByRole('button', { name: 'Menu' })).toBeVisible();
  });
});

test('a location that somebody else deletes leaves the open list with the next synchronisation', async ({
  page,
  browser,
  server,
}) => {
  const colleague = await (await browser.newContext({ baseURL: server.url })).newPage();
  const compressors = (device: Page) => device.getByRole('button', { name: 'Two compressors' });
  for (const device of [page, colleague]) {
    await signIn(device, 'emil');
    await openInspection(device, 'Norrland Heron');
    await device.getByText('Show all').click();
    await device.getByRole('button', { name: 'Accommodation', expanded: false }).click();
  }

  const locationCount = () => server.documents.ofType('location').length;
  const before = locationCount();
  await compressors(colleague).click();
  await press(colleague, 'Delete location');
  await press(colleague, 'Yes');
  // Back in the list: a reload would end the deletion before it is stored.
  await expect(colleague.getByRole('button', { name: 'Fire doors' })).toBeVisible();
  await expect(compressors(colleague)).toBeHidden();
  await colleague.goto('/');
  await expect.poll(locationCount).toBe(before - 1);

  await press(page, 'Search');
  await page.getByRole('searchbox').fill('accomm');
  await expect(compressors(page)).toBeVisible();
  await page.getByRole('button', { name: 'Fire doors' }).click();
  await press(page, 'Step 4');
  await press(page, 'Save');
  await expect(compressors(page)).toBeHidden();
  await expect(page.getByRole('searchbox')).toHaveValue('accomm');
  await expect(page.getByRole('button', { name: 'Fire doors' })).toBeVisible();
});

test('reopens a closed inspection, deletes some of its locations and closes it again', async ({ page }) => {
  await signIn(page, 'tess');
  await openInspection(page, 'Stella Marina');
  await expect(page.getByText('Location/Zone (0/6); VSCP Items (0/16)')).toBeVisible();
  await press(page, 'Menu');
  await page.getByText('Reopen Inspection').click();
  await confirm(page, 'reopen the inspection');
  await expectToast(page, 'Inspection successfully reopened');

  await card(page, 'Stella Marina').click();
  await press(page, 'Menu');
  await page.getByText('Delete Locations').click();
  await page.getByRole('checkbox', { name: 'Officers corridor' }).click();
  await press(page, 'Delete');
  await expect(page.getByText('Checked on board already: 1')).toBeVisible();
  await confirm(page, 'delete the selected location, do you confirm?');
  await expect(page.locator('vscp-tab').getByText('Location/Zone (0/6); VSCP Items (0/15)')).toBeVisible();

  await press(page, 'Menu');
  await page.getByText('Close Inspection').click();
  await confirm(page, 'By closing the inspection');
  await confirm(page, 'Please make sure you have assigned the Contact Email');
  await expectToast(page, 'Inspection successfully closed');
  await expect(card(page, 'Stella Marina')).toContainText('Closed');
});

test('says what has not been sent, and sends it when the connection returns', async ({ page }) => {
  const goBackFrom = async (...names: string[]) => {
    for (const name of names) await page.locator(`${name}-page`).getByRole('button', { name: 'Back' }).click();
  };
  await signIn(page, 'emil');
  await card(page, 'Norrland Tern').getByRole('button').first().click();
  await card(page, 'To-Do').click();
  await expect(page.getByText('Lab results (0/1)')).toBeVisible();
  await goBackFrom('inspection-content', 'ship-content');

  await openInspection(page, 'Norrland Heron');
  await openTab(page, 'On-board');
  await page.context().setOffline(true);
  await page
    .getByRole('button', { name: /^Delete / })
    .first()
    .click();
  await confirm(page, 'do you confirm?');
  await goBackFrom('inspection-content', 'inspection-dashboard', 'ship-content');
  await expect(card(page, 'Norrland Heron')).toContainText('Changes not sent yet');
  // Whoever has only looked at a ship has nothing to send.
  await expect(card(page, 'Norrland Tern')).toContainText('Last Sync');

  const sent = page.waitForResponse((response) => response.url().endsWith('_bulk_docs'));
  await page.context().setOffline(false);
  await sent;
  await expect(card(page, 'Norrland Heron')).toContainText('Last Sync');
});
