import { type Page, expect } from '@playwright/test';
import { changed } from '../server/document.ts';
import type { RunningServer } from '../server/server.ts';
import { expectToast, pressTwice, signIn, test } from './support/app.ts';
import { cutConnection, pretendPhone } from './support/phone.ts';

const LABORATORY = 'PiCA - Rudower Chaussee 29 - 12489 Berlin';

const field = (page: Page, name: string) => page.getByLabel(name).filter({ visible: true });

async function press(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name, exact: true }).click();
}

/** Saves a step of the wizard, which leads to the one with this heading. */
async function goOn(page: Page, heading: string): Promise<void> {
  await press(page, 'Next');
  await expect(page.getByRole('heading', { name: heading })).toBeVisible();
}

async function openInspections(page: Page, ship: string): Promise<void> {
  await page.locator('ion-card', { hasText: ship }).getByText('Last Sync').click();
  await page.getByText('IHM Inspection').click();
  await expect(page.getByRole('heading', { name: 'My Inspection' })).toBeVisible();
}

/** Has somebody else change which inspections the ship has. */
async function listInspections(server: RunningServer, inspections: (before: unknown) => unknown): Promise<void> {
  const ship = server.documents.ofType('ship').find(({ _id }) => _id.includes('heron'));
  if (ship) await server.documents.save([changed(ship, { inspections: inspections(ship['inspections']) })]);
}

/** Takes a PDF file of the phone for the slot with this caption. */
async function choosePdf(page: Page, caption: string, name: string): Promise<void> {
  page.once('filechooser', (chooser) => {
    void chooser.setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from(`%PDF-1.7 ${name}`) });
  });
  const slot = page.locator('pdf-slot', { hasText: caption });
  await slot.getByRole('button', { name: 'Upload PDF' }).click();
  await expect(slot).toContainText(name);
}

test('an expert sets an inspection up without a connection, and the office sees all of it', async ({
  page,
  context,
  browser,
  server,
}) => {
  let earlier: unknown;
  await listInspections(server, (before) => {
    earlier = before;
    return [];
  });
  await pretendPhone(page);
  await signIn(page, 'emil');
  // All the phone's pictures come before the ship counts as synchronised.
  const ship = page.locator('ion-card', { hasText: 'Norrland Heron' });
  await expect(ship).toContainText('Last Sync');
  await expect(page.locator('ion-toast')).toHaveCount(0);

  // What the synchronisation brings arrives in the middle of the first step.
  let answer = (): void => undefined;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  server.intercept = async ({ url }) => {
    if (url.includes('_bulk_get')) await answered;
    return undefined;
  };
  await listInspections(server, () => earlier);
  await press(page, 'Synchronize all ships');
  await openInspections(page, 'Norrland Heron');
  await press(page, 'Add new inspection');
  await press(page, 'Next');
  await expect(page.getByText('Please enter a valid 4 letter survey center.')).toBeVisible();
  await field(page, 'Title').selectOption('Mr');
  await field(page, 'Full name').fill('Emil Haas');
  await field(page, 'Company').selectOption('CTI Marine Services');
  await expect(field(page, 'Address')).toHaveValue('60 Pandan Loop, Singapore');
  await field(page, 'Position').fill('Hazmat expert');
  await field(page, 'Date').fill('2027-01-31');
  await field(page, 'Survey center').fill('goth');
  answer();
  await expectToast(page, 'Part 1 sync Complete');
  await cutConnection(page);
  await goOn(page, 'IHM HAZMAT expert company');

  await field(page, 'Name').fill('Harbour Labs');
  await field(page, 'Address').fill('Quay 7, Bergen');
  await field(page, 'Telephone number').fill('+47 55 50 10');
  await field(page, 'Survey date').fill('January 2027');
  await field(page, 'Hazmat experts').fill('Emil Haas');
  await goOn(page, 'Laboratories');

  await field(page, 'Laboratory Name').selectOption(LABORATORY);
  await goOn(page, 'Documents used for reference');

  await page.getByRole('checkbox', { name: 'General arrangement' }).click();
  await page.getByRole('checkbox', { name: 'IAPP Supplement' }).click();
  await press(page, 'Add document');
  await press(page, 'Next');
  await expectToast(page, 'Please type document name');
  const references = page.getByRole('group', { name: 'References' });
  await references.nth(0).getByRole('combobox').fill('Plan rev. C');
  await references.nth(1).getByRole('combobox').fill('IAPP 2025');
  await field(page, 'Document Name').fill('Yard list');
  await references.nth(2).getByRole('combobox').fill('Hull 217, sheet 4');
  await goOn(page, 'Supporting documents');

  await choosePdf(page, '2. Accreditation of laboratory', 'accreditation.pdf');
  await press(page, 'Add supporting documents');
  await field(page, '5. Document name').fill('Sister ship');
  await choosePdf(page, 'File', 'sister.pdf');
  await press(page, 'Create');
  await expect(page.getByText('Inspection succesfully created.')).toBeVisible();
  await press(page, 'Ok');
  await press(page, 'Work Offline');
  const cards = page.locator('inspection-card');
  await expect(cards).toHaveCount(2);
  await expect(cards.first()).toContainText(/GOTH\/\d{4}\/9388415/);
  await expect(cards.first()).toContainText('Ongoing');

  await context.setOffline(false);
  await press(page, 'Home');
  await page.getByRole('button', { name: /^Synchronize all ships/ }).click();
  await expect
    .poll(() => server.documents.ofType('pdf').filter(({ display_name }) => display_name === 'Sister ship'))
    .toHaveLength(1);

  const office = await (await browser.newContext({ baseURL: server.url })).newPage();
  await signIn(office, 'dora');
  await openInspections(office, 'Norrland Heron');
  await office.locator('inspection-card').first().click();
  await expect(field(office, 'Full name')).toHaveValue('Emil Haas');
  await expect(field(office, 'Date')).toHaveValue('2027-01-31');
  await press(office, 'Step 2');
  await expect(field(office, 'Telephone number')).toHaveValue('+47 55 50 10');
  await press(office, 'Step 3');
  await expect(field(office, 'Laboratory Name')).toHaveValue(LABORATORY);
  await press(office, 'Step 4');
  await expect(office.getByRole('group', { name: 'References' }).getByRole('combobox')).toHaveCount(3);
  await expect(field(office, 'Document Name')).toHaveValue('Yard list');
  await press(office, 'Step 5');
  await expect(field(office, '5. Document name')).toHaveValue('Sister ship');
  const opened = office.waitForEvent('popup');
  await office.getByRole('button', { name: 'accreditation.pdf' }).click();
  const tab = await opened;
  await expect.poll(() => tab.url()).toMatch(/^http/);
  await expect(await office.request.get(tab.url())).toBeOK();
});

