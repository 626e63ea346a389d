import { type Page, expect, test as base } from '@playwright/test';
import { seedUsers } from '../../server/sample-data/seed.ts';
import { SAMPLE_PASSWORD } from '../../server/sample-data/users.ts';
import { type RunningServer, startServer } from '../../server/server.ts';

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

/** Opens the application and takes a sample user to the dashboard, on a device that has never been used. */
export async function signIn(page: Page, username: string): Promise<void> {
  await page.goto('/');
  await logIn(page, username);
  await page.getByRole('button', { name: 'Accept', exact: true }).click();
  await expect(page.locator('ion-title').getByText('Dashboard')).toBeVisible();
}

/** Takes an entry of the side menu. */
export async function chooseFromMenu(page: Page, title: string): Promise<void> {
  await page.getByRole('button', { name: 'menu' }).click();
  await page.getByRole('button', { name: title }).click();
}
