import { type Page, expect } from '@playwright/test';
import { pretendPhone } from './support/phone.ts';
import { chooseFromMenu, expectToast, openAs, signIn, test } from './support/app.ts';

const EMILS_SHIPS = ['Calder Amber', 'Fulmar Resolve', 'Kestrel Bay', 'Norrland Heron', 'Norrland Tern'];

/** The card of a ship, or the cards of all. */
const card = (page: Page, name?: string) => page.locator('ion-card:visible', { hasText: name });
const names = (page: Page) => card(page).getByRole('heading');

test('shows the ships of an expert once they have come, and finds them again', async ({ page }) => {
  await signIn(page, 'emil');
  await expect(names(page)).toHaveText(EMILS_SHIPS);
  await expect(page.getByText('All ships (5)')).toBeVisible();
  await expect(card(page, 'Kestrel Bay')).toContainText('IMO');
  const picture = card(page, 'Norrland Tern').locator('img');
  await expect(picture).toHaveAttribute('src', /thumb_ship/);
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);

  const search = page.getByRole('button', { name: 'Search', exact: true });
  await search.hover();
  await expect(search).toHaveAttribute('title', 'Search');
  await search.click();
  // It says what it does now, also to a mouse that has stayed on it.
  const end = page.getByRole('button', { name: 'Close search' });
  await end.hover({ position: { x: 20, y: 20 } });
  await expect(end).toHaveAttribute('title', 'Close search');
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.keyboard.type('zl5');
  await expect(names(page)).toHaveText(['Calder Amber', 'Fulmar Resolve']);
  await page.getByRole('button', { name: 'Close search' }).click();
  await expect(names(page)).toHaveText(EMILS_SHIPS);

  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByText('Ships - Closed inspection').click();
  await expect(page.getByText('Ships - Closed Inspection (1)')).toBeVisible();
  await card(page, 'Norrland Tern').getByText('Last Sync').click();
  await expect(page).toHaveURL(/#\/ship-content$/);
  await page.goBack();
  await expect(names(page)).toHaveText(['Norrland Tern']);
});

test('takes no ships for gone because the device can’t open its store', async ({ page, server }) => {
  // Its code has gone with the version that was just opened: a new one has taken its place on the server.
  server.intercept = ({ url }) => (/worker-\w+\.js$/.test(url) ? new Response('', { status: 404 }) : undefined);
  await openAs(page, 'emil');
  await expect(page.getByText("What is stored on this device can't be opened now.")).toBeVisible();
  await expect(page.getByText('No Ships available')).toBeHidden();
});

test('shows the ships before their inspections have come, and opens them after that', async ({ page, server }) => {
  let sendInspections = (): void => undefined;
  const inspections = new Promise<void>((resolve) => (sendInspections = resolve));
  server.intercept = async ({ url }) => {
    if (url.includes('channels=INSPECTION_')) await inspections;
    return undefined;
  };
  await openAs(page, 'emil');
  await expect(names(page)).toHaveText(EMILS_SHIPS);
  await expect(card(page, 'This ship is not synchronized yet')).toHaveCount(5);
  await expect(page.getByText(/^Synchronizing \d+%/)).toBeVisible();
  sendInspections();
  await expect(card(page, 'Last Sync')).toHaveCount(5);
});

test('shows a ship owner the ships of the company, without a way to add any', async ({ page }) => {
  await signIn(page, 'olof');
  await expect(names(page)).toHaveText(['Fulmar Resolve', 'Norrland Heron', 'Norrland Plover', 'Norrland Tern']);
  await expect(page.getByText('Add new ship')).toBeHidden();
});

