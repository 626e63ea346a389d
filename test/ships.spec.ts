import { type Page, expect } from '@playwright/test';
import { changed } from '../server/document.ts';
import { pressTwice, reloadWith, signIn, test } from './support/app.ts';

const PICTURES = 'server/sample-data/pictures';

const card = (page: Page, name: string) => page.locator('ion-card:visible', { hasText: name });

/** Chooses a file in the slot whose button has this text. */
async function choose(page: Page, button: string, file: string): Promise<void> {
  const slot = page.locator('photo-slot, pdf-slot', { hasText: button });
  await slot.locator('input').setInputFiles(`${PICTURES}/${file}`);
  await expect(slot).toContainText(file);
}

async function press(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name, exact: true }).click();
}

test('sets a ship up from its register number', async ({ page, server }) => {
  await signIn(page, 'dora');
  await press(page, 'Add new ship');
  await page.getByLabel('Ship register Number').fill('ZL64318');
  await expect(page.getByLabel('Ship Name')).toHaveValue('Norrland Skua');
  await press(page, 'Next');
  await expect(page.getByText('Please upload valid ship general arrangement photo.')).toBeVisible();
  await choose(page, 'Upload photo', 'ship-01.jpg');
  await choose(page, 'Upload PDF', 'plan-01.pdf');
  await choose(page, 'Upload general arrangement image', 'plan-01.jpg');
  const decks = page.getByRole('group', { name: 'Deck Details' });
  await decks.getByRole('combobox', { name: '1' }).fill('Main Deck');
  await decks.getByRole('combobox', { name: '2' }).fill('main deck');
  expect(await pressTwice(page, 'Remove 3')).toBe(false);
  await expect(decks.locator('.caption')).toBeFocused();
  await press(page, 'Next');
  await expect(decks.getByText('Please enter a valid deck details')).toBeVisible();
  await decks.getByRole('combobox', { name: '2' }).fill('Poop Deck');

  await reloadWith(page, 'Poop Deck');
  await expect(decks.getByRole('combobox', { name: '2' })).toHaveValue('Poop Deck');
  await expect(page.getByText('plan-01.pdf')).toBeVisible();

  await press(page, 'Back');
  await expect(page.getByText('You are about to lose data created for the ship.')).toBeVisible();
  await press(page, 'Cancel');

  server.intercept = ({ url }) => (url.includes('filehandler') ? Response.error() : undefined);
  await press(page, 'Next');
  await expect(page.getByText('Upload failed! Please check your internet connection.')).toBeVisible();
  await press(page, 'Ok');
  server.intercept = undefined;
  await press(page, 'Next');

  await expect(page.getByLabel('Company Name')).toHaveValue('Norrland Lines AB');
  await page.getByLabel('Contact Name').fill('Ingrid Dahl');
  await press(page, 'Create');
  await press(page, 'Cancel');
  const users = page.getByRole('group', { name: 'Assign the ongoing inspection to client user(s)' });
  await users.getByRole('combobox').click();
  await page.getByRole('option', { name: await page.getByLabel('Contact Email').inputValue() }).click();
  await press(page, 'Create');
  await press(page, 'Confirm');
  await expect(page.getByText('Ship succesfully created.')).toBeVisible();
  await press(page, 'Ok');

  const skua = card(page, 'Norrland Skua');
  await expect(skua).toContainText('Last Sync');
  await expect(skua.locator('img')).toHaveAttribute('src', /thumb_/);

  await skua.getByText('Last Sync').click();
  await expect(page.getByRole('heading', { name: 'Norrland Skua' })).toBeVisible();
  await page.getByText('IHM Inspection').click();
  await expect(page).toHaveURL(/#\/inspection-dashboard$/);
  await page.goBack();
  await page.goBack();
});

test('asks about nothing that the form has proposed, and saves it with the first change', async ({ page, server }) => {
  const details = () =>
    server.documents.ofType('i_general_details').filter(({ ship_name }) => ship_name === 'Norrland Heron');
  await server.documents.save(details().map((stored) => changed(stored, { applicable_regulation: '' })));
  await signIn(page, 'dora');
  await press(page, 'Edit Norrland Heron');
  await press(page, 'Step 2');
  await page.getByLabel('Contact Name').fill('Ida Holm');
  await press(page, 'Update');
  await press(page, 'Ok');

  await press(page, 'Edit Norrland Heron');
  await page.getByLabel('Gross tonnage').fill('52800');
  await press(page, 'Update');
  await expect(page.getByRole('heading', { name: 'Client' })).toBeVisible();
  await press(page, 'Update');
  await press(page, 'Ok');
  const saved = { applicable_regulation: 'EU_SRR', gross_tonnage: '52800' };
  await expect.poll(details).toMatchObject([saved]);
});

test('keeps what others change meanwhile, and everything of a ship whose register number changes', async ({
  page,
  browser,
  server,
}) => {
  await signIn(page, 'dora');
  const heron = card(page, 'Norrland Heron');
  await expect(heron).toContainText('Last Sync');

  // The answer of the server is on its way until the form is filled in.
  let answer = (): void => undefined;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  server.intercept = async ({ url }) => {
    if (url.includes('_bulk_get')) await answered;
    return undefined;
  };
  const details = server.documents.ofType('i_general_details').find(({ ship_name }) => ship_name === 'Norrland Heron');
  if (details) await server.documents.save([changed(details, { port_of_registry: 'Visby' })]);
  await press(page, 'Synchronize all ships');
  await press(page, 'Edit Norrland Heron');
  await expect(page.getByLabel('Port of registry')).not.toHaveValue('Visby');
  await page.getByLabel('Gross tonnage').fill('52800');
  const delivery = page.getByLabel('Date of delivery');
  await delivery.pressSequentially('10092007');
  await expect(delivery).toHaveValue(/^2007-(10-09|09-10)$/);
  await page.getByLabel('Ship register Number').fill('ZL41072');
  answer();
  await press(page, 'Update');
  await expect(page.getByText('Ship with same register number')).toBeVisible();
  await press(page, 'Ok');
  await page.getByLabel('Ship register Number').fill('ZL38842');
  await press(page, 'Update');
  await expect(page.getByRole('heading', { name: 'Client' })).toBeVisible();
  await press(page, 'Step 1');
  await page.getByLabel('Ship builder name').fill('Brandt & Sohn');
  await press(page, 'Step 2');
  await expect(page.getByRole('heading', { name: 'Client' })).toBeVisible();
  await press(page, 'Update');
  await expect(page.getByText('Ship succesfully updated.')).toBeVisible();
  await press(page, 'Ok');
  await expect(page.getByText('You are about to lose data created for the ship.')).toBeVisible();
  await press(page, 'Cancel');
  await press(page, 'Step 1');
  await expect(page.getByRole('heading', { name: 'General details' })).toBeVisible();
  await press(page, 'Update');
  await expect(page.getByRole('heading', { name: 'Client' })).toBeVisible();
  await press(page, 'Update');
  await press(page, 'Ok');
  await expect(heron).toContainText('ZL38842');
  await expect(heron).toContainText('Last Sync');

  const elsewhere = await (await browser.newContext()).newPage();
  await elsewhere.goto(server.url);
  await signIn(elsewhere, 'dora');
  const same = card(elsewhere, 'Norrland Heron');
  await expect(same).toContainText('ZL38842');
  await expect(same.locator('img')).toHaveAttribute('src', /thumb_ship/);
  await press(elsewhere, 'Edit Norrland Heron');
  await expect(elsewhere.getByLabel('Port of registry')).toHaveValue('Visby');
  await expect(elsewhere.getByLabel('Gross tonnage')).toHaveValue('52800');
  await expect(elsewhere.getByLabel('Ship builder name')).toHaveValue('Brandt & Sohn');
  await expect(elsewhere.locator('pdf-slot')).toContainText('plan-');
  await press(elsewhere, 'Step 2');
  await expect(elsewhere.getByLabel('Company Name')).toHaveValue('Norrland Lines AB');
});
