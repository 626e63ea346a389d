import { readFileSync } from 'node:fs';
import { type Page, expect } from '@playwright/test';
import type { RunningServer } from '../server/server.ts';
import { expectToast, openInspection, pressTwice, reloadWith, signIn, test } from './support/app.ts';
import { cutConnection, pretendPhone } from './support/phone.ts';

const PHONE = { viewport: { width: 390, height: 844 } };
const PICTURE = 'server/sample-data/pictures/onboard-03.jpg';
const LABEL = 'h7Kq2LmZ9pXc4RtVb8Yn';

test.use(PHONE);

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const choose = (page: Page, answer: string) => page.getByText(answer, { exact: true }).click();
const rate = (page: Page, question: string, score: string) =>
  page.getByRole('radiogroup', { name: question }).getByText(score).click();

/** Opens the inspection on a phone that then loses its signal. */
async function boardWithoutSignal(page: Page, user: string, ship: string): Promise<void> {
  await pretendPhone(page, { CapacitorBarcodeScanner: { scanBarcode: { ScanResult: LABEL } } });
  page.on('filechooser', (chooser) => void chooser.setFiles(PICTURE));
  await signIn(page, user);
  await openChecks(page, ship);
  await cutConnection(page);
}

async function openChecks(page: Page, ship: string): Promise<void> {
  await openInspection(page, ship);
  await page.locator('ion-segment-button', { hasText: 'On-board' }).click();
}

/** Back on shore. */
async function synchronise(page: Page): Promise<void> {
  await page.context().setOffline(false);
  await page.reload();
}

async function photograph(page: Page, label: string): Promise<void> {
  await page.getByRole('group', { name: label, exact: true }).last().getByRole('button').first().click();
  await expect(page.getByRole('button', { name: `Show ${label}` })).toBeVisible();
}

/** Picks a remark and recommends what to do. */
async function advise(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Remarks' }).click();
  await choose(page, 'Confirmed by visual check');
  // Beside the dialog, as people do to be rid of the keyboard.
  await page.mouse.click(4, 4);
  await page.locator('ion-modal').getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-modal:visible')).toHaveCount(0);
  await page.getByRole('combobox', { name: 'Recommended action' }).fill('None');
}

