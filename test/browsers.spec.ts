import { expect } from '@playwright/test';
import { signIn, test } from './support/app.ts';

// What only other browsers do, played by the one that runs the tests.

test('begins anew when the device has ended its databases: the page would get none of them back', async ({
  page,
  context,
}) => {
  await signIn(page, 'emil');
  const devTools = await context.newCDPSession(page);
  const isLoaded = page.waitForEvent('load');
  await devTools.send('Storage.clearDataForOrigin', { origin: new URL(page.url()).origin, storageTypes: 'indexeddb' });
  await isLoaded;
  await expect(page.getByText('All ships (5)')).toBeVisible();
});