test('keeps a ship closed until it has been synchronised on this device', async ({ page }) => {
  await signIn(page, 'emil');
  await expect(card(page)).toHaveCount(5);
  await page.evaluate(() => localStorage.removeItem('CapacitorStorage.LocalShipSyncStatus'));
  await chooseFromMenu(page, 'Dashboard');

  const tern = card(page, 'Norrland Tern');
  await tern.getByText('This ship is not synchronized yet').click();
  await expectToast(page, 'This ship is not synchronized yet');
  await tern.getByRole('button', { name: 'Synchronize Norrland Tern' }).click();
  await expect(page.getByText('Synchronizing data.. Please wait..')).toBeVisible();
  await tern.getByText('Last Sync').click();
  await expect(page).toHaveURL(/#\/ship-content$/);
  await page.goBack();
  await expect(card(page, 'This ship is not synchronized yet')).toHaveCount(4);
});

test('says what needs a connection, and keeps the ships in view without one', async ({ page, context }) => {
  await signIn(page, 'emil');
  await expect(card(page)).toHaveCount(5);
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Synchronize all ships' }).click();
  await page.getByRole('button', { name: 'Work Offline' }).click();
  await page.getByRole('button', { name: 'Synchronize all ships' }).click();
  await expect(page.getByText('Your internet connection is slow or unavailable')).toBeVisible();
  await page.getByRole('button', { name: 'Add new ship' }).click();
  await expectToast(page, "Ship can't be created offline");
  await expect(names(page)).toHaveText(EMILS_SHIPS);
});

test('says that a synchronisation has failed, and starts the next one all the same', async ({ page, server }) => {
  server.intercept = ({ url }) => (url.includes('/gateway/') ? Response.error() : undefined);
  await openAs(page, 'emil');
  await expect(page.getByText('Oops! Sync failed')).toBeVisible();
  server.intercept = undefined;
  await page.getByRole('button', { name: 'Synchronize all ships' }).dblclick();
  await expect(page.getByText('Sync already is in process')).toBeVisible();
  await expect(names(page)).toHaveText(EMILS_SHIPS);
});

test('finds the ships of the whole server, and shows the answer to the latest question only', async ({
  page,
  server,
}) => {
  let answerFirst = (): void => undefined;
  const first = new Promise<void>((resolve) => (answerFirst = resolve));
  const asked: string[] = [];
  server.intercept = async (request) => {
    if (!request.url.endsWith('api/ship/fetchShipInfo')) return undefined;
    const { search } = (await request.clone().json()) as { search: string };
    asked.push(search);
    if (search === 'calder') await first;
    return undefined;
  };
  await signIn(page, 'emil');
  await chooseFromMenu(page, 'Search all ships');
  await page.getByRole('searchbox').fill('calder');
  await expect.poll(() => asked).toEqual(['calder']);
  await page.getByRole('searchbox').fill('stella');
  await expect(names(page)).toHaveText(['Stella Serena', 'Stella Marina']);
  const answered = page.waitForResponse((response) => response.request().postData()?.includes('calder') ?? false);
  answerFirst();
  await answered;
  await expect(names(page)).toHaveText(['Stella Serena', 'Stella Marina']);
  await card(page, 'Stella Marina').click();
  await expect(page).toHaveURL(/#\/ship-content$/);
  await card(page, 'Ship Reports').click();
  await expect(page).toHaveURL(/#\/report-tabs$/);
  await page.goBack();
  await expect(page).toHaveURL(/#\/ship-content$/);
  await page.goBack();

  server.intercept = () => Response.error();
  await page.getByRole('searchbox').fill('calder');
  await expect(page.locator('.empty-state')).toContainText('Your internet connection is slow or unavailable');
});

/** Puts a file where the phone that the browser plays keeps its photos. */
async function storePhoto(page: Page, path: string): Promise<void> {
  await page.evaluate(async (path) => {
    const opening = indexedDB.open('Disc');
    await new Promise((resolve) => (opening.onsuccess = resolve));
    const transaction = opening.result.transaction('FileStorage', 'readwrite');
    const [folder] = path.split('/');
    const place = { path: `/DATA/Vantor_V2/${path}`, folder: `/DATA/Vantor_V2/${folder}` };
    const file = { ...place, type: 'file', size: 4, content: btoa('photo') };
    transaction.objectStore('FileStorage').put(file);
    await new Promise((resolve) => (transaction.oncomplete = resolve));
    opening.result.close();
  }, path);
}

test('lists the photos of a phone that the server lacks, without a connection too, and uploads them', async ({
  page,
  context,
  server,
}) => {
  const check = server.documents.ofType('visual_check').find(({ _id, photos }) => {
    return _id.includes('heron') && (photos as string[]).length > 0;
  });
  const [photo = ''] = check?.['photos'] as string[];
  const { revision } = server.documents.get(photo)?.leaves[0] ?? {};
  const missing = { localpath: 'taken.jpg', thumb_localpath: 'thumb_taken.jpg', remote_url: '', thumb_remote_url: '' };
  await server.documents.save([{ ...revision, ...missing, filename: 'taken.jpg', _id: photo }]);

  await pretendPhone(page);
  await signIn(page, 'emil');
  await expect(page.getByText('All ships (5)')).toBeVisible();
  await expect(page.getByText('Last Sync').first()).toBeVisible();
  await chooseFromMenu(page, 'Synchronize missing images');
  await expect(page.getByText('Please select the ship')).toBeVisible();
  await context.setOffline(true);
  const heron = page.getByRole('option', { name: /NORRLAND HERON/ });
  await page.getByLabel('Ship', { exact: true }).selectOption((await heron.textContent()) ?? '');
  await expect(card(page)).toContainText(['taken.jpg']);

  await context.setOffline(false);
  const upload = page.getByRole('button', { name: 'Upload images' });
  await upload.click();
  await expect(page.getByText('Failed : Image is not availabe in device')).toBeVisible();
  await storePhoto(page, 'app_images/taken.jpg');
  await storePhoto(page, 'app_thumbnails/thumb_taken.jpg');
  await upload.click();
  await expect(page.locator('#pages').getByText('There are no missing images for the selected ship!')).toBeVisible();
  expect(server.documents.get(photo)?.leaves[0]?.revision['thumb_remote_url']).toContain('thumb_taken.jpg');
});
