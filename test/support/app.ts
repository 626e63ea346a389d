import { type Page, expect, test as base } from '@playwright/test';
import { SAMPLE_PASSWORD } from '../../server/sample-data/users.ts';
import { type RunningServer, startServer } from '../../server/server.ts';

/** Gives each test a server of its own with the sample fleet; `page.goto('/')` opens the application there. */
export const test = base.extend<{ server: RunningServer }>({
  server: async ({}, use, testInfo) => {
    const server = await startServer({ dataDir: testInfo.outputPath('data') });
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
  await page.getByRole('button', { name: 'Accept' }).click();
  await expect(page).toHaveURL(/#\/dashboard$/);
}