/** The sample numbers of the ship's inspection, as the server has them. */
function sampleNumbers({ documents }: RunningServer, ship: string): string[] {
  const isOfShip = ({ _id }: { _id?: unknown }) => String(_id).startsWith(ship);
  const inspection = documents.ofType('inspection').find(isOfShip)?.['_id'];
  const checks = [...documents.ofType('visual_check'), ...documents.ofType('sample_check')];
  const own = checks.filter(({ channels }) => channels === `INSPECTION_${String(inspection)}`);
  return own.map(({ display_uid }) => String(display_uid).replace(/^.*?\//, '')).sort();
}

test('experts check a ship without a signal, and nothing is missing afterwards', async ({ page, browser, server }) => {
  await boardWithoutSignal(page, 'emil', 'Calder Amber');
  await page.getByText('Cable trunk behind the galley').click();

  await test.step('a material that is there', async () => {
    await press(page, 'Visual Check');
    for (const label of ['Document or name plate', 'Photo']) {
      await photograph(page, label);
      await press(page, 'Yes');
      await expect(page.locator('ion-alert')).toHaveCount(0);
    }
    await choose(page, 'Contained');
    await page.getByPlaceholder('Quantity').fill('2,5');
    await choose(page, 'KG');
    await press(page, 'Save');
    await expectToast(page, 'Please select remarks');
    await advise(page);
    expect(await pressTwice(page, 'Save')).toBe(false);
    await expectToast(page, 'Details saved successfully');
    await press(page, 'Work Offline');
  });

  await test.step('the next one: a sample with the copied photos, its label and a laboratory', async () => {
    await expect(page.getByRole('button', { name: /^Done PBDE Contained/ })).toBeVisible();
    await press(page, 'Scan QR Code');
    await expect(page.getByText(LABEL)).toBeVisible();
    await page.getByPlaceholder('Quantity').fill('20');
    await choose(page, 'g');
    await page.getByText('PiCA').click();
    await press(page, 'Save');
    await expect(page.getByRole('heading', { name: 'Accommodation (3/4)' })).toBeVisible();
  });

  await test.step('the next location: asbestos, and its risk', async () => {
    await page.getByText('Officers corridor, starboard').click();
    await press(page, 'Visual Check');
    await photograph(page, 'Document or name plate');
    await photograph(page, 'Photo');
    await choose(page, 'PCHM');
    await advise(page);
    for (const question of ['Product type', 'Condition', 'Surface treatment']) await rate(page, question, '2');
    await choose(page, 'Crocidolite');
    await press(page, 'Save');
    await expectToast(page, 'Please complete Risk assessment');
    await rate(page, 'Accessibility', '3');
    await expect(page.getByText('HIGH')).toBeVisible();
    await press(page, 'Save');
    await expect(page.getByRole('heading', { name: 'Accommodation (2/4)' })).toBeVisible();
  });

  await test.step('a second expert, who can not know of these numbers', async () => {
    const other = await (await browser.newContext({ ...PHONE, serviceWorkers: 'block' })).newPage();
    await boardWithoutSignal(other, 'tess', 'Calder Amber');
    await other.getByText('Two compressors, R-22').click();
    await photograph(other, 'Document or name plate');
    await photograph(other, 'Photo');
    await choose(other, 'Not Contained');
    await press(other, 'Save');
    await expect(other.getByRole('heading', { name: 'Accommodation (3/4)' })).toBeVisible();
    await synchronise(other);
    await expect.poll(() => sampleNumbers(server, 'calder-amber')).toEqual(['ODS/1']);
  });

  await test.step('what both have done, once there is a signal', async () => {
    await synchronise(page);
    const numbers = ['ASBES/3', 'ODS/1', 'PBDE/1', 'SCCP/2'];
    await expect.poll(() => sampleNumbers(server, 'calder-amber')).toEqual(numbers);
    await openChecks(page, 'Calder Amber');
    await page.getByText('Fire doors A-60 of the stairway').click();
    await expect(page.getByText(/ASBES\/4\*/)).toBeVisible();
  });

  await test.step('the phone ends the application, and the expert goes on where he was', async () => {
    await choose(page, 'Not Contained');
    await page.getByLabel('Remarks').fill('Behind the frame');
    await reloadWith(page, 'Behind the frame');
    await expect(page.getByLabel('Remarks')).toHaveValue('Behind the frame');
    await press(page, 'Back');
    await press(page, 'Yes');
    await expect(page.getByText('Fire doors A-60 of the stairway')).toBeVisible();
  });
});

test('an expert takes the sample that a client has asked for, and enters its result', async ({ page, server }) => {
  await pretendPhone(page);
  await signIn(page, 'emil');
  await page.locator('ion-card:visible', { hasText: 'Norrland Tern' }).getByText('Last Sync').click();
  await page.locator('ion-card:visible', { hasText: 'Client IHM Maintenance' }).click();
  await page.getByText('Cable trunk behind the galley').click();
  await expect(page.getByRole('button', { name: 'Visual Check' })).toBeDisabled();
  await page.getByPlaceholder('Quantity').fill('30');
  await press(page, 'Remove Zoom-out photo');
  await press(page, 'Enter lab results');
  await expectToast(page, 'Please provide sample images');

  await test.step('nobody leaves what is not saved by accident', async () => {
    const question = page.getByText('You are about to lose the non-saved data');
    await press(page, 'Back');
    await expect(question).toBeVisible();
    await press(page, 'No');
    await expect(question).toBeHidden();
    const camera = page.waitForEvent('filechooser');
    await page.getByRole('group', { name: 'Zoom-out photo' }).getByRole('button').click();
    await camera;
    // The second press of those who press twice to leave the camera.
    await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
    await expect(question).toBeVisible();
    await press(page, 'No');
    await page.locator('#_capacitor-camera-input').dispatchEvent('cancel');
  });

  page.on('filechooser', (chooser) => void chooser.setFiles(PICTURE));
  await photograph(page, 'Zoom-out photo');
  await press(page, 'Enter lab results');
  await expect(page.getByRole('heading', { name: 'PBDE - Accommodation' })).toBeVisible();
  await choose(page, 'Not Contained');
  await press(page, 'Save');
  await expect(page.getByText('Cable trunk behind the galley')).toBeVisible();
  const requested = 'norrland-tern-inspection-320-material-9-modification';
  await expect.poll(() => server.documents.get(requested)?.leaves[0]?.revision).toMatchObject({ qty_component: '30' });
  const results = () =>
    server.documents.ofType('lab_result').filter((result) => result['sample_check_id'] === requested);
  await expect.poll(results).toMatchObject([{ check_result: 2 }]);
});

/** What Android tells an application that it has ended while the camera was open. */
async function deliverPhoto(page: Page): Promise<void> {
  await page.addInitScript((base64String) => {
    const { Capacitor } = window as unknown as { Capacitor: { PluginHeaders: object[] } };
    Capacitor.PluginHeaders.push({ name: 'App', methods: [{ name: 'addListener', rtype: 'callback' }] });
    const photo = { pluginId: 'Camera', methodName: 'getPhoto', success: true, data: { base64String } };
    type Listener = (event: object) => void;
    const nativeCallback = (_plugin: string, _method: string, event: { eventName: string }, listener: Listener) => {
      if (event.eventName === 'appRestoredResult') setTimeout(listener, 0, photo);
      return '';
    };
    Object.assign(Capacitor, { nativeCallback });
  }, readFileSync(PICTURE).toString('base64'));
}

test('a photo is there although the phone has ended the application to take it', async ({ page }) => {
  await pretendPhone(page);
  await signIn(page, 'emil');
  await openChecks(page, 'Calder Amber');
  await page.getByText('SCCP').click();
  const camera = page.waitForEvent('filechooser');
  await page.getByRole('group', { name: 'Zoom-out photo' }).getByRole('button').first().click();
  await camera;
  await deliverPhoto(page);
  await reloadWith(page, 'photo2');
  await page.getByRole('button', { name: 'Show Zoom-out photo' }).click();
  await expect(page.locator('zoomimage-page img')).toHaveJSProperty('naturalWidth', 400);
});

test('a photo that was copied to all materials of a location is back with each of them after a reload', async ({
  page,
}) => {
  page.on('filechooser', (chooser) => void chooser.setFiles(PICTURE));
  await signIn(page, 'emil');
  await openChecks(page, 'Calder Amber');
  await page.getByText('Cable trunk behind the galley').click();
  await photograph(page, 'Close-up photo');
  await press(page, 'Yes');
  await page.getByPlaceholder('Quantity').fill('77.5');
  await reloadWith(page, '77.5');
  await page.getByRole('button', { name: /SCCP/ }).click();
  const photos = page.getByRole('button', { name: 'Show Close-up photo' }).locator('img');
  await expect(photos).toHaveCount(2);
  for (const photo of await photos.all()) await expect(photo).toHaveJSProperty('naturalWidth', 400);
});
