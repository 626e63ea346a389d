import { type Page, expect } from '@playwright/test';
import { changed } from '../server/document.ts';
import type { RunningServer } from '../server/server.ts';
import { expectToast, openInspection, pressTwice, reloadWith, signIn, test } from './support/app.ts';
import { pretendPhone } from './support/phone.ts';

test.use({ viewport: { width: 390, height: 844 } });

const PICTURE = 'server/sample-data/pictures/onboard-03.jpg';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Takes an entry of the inspection's menu for a new plan. */
async function createPlan(page: Page, source: string): Promise<void> {
  await page.locator('inspection-menu').getByRole('button').click();
  await press(page, 'Create VSCP');
  await press(page, source);
}

async function changeServer(server: RunningServer, id: string, fields: object): Promise<void> {
  const revision = server.documents.get(id)?.leaves[0]?.revision;
  if (revision) await server.documents.save([changed(revision, { ...fields })]);
}

test('an expert starts from a template, corrects a location and adds one with two materials', async ({ page }) => {
  await pretendPhone(page);
  await signIn(page, 'emil');
  await openInspection(page, 'Calder Amber');
  await createPlan(page, 'From template');
  await expect(page.getByLabel('Ship type')).toHaveValue('Oil Tanker');
  await page.getByLabel('Ship type').selectOption('');
  await press(page, 'Apply');
  await expect(page.getByText('Please select Ship Type')).toBeVisible();
  await press(page, 'Ok');
  await page.getByLabel('Ship type').selectOption('Cargo Ship');
  await press(page, 'Apply');
  await press(page, 'Confirm');
  await expect(page.getByText('VSCP Items (139/139)')).toBeVisible();

  await page.getByRole('button', { name: 'Bridge' }).click();
  await page.getByRole('button', { name: 'Gyro compass' }).click();
  await press(page, 'Step 3');
  await page.getByRole('combobox', { name: 'Location/Zone' }).fill('Chart room');
  await press(page, 'Step 4');
  await press(page, 'Save');
  await expect(page.getByText('Please select a valid Deck')).toBeVisible();
  await page.getByLabel('Deck').selectOption('Nav. Bridge Deck');
  await press(page, 'Step 4');
  await press(page, 'Save');
  await expect(page.getByRole('button', { name: 'Chart room' })).toBeVisible();

  await press(page, 'Add new location');
  await page.getByLabel('IHM Inventory section').selectOption('Paints and Coating systems');
  await page.getByLabel('Sub-section').selectOption('Hull coatings');
  await page.getByLabel('IHM Inventory section').selectOption('Equipment and Machinery');
  await press(page, 'Next');
  await expect(page.getByText('Please enter a valid Inventory Sub-Section')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Step 2' })).toBeDisabled();
  await page.getByLabel('Sub-section').selectOption('Diesel engine');
  await press(page, 'Next');
  await expect(page.getByRole('heading', { name: 'Tag location' })).toBeVisible();
  await press(page, 'Next');
  await expectToast(page, 'Please select photo');
  await press(page, 'Add Image To Tag');
  page.once('filechooser', (chooser) => void chooser.setFiles(PICTURE));
  await press(page, 'Take a picture');
  await page.locator('zoom-picture').click();
  await press(page, 'Validate');
  await expect(page.getByAltText('The picture on which the location is marked')).toBeVisible();
  await press(page, 'Next');

  await page.getByLabel('Deck').selectOption('ER Upper Platform');
  await page.getByRole('combobox', { name: 'Location/Zone' }).fill('eng');
  await page.getByRole('option', { name: 'Engine Room' }).click();
  await page.getByRole('combobox', { name: 'Selected equipments' }).fill('Emergency generator');
  await page.getByLabel('Additional description').fill('Frame 23');

  await reloadWith(page, 'Frame 23');
  await expect(page.getByLabel('Additional description')).toHaveValue('Frame 23');
  await press(page, 'Step 2');
  await expect(page.getByAltText('The picture on which the location is marked')).toBeVisible();
  await press(page, 'Next');

  await page.getByRole('combobox', { name: 'Components' }).fill('Gasket');
  await press(page, 'Next');
  for (const [index, material] of ['Asbestos', 'Lead'].entries()) {
    if (index > 0) await press(page, 'Add expected hazardous material');
    await expect(page.getByLabel('Hazardous material name')).toHaveCount(index + 1);
    await page.getByLabel('Hazardous material name').last().selectOption(material);
    await page.getByLabel('Document analysis result').last().selectOption('Unknown');
    await press(page, 'Save');
    await expect(page.getByText('Please select a valid check procedures')).toBeVisible();
    await page.getByLabel('Check procedures').last().selectOption('Sampling');
  }
  await press(page, 'Save');
  await expect(page.getByText('VSCP Items (140/140)')).toBeVisible();

  await page.getByRole('button', { name: 'Engine Room' }).click();
  await page.getByRole('button', { name: 'Emergency generator' }).click();
  await press(page, 'Step 4');
  await expect(page.getByLabel('Hazardous material name')).toHaveCount(2);
  expect(await pressTwice(page, 'Remove Hazardous material 2')).toBe(false);
  await page.getByRole('button', { name: 'Delete location' }).dblclick({ delay: 250 });
  await expect(page.getByRole('alertdialog')).toBeFocused();
  await press(page, 'Yes');
  await expect(page.getByText('VSCP Items (139/139)')).toBeVisible();
});

test('an expert copies the plan of a sister ship, and gives the ship the decks that it lacks', async ({
  page,
  server,
}) => {
  const decks = server.documents.get('norrland-heron-details')?.leaves[0]?.revision['deck_array'] as string[];
  await changeServer(server, 'norrland-heron-details', { deck_array: [...decks, 'Hatch Deck', 'Poop Deck 2'] });
  const place = { location_zone: 'Cargo Area', compartment_equipment: 'Hatch cover', components: 'Seal' };
  const id = 'norrland-heron-inspection-9-location';
  await changeServer(server, `${id}-1`, { general_details: { ...place, deck: 'Hatch Deck' } });
  await changeServer(server, `${id}-2`, { general_details: { ...place, deck: 'Poop Deck 2' } });

  await signIn(page, 'emil');
  await openInspection(page, 'Calder Amber');
  await createPlan(page, 'From existing ship');
  await press(page, 'Copy VSCP');
  await expect(page.getByText('Please select a ship from which')).toBeVisible();
  await press(page, 'Ok');
  await page.getByRole('radio', { name: 'Copy from Norrland Heron' }).click();
  await press(page, 'Copy VSCP');
  await press(page, 'A similar ship');
  await expect(page.getByText('These decks will not be copied')).toBeVisible();
  await press(page, 'Close');
  await press(page, 'Copy VSCP');
  await press(page, 'A sister ship');
  await page.getByRole('checkbox', { name: 'Hatch Deck' }).click();
  await press(page, 'Continue');
  await expect(page.getByText('“Sister Ship”')).toBeVisible();
  await press(page, 'Confirm');
  await expect(page.getByText('The decks have been successfully copied')).toBeVisible();
  await press(page, 'Ok');

  await page.getByRole('button', { name: 'Cargo Area' }).click();
  await expect(page.getByText('Hatch cover - Seal')).toHaveCount(2);
  await page.getByRole('button', { name: 'Hatch cover - Seal - Hatch Deck' }).click();
  await press(page, 'Step 2');
  await expect(page.getByAltText('The picture on which the location is marked')).toBeVisible();
});
