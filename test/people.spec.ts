import { type Page, expect } from '@playwright/test';
import { chooseFromMenu, expectToast, logIn, reloadWith, signIn, test } from './support/app.ts';

const card = (page: Page, name: string) => page.locator('ion-card:visible', { hasText: name });
const dialog = (page: Page) => page.locator('ion-modal');

test('hands several of the own ships over', async ({ page }) => {
  await signIn(page, 'dora');
  await expect(page.getByText('Last Sync').first()).toBeVisible();
  await chooseFromMenu(page, 'Reassign ships');
  await page.getByRole('button', { name: 'Reassign', exact: true }).click();
  await expect(page.getByText('Please select one or multiple ships to reassign.')).toBeVisible();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await page.getByRole('checkbox', { name: 'Norrland Heron' }).click();
  await page.getByRole('checkbox', { name: 'Norrland Plover' }).click();
  await page.getByRole('button', { name: 'Reassign', exact: true }).click();
  const email = dialog(page).getByRole('textbox');
  await expect(email).toBeFocused();
  await email.fill('ines@zelmar.example ');
  await dialog(page).getByRole('button', { name: 'Assign' }).click();
  await expect(dialog(page).getByText('Please enter valid email id')).toBeVisible();
  await email.fill('olof@norrland.example');
  await email.press('Enter');
  await expectToast(page, 'There is no IHM Expert or IHM Manager with the email olof@norrland.example.');
  await email.fill('ines@zelmar.example');
  await email.press('Enter');
  await expectToast(page, 'Assigned to Ines Duarte.');
  await expect(page.getByText('All ships (8)')).toBeVisible();
  await expect(card(page, 'Norrland Heron')).toBeHidden();
});

test("hands over an expert's ships as a manager, and has more users work on any ship", async ({ page }) => {
  await signIn(page, 'mara');
  await expect(page.getByText('Last Sync').first()).toBeVisible();
  await chooseFromMenu(page, 'Reassign ships');
  await page.getByRole('textbox').fill('emil@zelmar.example');
  await page.getByRole('button', { name: 'Get assigned ships' }).click();
  await page.getByRole('checkbox', { name: 'Select all' }).click();
  await page.getByRole('checkbox', { name: 'Norrland Tern' }).click();
  await expect(page.getByRole('checkbox', { name: 'Select all' })).not.toBeChecked();
  await page.getByRole('button', { name: 'Reassign', exact: true }).click();
  await dialog(page).getByRole('textbox').fill('ines@zelmar.example');
  await dialog(page).getByRole('button', { name: 'Assign' }).click();
  await expectToast(page, 'Assigned to Ines Duarte.');
  await expect(page.getByText('All ships (4)')).toBeVisible();

  await chooseFromMenu(page, 'Search all ships');
  await page.getByRole('searchbox').fill('kestrel');
  await card(page, 'Kestrel Bay').click();
  await page.getByRole('button', { name: 'Ship assigned to' }).click();
  await expect(card(page, 'Ines')).toBeVisible();
  await page.getByRole('button', { name: 'Assign', exact: true }).click();
  await page.getByRole('button', { name: 'Add email' }).click();
  await expect(dialog(page).getByRole('textbox')).toHaveCount(2);
  await dialog(page).getByRole('textbox').first().fill('ines@zelmar.example');
  await dialog(page).getByRole('textbox').last().fill('tess@zelmar.example');
  await dialog(page).getByRole('button', { name: 'Assign' }).click();
  await expect(dialog(page).getByText('Kestrel Bay is assigned to Ines Duarte already.')).toBeVisible();
  await dialog(page).getByRole('button', { name: 'Ok' }).click();
  await expect(card(page, 'Tess')).toBeVisible();
});

test('nominates who answers for the inventory, lets an expert have the ship, and takes it away again', async ({
  page,
  browser,
  baseURL,
}) => {
  await signIn(page, 'dora');
  await card(page, 'Norrland Tern').getByText('Last Sync').click();
  await page.getByRole('button', { name: 'Responsible Person' }).click();
  const email = page.getByRole('textbox', { name: 'Email Address' });
  await expect(email).toHaveValue('olof@norrland.example');
  await page.getByRole('textbox', { name: 'Full Name' }).fill('Ida Holm');
  await reloadWith(page, 'Ida Holm');
  await email.fill('grace@calder.example');
  await email.press('Enter');
  await expect(page.getByText('Email Address entered is not recognized in Navorel Info.')).toBeVisible();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await email.fill('olof@norrland.example');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('has been saved successfully')).toBeVisible();
  await page.getByRole('button', { name: 'Responsible Person' }).click();
  await expect(page.getByRole('textbox', { name: 'Full Name' })).toHaveValue('Ida Holm');
  await page.getByRole('button', { name: 'Cancel' }).click();

  await page.getByRole('button', { name: 'Ship assigned to' }).click();
  await expect(card(page, 'Mara')).toContainText('manager');
  await page.getByRole('button', { name: 'Reassign' }).click();
  await expect(dialog(page).getByText('In place of Dora Lindqvist')).toBeVisible();
  await dialog(page).getByRole('textbox').fill('ines@zelmar.example');
  await dialog(page).getByRole('button', { name: 'Assign' }).click();
  await expect(page.getByText('All ships (9)')).toBeVisible();

  const ines = await browser.newPage({ baseURL });
  await signIn(ines, 'ines');
  await expect(card(ines, 'Norrland Tern')).toBeVisible();

  const mara = await browser.newPage({ baseURL });
  await signIn(mara, 'mara');
  await card(mara, 'Norrland Tern').getByText('Last Sync').click();
  await mara.getByRole('button', { name: 'Ship assigned to' }).click();
  await mara.getByRole('button', { name: 'Unassign Ines Duarte' }).click();
  await expect(mara.getByText('You are about to unassign user ines (ines@zelmar.example).')).toBeVisible();
  await mara.getByRole('button', { name: 'Confirm' }).click();
  await expect(card(mara, 'Ines')).toBeHidden();
  await ines.getByRole('button', { name: 'Synchronize all ships' }).click();
  await expect(ines.getByText('No Ships available right now.')).toBeVisible();
});

test('admits an expert without a qualification, and no longer', async ({ page, browser, baseURL }) => {
  await signIn(page, 'dora');
  await chooseFromMenu(page, 'Add a non-qualified User');
  await expect(card(page, 'nils')).toContainText('Expert');
  await page.getByRole('button', { name: 'Add user' }).click();
  await dialog(page).getByRole('checkbox', { name: 'Manager' }).click();
  await dialog(page).getByRole('textbox').fill(' Jonas ');
  await dialog(page).getByRole('button', { name: 'Add' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expectToast(page, 'Jonas Petri can now log in.');
  await expect(card(page, 'jonas')).toContainText('Expert, Manager');

  const jonas = await browser.newPage({ baseURL });
  await jonas.goto('/');
  await logIn(jonas, 'jonas');
  await expect(jonas.getByText('Logged in as manager')).toBeVisible();

  await page.getByRole('button', { name: 'Delete jonas' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(card(page, 'jonas')).toBeHidden();
  await expectToast(page, 'jonas has been removed from the list.');
});