test('the office changes how an inspection was set up', async ({ page, server }) => {
  await signIn(page, 'dora');
  await openInspections(page, 'Calder Opal');
  const card = page.locator('inspection-card').first();
  await expect(card).toContainText('HULL/');
  const ending = (await card.textContent())?.match(/9451770\/\w+/)?.[0] ?? '';
  await card.click();
  await field(page, 'Survey center').fill('oslo');
  await field(page, 'Company').fill('CTI Marine Services');
  await page.keyboard.press('Enter');
  await field(page, 'Survey date').fill('February 2027');
  await press(page, 'Step 3');
  expect(await pressTwice(page, 'Remove laboratory 2')).toBe(false);
  await press(page, 'Update');

  await page.getByRole('checkbox', { name: 'General arrangement' }).click();
  const reach = page.getByRole('checkbox', { name: 'REACH Declaration (RD)' });
  await reach.click();
  await page.locator('section').filter({ has: reach }).getByRole('combobox').fill('RD-17');
  await press(page, 'Update');

  const certificate = page.locator('pdf-slot', { hasText: '3. HazMat Expert Certificate' });
  const file = { name: 'renewed.PDF', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.7') };
  await certificate.locator('input').setInputFiles({ ...file, name: 'renewed.pdf.exe' });
  await expect(page.getByText('Please select a valid PDF file.')).toBeVisible();
  await press(page, 'Ok');
  await certificate.locator('input').setInputFiles(file);
  await press(page, 'Remove 4. IHM Expert Company Certificate');
  server.intercept = ({ url }) => (url.includes('filehandler/s3/upload') ? Response.error() : undefined);
  await press(page, 'Update');
  await expectToast(page, 'Error while uploading pdf!');
  server.intercept = undefined;
  await press(page, 'Update');
  await expect(page.getByText('Inspection succesfully updated.')).toBeVisible();
  await press(page, 'Ok');
  await expect(page.getByText('You are about to lose the non-saved data.')).toBeVisible();
  await press(page, 'Cancel');
  await press(page, 'Step 2');
  await expect(field(page, 'Survey date')).toHaveValue('February 2027');
  await press(page, 'Update');
  await press(page, 'Step 5');
  await expect(certificate).toBeVisible();
  await press(page, 'Update');
  await press(page, 'Ok');

  await expect(card).toContainText(new RegExp(`OSLO/\\d{4}/${ending}`));
  await card.click();
  await expect(field(page, 'Address')).toHaveValue('60 Pandan Loop, Singapore');
  await press(page, 'Step 2');
  await expect(field(page, 'Survey date')).toHaveValue('February 2027');
  await press(page, 'Step 3');
  await expect(field(page, 'Laboratory Name')).toHaveCount(1);
  await press(page, 'Step 4');
  await expect(reach).toBeChecked();
  await expect(page.getByRole('checkbox', { name: 'General arrangement' })).not.toBeChecked();
  await press(page, 'Step 5');
  await expect(certificate).toContainText('renewed.pdf');
  await expect(page.locator('pdf-slot').last()).not.toContainText('.pdf');
});
