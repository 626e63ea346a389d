import { type Page, expect, test as base } from '@playwright/test';
import { seedUsers } from '../../server/sample-data/seed.ts';
import { SAMPLE_PASSWORD, SAMPLE_USERS } from '../../server/sample-data/users.ts';
import { type RunningServer, startServer } from '../../server/server.ts';
import type { OwnedShip } from '../../src/providers/synchronisation/owned-ships.ts';
import { call, logIn as requestLogin } from './device.ts';

interface Options {
  /** Whether the server has the sample ships; without them it starts at once. */
  hasFleet: boolean;
}

/** Gives each test a server of its own; `page.goto('/')` opens the application there. */
export const test = base.extend<Options & { server: RunningServer }>({
  hasFleet: [true, { option: true }],
  server: async ({ hasFleet }, use, testInfo) => {
    const seed = hasFleet ? undefined : seedUsers;
    const server = await startServer({ dataDir: testInfo.outputPath('data'), seed });
    await use(server);
    await server.close();
  },
  baseURL: ({ server }, use) => use(server.url),
});

/** Fills in the login screen and sends it. */
export async function logIn(page: Page, username: string, password = SAMPLE_PASSWORD): Promise<void> {
  await page.getByRole('textbox', { name: 'Username' }).fill(username);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Log in' }).click();
}

/** Opens the application as `openAs` does, and waits until everything has come. */
export async function signIn(page: Page, username: string): Promise<void> {
  await openAs(page, username);
  await expect(page.locator('.list-head').getByText('Last Sync')).toBeVisible();
}

/** Opens the application for a sample user whose session it remembers, on a device that has never been used. */
export async function openAs(page: Page, username: string): Promise<void> {
  await page.goto('/');
  const session = await sessionOf(username, new URL(page.url()).origin);
  await page.evaluate((session) => {
    for (const [key, value] of Object.entries(session)) localStorage.setItem(`CapacitorStorage.${key}`, value);
  }, session);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeVisible();
}

/** What a login leaves in the device's storage. */
async function sessionOf(username: string, url: string): Promise<Record<string, string>> {
  const user = SAMPLE_USERS.find((known) => known.username === username);
  const { token } = (await requestLogin(url, username)).data;
  const { data: ships } = await call<OwnedShip[]>(url, 'api/shipdetails/loadShipsByLogin', { username }, token);
  const numbers = ships.flatMap(({ imoNumber, registerNumber }) => [imoNumber, registerNumber]).filter(Boolean);
  const session = {
    rememberMeStateNew1: true,
    isTermsAccepted: true,
    username,
    token,
    email: user?.email,
    user_role: user?.roles,
    client_ship_list: numbers.map((number) => `SHIP_${number}`),
  };
  return Object.fromEntries(Object.entries(session).map(([key, value]) => [key, JSON.stringify(value)]));
}

/** Waits for the message, whatever others still show. */
export async function expectToast(page: Page, message: string | RegExp): Promise<void> {
  await expect(page.locator('ion-toast').filter({ hasText: message }).first()).toBeVisible();
}

/** Takes an entry of the side menu. */
export async function chooseFromMenu(page: Page, title: string): Promise<void> {
  await page.getByRole('button', { name: 'menu' }).click();
  await page.getByRole('button', { name: title }).click();
}

/** Opens the ship's newest inspection from the dashboard. */
export async function openInspection(page: Page, ship: string): Promise<void> {
  await page.locator('ion-card:visible', { hasText: ship }).getByText('Last Sync').click();
  await page.locator('ion-card:visible', { hasText: 'IHM Inspection' }).click();
  await page.locator('inspection-card:visible').first().click();
}

/** Tells whether a second press would meet anything of what the first one has brought. */
export async function pressTwice(page: Page, name: string): Promise<boolean> {
  const pressed = page.getByRole('button', { name, exact: true });
  // Watched before it is pressed: what a quick machine brings would otherwise go unseen.
  const watch = await pressed.evaluateHandle((button: HTMLElement) => {
    const isMet = new Promise<boolean>((resolve) => {
      button.addEventListener('click', ({ clientX, clientY }) => {
        const change = new MutationObserver(() => {
          if (button.isConnected) return;
          change.disconnect();
          resolve(document.elementFromPoint(clientX, clientY)?.closest('ion-app') !== null);
        });
        change.observe(document.body, { childList: true, subtree: true });
      });
    });
    return { isMet };
  });
  await pressed.click();
  return watch.evaluate(({ isMet }) => isMet);
}

/** Reloads the application once the device has kept what was typed last. */
export async function reloadWith(page: Page, entry: string): Promise<void> {
  const kept = () =>
    page.evaluate(
      () =>
        new Promise<string>((resolve) => {
          const opening = indexedDB.open('drawers');
          opening.onsuccess = () => {
            const reading = opening.result.transaction('values').objectStore('values').getAll();
            reading.onsuccess = () => resolve(JSON.stringify(reading.result));
          };
        }),
    );
  await expect.poll(kept).toContain(entry);
  page.once('dialog', (dialog) => void dialog.accept());
  await page.reload();
  await expectToast(page, 'What you had entered here is back.');
}
