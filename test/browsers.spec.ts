import { expect } from '@playwright/test';
import { signIn, test } from './support/app.ts';

// What only other browsers do, played by the one that runs the tests.

test('begins anew when the device has ended its databases: the page would get none of them back', async ({
  page,
  context,
}) => {
  await signIn(page, 'emil');
  await page.getByRole('button', { name: 'Add new ship' }).click();
  await page.getByLabel('Ship Name').fill('Norrland Skua');
  // Whoever stays because of the browser's question can't save any more.
  page.on('dialog', (dialog) => void dialog.dismiss());
  const devTools = await context.newCDPSession(page);
  const isLoaded = page.waitForEvent('load');
  await devTools.send('Storage.clearDataForOrigin', { origin: new URL(page.url()).origin, storageTypes: 'indexeddb' });
  await isLoaded;
  await expect(page.getByText('All ships (5)')).toBeVisible();
});

test('synchronises in a private window of Safari, which keeps no files', async ({ page }) => {
  // It never answers, and leaves the transaction open.
  const safari = `{
    const { put } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.put = function (...record) {
      return record[0] instanceof Blob ? {} : put.apply(this, record);
    };
  }`;
  await page.route('**/worker-*.js', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: safari + (await response.text()) });
  });
  await signIn(page, 'emil');
  await expect(page.getByText('All ships (5)')).toBeVisible();
});

test('opens no keyboard for whoever goes back: in Safari a pressed button takes no focus from the field before it', async ({
  page,
}) => {
  await signIn(page, 'emil');
  await page.getByRole('button', { name: 'Search', exact: true }).click();
  await expect(page.getByRole('searchbox')).toBeFocused();
  await page.getByRole('searchbox').blur();
  await page.locator('ion-card', { hasText: 'Calder Amber' }).getByText('Last Sync').dispatchEvent('click');
  await expect(page.getByRole('heading', { name: 'Calder Amber', level: 1 })).toBeFocused();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeFocused();
});

test('opens documents and sites for one press in Safari, which allows a window only within it', async ({ page }) => {
  await page.addInitScript(() => {
    const { open } = window;
    let isPressing = false;
    const press = () => {
      isPressing = true;
      setTimeout(() => (isPressing = false));
    };
    document.addEventListener('click', press, { capture: true });
    window.open = (...address) => (isPressing ? open.apply(window, address) : null);
  });
  const press = (name: string) => page.getByRole('button', { name }).click();
  const openCard = (name: string) => page.locator('ion-card:visible', { hasText: name }).click();
  const expectWindow = async (name: string) => {
    const [opened] = await Promise.all([page.waitForEvent('popup'), press(name)]);
    await opened.close();
  };
  await signIn(page, 'olof');
  await press('menu');
  await expectWindow('Navorel Info');

  await page.locator('ion-card', { hasText: 'Norrland Tern' }).getByText('Last Sync').click();
  await openCard('IHM Library');
  await press('Material Declaration');
  await expectWindow('Consult the document or photo');
  await press('Back');

  await openCard('Maintain IHM Inventory');
  await press('Maintenance Records');
  await expectWindow('Material Declaration');
  await expect(page.locator('maintenance-records')).toHaveCount(0);
  await press('Back');

  await openCard('Reports');
  await page.locator('ion-segment-button', { hasText: 'Initial' }).click();
  await press('VSCP');
  await press('Latest');
  await expectWindow('Open PDF In New Window');
});
