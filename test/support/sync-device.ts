import type { BrowserContext, Page } from '@playwright/test';
import { SAMPLE_USERS } from '../../server/sample-data/users.ts';
import { readSharedSettings } from '../../server/settings.ts';
import { logIn } from './device.ts';
import { pretendPhone } from './phone.ts';

const { CREDENTIAL_PASSPHRASE } = readSharedSettings();

/** The channel of a ship on which every sample user but one works, its owner too. */
export const SHIP_CHANNEL = 'SHIP_ZL41072';

/** Opens the page in which somebody's device synchronises. What the browser has stored outlives it. */
export async function openDevice(
  context: BrowserContext,
  url: string,
  username: string,
  { isPhone = false } = {},
): Promise<Page> {
  const page = await context.newPage();
  if (isPhone) await pretendPhone(page);
  await page.goto(url);
  await page.waitForFunction(() => 'app' in window);
  await signIn(page, url, username);
  await page.evaluate(() => window.app.database.prepareGlobalData());
  return page;
}

/** Closes the application on a phone that then runs short of space, and clears what the web view has stored. */
export async function loseStore(page: Page): Promise<void> {
  const { origin } = new URL(page.url());
  const other = await page.context().newPage();
  await page.close();
  await other.goto(origin);
  await other.evaluate(async () => {
    const names = (await indexedDB.databases()).flatMap(({ name }) => (name?.startsWith('_pouch_') ? name : []));
    const deletions = names.map((name) => {
      const deletion = indexedDB.deleteDatabase(name);
      return new Promise((resolve, reject) => Object.assign(deletion, { onsuccess: resolve, onerror: reject }));
    });
    await Promise.all(deletions);
  });
  await other.close();
}

/** The device's next user goes on with what the last one has left. */
export async function signIn(page: Page, url: string, username: string): Promise<void> {
  const { token } = (await logIn(url, username)).data;
  const roles = SAMPLE_USERS.find((user) => user.username === username)?.roles ?? [];
  const session = { token, user_role: roles, client_ship_list: [SHIP_CHANNEL] };
  await page.evaluate(
    async ({ session, username, CREDENTIAL_PASSPHRASE }) => {
      const { constants, storage } = window.app;
      const BASE_URL = `${location.origin}/`;
      const s3url = `${BASE_URL}storage/zl-ihm-prod/`;
      const LOGGED_IN_USER_ROLE = session.user_role;
      Object.assign(constants, { BASE_URL, s3url, CREDENTIAL_PASSPHRASE, LOGGED_IN_USER_ROLE, USERNAME: username });
      for (const key of ['token', 'user_role', 'client_ship_list'] as const) await storage.set(key, session[key]);
    },
    { session, username, CREDENTIAL_PASSPHRASE },
  );
}

/** Runs over one ship, or over all of the user's; completes with the events that the run has ended with. */
export function synchronise(page: Page, ship?: string): Promise<string> {
  return page.evaluate(async (ship) => {
    const { events, sync } = window.app;
    const outcomes: string[] = [];
    const stopListening = events.subscribe('synccallback', (outcome) => outcomes.push(outcome));
    await (ship
      ? sync.replicateRemoteDbToLocalDbForShip([ship], 'dashboardIndividualSync')
      : sync.replicateRemoteDbToLocalDbForUserProfile('dashboard'));
    stopListening();
    return outcomes.join();
  }, ship);
}
