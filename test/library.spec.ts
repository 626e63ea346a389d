import { type Page, expect } from '@playwright/test';
import { expectToast, signIn, test } from './support/app.ts';

test.use({ viewport: { width: 390, height: 844 } });

const PICTURES = 'server/sample-data/pictures';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click();
const listed = (page: Page, name: string) => page.locator('ihm-library-page record-row', { hasText: name });

async function openCard(page: Page, card: string): Promise<void> {
  await page.locator('ion-card:visible', { hasText: card }).click();
}

async function deleteDocument(page: Page, name: string): Promise<void> {
  await listed(page, name).click();
  await press(page, 'Delete the document or photo from the IHM Library');
  await press(page, 'Yes');
}

test('an owner keeps documents in the library, shows one in a check, and deletes what no check uses', async ({
  page,
}) => {
  await signIn(page, 'olof');
  await page.locator('ion-card:visible', { hasText: 'Norrland Tern' }).getByText('Last Sync').click();
  await openCard(page, 'IHM Library');

  await test.step('a PDF file with its screenshot', async () => {
    await press(page, 'Add New Document');
    const dialog = page.locator('add-document-popup-page');
    await press(page, 'Save');
    await expectToast(page, 'Please enter type of document');
    await dialog.getByRole('combobox', { name: 'Type of document' }).fill('reach');
    await dialog.getByRole('option', { name: 'REACH Declaration' }).click();
    await dialog.getByRole('textbox', { name: 'Reference' }).fill('R-17');
    await press(page, 'Save');
    await expectToast(page, 'Please upload Image or Pdf');
    await dialog.getByLabel('Upload PDF').setInputFiles(`${PICTURES}/plan-01.pdf`);
    await dialog.getByLabel('Upload the screenshot of added PDF').setInputFiles(`${PICTURES}/onboard-03.jpg`);
    await expect(dialog.getByText('Upload Image')).toHaveCount(0);
    await press(page, 'Save');
    await expect(listed(page, 'REACH Declaration')).toBeVisible();
  });

  await test.step('on its way back', async () => {
    await listed(page, 'REACH Declaration').click();
    const saved = page.waitForEvent('download');
    await press(page, 'Download the document or photo');
    expect((await saved).suggestedFilename()).toMatch(/_plan-01\.pdf$/);
  });

  await test.step('its screenshot in a check', async () => {
    await press(page, 'Back');
    await openCard(page, 'Maintain IHM Inventory');
    await page.getByText('Report a change on board here').click();
    await page.getByText('Fire doors A-60 of the stairway').click();
    await page.locator('modification-history-client-page').getByText('Asbestos').click();
    await press(page, 'Create a new modification');
    await press(page, 'Visual Check');
    const photo = page.getByRole('group', { name: 'Photo of document or Photo' });
    await photo.locator('input').first().setInputFiles(`${PICTURES}/onboard-04.jpg`);
    await press(page, /IHM Library/);
    await page.locator('library-screenshot-popup-page').getByText('REACH Declaration').click();
    await page.locator('material-check').getByText('Not Contained', { exact: true }).click();
    await press(page, 'Save');
    await expect(page.getByText('Now: Ready for ZL survey')).toBeVisible();
    for (let count = 0; count < 3; count++) await press(page, 'Back');
  });

  await openCard(page, 'IHM Library');
  await deleteDocument(page, 'REACH Declaration');
  await expect(page.getByText("You can't delete this document as this is linked to hazard")).toBeVisible();
  await press(page, 'Ok');
  await deleteDocument(page, 'Material Declaration');
  await expect(listed(page, 'Material Declaration')).toHaveCount(0);
  await expect(listed(page, 'REACH Declaration')).toBeVisible();
});
