import { type Page, expect } from '@playwright/test';
import { changed } from '../server/document.ts';
import { expectToast, signIn, test } from './support/app.ts';
import { cutConnection, pretendPhone } from './support/phone.ts';

test.use({ viewport: { width: 390, height: 844 } });

const PICTURES = 'server/sample-data/pictures';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click();
const listed = (page: Page, name: string) => page.locator('ihm-library-page record-row', { hasText: name });

async function openCard(page: Page, card: string): Promise<void> {
  await page.locator('ion-card:visible', { hasText: card }).click();
}

async function openShip(page: Page): Promise<void> {
  await signIn(page, 'olof');
  await page.locator('ion-card:visible', { hasText: 'Norrland Tern' }).getByText('Last Sync').click();
}

async function deleteDocument(page: Page, name: string): Promise<void> {
  await listed(page, name).click();
  await press(page, 'Delete the document or photo from the IHM Library');
  await press(page, 'Yes');
}

test('an owner keeps documents in the library, shows one in a check, and deletes what no check uses', async ({
  page,
}) => {
  await openShip(page);
  await openCard(page, 'IHM Library');

  await test.step('a PDF file with its screenshot', async () => {
    await press(page, 'Add New Document');
    const dialog = page.locator('add-document-popup-page');
    await press(page, 'Save');
    await expectToast(page, 'Please enter type of document');
    await dialog.getByRole('combobox', { name: 'Type of document' }).fill('reach');
    await dialog.getByRole('option', { name: 'REACH Declaration' }).click();
    await dialog.getByRole('textbox', { name: 'Reference' }).fill('R-17');
    await page.keyboard.press('Enter');
    await expectToast(page, 'Please upload Image or Pdf');
    await dialog.getByLabel('Upload PDF').setInputFiles(`${PICTURES}/plan-01.pdf`);
    await dialog.getByLabel('Upload the screenshot of added PDF').setInputFiles(`${PICTURES}/onboard-03.jpg`);
    await expect(dialog.getByText('Upload Image')).toHaveCount(0);
    await page.context().setOffline(true);
    await press(page, 'Save');
    await expect(page.getByText('Error while uploading pdf!')).toBeVisible();
    await press(page, 'Ok');
    await page.context().setOffline(false);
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

test('an owner keeps a photo without a signal, and everybody has it later', async ({ page, server }) => {
  await pretendPhone(page, { FileOpener: { open: null } });
  page.on('filechooser', (chooser) => void chooser.setFiles(`${PICTURES}/onboard-03.jpg`));
  await openShip(page);
  await openCard(page, 'IHM Library');
  await cutConnection(page);
  await press(page, 'Add New Document');
  await press(page, 'Upload Image');
  const dialog = page.locator('add-document-popup-page');
  await expect(dialog.getByText('Upload PDF')).toHaveCount(0);
  await expect(dialog.getByRole('button', { name: '.jpg' }), 'a page would open behind the dialog').toBeDisabled();
  await dialog.getByRole('combobox', { name: 'Type of document' }).fill('Delivery Note');
  await dialog.getByRole('textbox', { name: 'Reference' }).fill('D-4');
  await press(page, 'Save');
  await press(page, 'Work Offline');
  await listed(page, 'Delivery Note').click();
  await press(page, 'Consult the document or photo');
  const opened = () => page.evaluate(() => window.phoneCalls);
  await expect.poll(opened).toMatchObject([{ plugin: 'FileOpener', options: { contentType: 'image/jpeg' } }]);

  await page.context().setOffline(false);
  await page.reload();
  const entry = () => server.documents.ofType('ihm_library').find(({ name }) => name === 'Delivery Note');
  const picture = () => server.documents.read(String(entry()?.['ihmlib_image']));
  await expect.poll(() => picture()?.['remote_url']).toMatch(/app_images/);
});

test('a document that a phone has yet to send is told from one that can be opened', async ({ page, server }) => {
  const entry = server.documents.ofType('ihm_library').find(({ ship_id }) => ship_id === 'norrland-tern');
  const file = server.documents.read(String(entry?.['ihmlib_pdf']));
  if (file) await server.documents.save([changed(file, { remote_url: '' })]);
  await openShip(page);
  await openCard(page, 'Maintain IHM Inventory');
  await page.getByRole('button', { name: 'Maintenance Records' }).click();
  await page.locator('maintenance-records record-row', { hasText: 'Material Declaration' }).click();
  await expectToast(page, 'No Document or image found');
});
