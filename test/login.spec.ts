import { type Page, expect } from '@playwright/test';
import { SAMPLE_PASSWORD } from '../server/sample-data/users.ts';
import { pretendPhone } from './support/phone.ts';
import { chooseFromMenu, expectToast, logIn, openAs, signIn, test } from './support/app.ts';

test.use({ hasFleet: false });

/** The keys of the device's key-value storage. */
async function storedKeys(page: Page): Promise<string[]> {
  const { origins } = await page.context().storageState();
  const keys = origins.flatMap(({ localStorage }) => localStorage.map(({ name }) => name.split('CapacitorStorage.')));
  return keys.flatMap(([, key]) => key ?? []);
}

const GREETINGS = {
  dora: 'digital office',
  emil: 'expert',
  mara: 'manager',
  tess: 'manager',
  nils: 'expert',
  olof: 'ship owner',
};

for (const [username, role] of Object.entries(GREETINGS)) {
  test(`admits ${username} as ${role}`, async ({ page }) => {
    await page.goto('/');
    await logIn(page, username);
    await page.getByRole('button', { name: 'Accept', exact: true }).click();
    await expect(page.getByText(`Logged in as ${role}`)).toBeVisible();
  });
}

test('goes on where a remembered user left, until the user logs out', async ({ context, page }) => {
  await signIn(page, 'emil');
  // From elsewhere: in the open application, its way back to the dashboard can cancel a reload.
  await page.goto('about:blank');
  await page.goto('/#/login');
  await expect(page).toHaveURL(/#\/dashboard$/);

  const other = await context.newPage();
  other.on('dialog', (question) => void question.dismiss());
  await other.goto('/');
  await other.getByRole('button', { name: 'Add new ship' }).click();
  await other.getByRole('textbox', { name: 'Ship name' }).fill('Norrland Gull');

  await expect(page.getByText('Last Sync')).toBeVisible();
  await chooseFromMenu(page, 'Logout');
  await page.getByRole('button', { name: 'Confirm' }).click();
  const welcome = { name: 'Welcome to Vantor IHM' };
  await expect(page.getByRole('heading', welcome)).toBeFocused();
  await expect(other.getByRole('heading', welcome), 'in all windows').toBeVisible();
  expect(await storedKeys(page)).toEqual(['isTermsAccepted', 'unsentChannels']);

  await logIn(page, 'olof');
  await expect(page).toHaveURL(/#\/dashboard$/);
});

test.describe('with ships', () => {
  test.use({ hasFleet: true });

  const logOutAllTheSame = async (page: Page, reason: string) => {
    await chooseFromMenu(page, 'Logout');
    await page.getByRole('button', { name: 'Confirm' }).click();
    await expect(page.getByText(`${reason} The rest stays on this device`)).toBeVisible();
    await page.getByRole('button', { name: 'Log out', exact: true }).click();
    await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  };

  test('lets the user log out though the server refuses what was recorded', async ({ page, server }) => {
    server.intercept = async (request) => {
      if (!request.url.endsWith('_bulk_docs')) return undefined;
      const { docs } = (await request.json()) as { docs: { _id: string }[] };
      return Response.json(docs.map(({ _id: id }) => ({ id, error: 'forbidden' })));
    };
    await openAs(page, 'emil');
    await expectToast(page, 'Sync failed');
    await logOutAllTheSame(page, 'The server does not accept some of what was recorded on this device.');
  });

  test('lets a user log out whom the server no longer admits', async ({ page, server }) => {
    await signIn(page, 'nils');
    server.intercept = ({ url }) => (/gateway|syncInfo/.test(url) ? new Response('{}', { status: 401 }) : undefined);
    await logOutAllTheSame(page, 'The server does not accept your login any more.');
  });

  test('says at log-out what lies only on the phone, and sends it when it can', async ({ page, server }) => {
    const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
    /** Once what was saved needs no further synchronisation: during one, nobody can log out. */
    const logOut = async () => {
      const isBusy = page.locator('ion-toast', { hasText: "You can't logout" });
      do {
        await expect(isBusy).toHaveCount(0);
        await chooseFromMenu(page, 'Logout');
        await press('Confirm');
        await expect(page.locator('progress-popup').or(isBusy)).toBeVisible();
      } while (await isBusy.isVisible());
    };
    const shipPhoto = () => String(server.documents.read('norrland-heron-details')?.['ship_photo']);
    const before = shipPhoto();
    server.intercept = ({ url }) => (url.includes('s3/upload') ? new Response('{}', { status: 507 }) : undefined);
    await pretendPhone(page);
    await signIn(page, 'dora');
    await press('Edit Norrland Heron');
    page.once('filechooser', (chooser) => void chooser.setFiles('server/sample-data/pictures/ship-02.jpg'));
    await press('Camera: Ship photo');
    await expect(page.getByRole('group', { name: 'Add ship photo' })).toContainText('.jpg');
    await press('Update');
    await expect(page.getByRole('heading', { name: 'Client' })).toBeVisible();
    await press('Update');
    await press('Ok');
    await expect.poll(shipPhoto).not.toBe(before);
    await expect(page.locator('.list-head').getByText('Last Sync')).toBeVisible();

    await logOut();
    await expect(page.getByText('that only this device has: 1.')).toBeVisible();
    await press('Stay logged in');
    await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeVisible();
    server.intercept = undefined;
    await logOut();
    await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
    expect(server.documents.read(shipPhoto())?.['thumb_remote_url']).toContain('thumb_');
  });
});

test('asks for a login again when the user is not to be remembered, whatever the address says', async ({ page }) => {
  const remember = page.getByRole('checkbox', { name: 'Remember me' });
  await page.goto('/');
  await remember.click();
  await logIn(page, 'emil');
  await page.getByRole('button', { name: 'Accept', exact: true }).click();
  await expect(page).toHaveURL(/#\/dashboard$/);
  expect(await storedKeys(page), 'with which somebody else could go on').not.toContain('token');
  await page.reload();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  await expect(page).toHaveURL(/#\/login$/);

  await remember.click();
  await logIn(page, 'emil');
  await expect(page).toHaveURL(/#\/dashboard$/);
  // As browsers bring a page back that was left for another site.
  await page.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })));
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
});

test('remembers whoever thinks better of it and logs in anew', async ({ context, page }) => {
  const remember = page.getByRole('checkbox', { name: 'Remember me' });
  await page.goto('/');
  await remember.click();
  await logIn(page, 'emil');
  await expect(page.getByRole('heading', { name: 'Terms' })).toBeVisible();
  await page.goBack();
  await remember.click();
  await logIn(page, 'emil');
  await page.getByRole('button', { name: 'Accept', exact: true }).click();
  await expect(page).toHaveURL(/#\/dashboard$/);
  await page.close();

  const later = await context.newPage();
  const synchronised = later.waitForResponse(/syncInfo/);
  await later.goto('/');
  expect((await synchronised).ok()).toBe(true);
});

test('goes on in all windows as whoever has logged in last, and with that login', async ({ context, page }) => {
  await page.goto('/');
  await page.getByRole('checkbox', { name: 'Remember me' }).click();
  await logIn(page, 'olof');
  await expect(page.getByRole('button', { name: 'Accept', exact: true })).toBeVisible();

  const other = await context.newPage();
  await other.goto('/');
  const asked = page.waitForRequest(
    (request) => /syncInfo/.test(request.url()) && /emil/.test(request.postData() ?? ''),
  );
  await logIn(other, 'emil');
  const { authorization = '' } = (await asked).headers();
  expect(await other.evaluate(() => localStorage.getItem('CapacitorStorage.token'))).toBe(
    JSON.stringify(authorization.replace('Bearer ', '')),
  );
});

test('says why a login fails and keeps what was typed', async ({ page, context }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page.getByText('please enter valid username')).toBeVisible();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();

  await logIn(page, ' EMIL ', 'wrong');
  await expect(page.getByText('Invalid username or password.')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Username' })).toHaveValue('emil');

  await context.setOffline(true);
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page.getByRole('heading', { name: 'Offline mode' })).toBeVisible();
  await page.getByRole('button', { name: 'Work Offline' }).click();
  await page.getByRole('button', { name: 'Contact Us' }).click();
  await expect(page.getByText('Your internet connection is slow or unavailable')).toBeVisible();
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Contact Us' }).click();
  await expect(page.getByRole('button', { name: 'ihm-support@' })).toBeVisible();
});

test('stores the login that was sent, whatever the field says meanwhile', async ({ page, server }) => {
  let answer = (): void => undefined;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  server.intercept = async ({ url }) => {
    if (url.endsWith('login_v3')) await answered;
    return undefined;
  };
  await page.goto('/');
  await logIn(page, 'emil');
  await expect(page.getByText('Authenticating user...')).toBeVisible();
  await page.getByRole('textbox', { name: 'Username', includeHidden: true }).fill('dora');
  answer();
  await expect(page.getByText('Logged in as expert')).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('CapacitorStorage.username'))).toBe('"emil"');
});

test('renews a login that the server accepts no longer, and goes on', async ({ page, server }) => {
  await signIn(page, 'emil');
  await expect(page.getByText('Last Sync')).toBeVisible();
  const answerWith = (status: number) => {
    server.intercept = ({ url }) => (url.endsWith('syncInfo') ? new Response('{}', { status }) : undefined);
  };
  answerWith(502);
  await page.reload();
  await expect(page.getByText('Oops! Sync failed')).toBeVisible();
  answerWith(401);
  await page.getByRole('button', { name: 'Synchronize all ships' }).click();
  await expect(page.getByText('Invalid Token! Please login again')).toBeVisible();

  server.intercept = undefined;
  const dialog = page.locator('ion-modal');
  await expect(dialog.getByRole('textbox', { name: 'Username' })).toBeDisabled();
  await dialog.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
  // Beside the dialog, as people do to be rid of the keyboard.
  await dialog.locator('ion-backdrop').click({ position: { x: 4, y: 4 } });
  const synchronised = page.waitForResponse(/syncInfo/);
  await dialog.getByRole('button', { name: 'Log in' }).click();
  expect((await synchronised).ok()).toBe(true);
  await expect(dialog).toHaveCount(0);
});

test('goes back with the browser, one page at a time and never past the first', async ({ page }) => {
  await signIn(page, 'dora');
  await page.getByRole('button', { name: 'menu' }).click();
  await page.getByRole('button', { name: 'Legals' }).click({ trial: true });
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Legals' })).toBeHidden();

  await chooseFromMenu(page, 'Legals');
  await page.getByRole('button', { name: 'Cookie Policy' }).dblclick();
  await expect(page.getByRole('heading', { name: 'Cookies Policy' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/#\/legals$/);
  await page.goForward();
  await expect(page).toHaveURL(/#\/legals$/);
});

test.describe('on a phone', () => {
  const notes = '<p>Quicker photos</p><img src="x" onerror="document.title = \'attacked\'">';

  test('points out a newer version', async ({ page, server }) => {
    server.intercept = ({ url }) =>
      url.endsWith('getLatestVersion.json') ? Response.json({ data: { a_force: 1, a_v_code: 8, notes } }) : undefined;
    await pretendPhone(page, {
      App: { getInfo: { name: 'Vantor IHM', id: 'example.vantor.ihm', build: '7', version: '3.9.3' } },
      AppLauncher: { openUrl: { completed: true } },
    });
    await page.goto('/');
    await expect(page.getByText('Quicker photos')).toBeVisible();
    await expect(page.getByText('It is mandatory for you to update')).toBeVisible();
    await page.getByRole('button', { name: 'Update' }).click();
    const calls = () => page.evaluate(() => window.phoneCalls.filter(({ plugin }) => plugin === 'AppLauncher'));
    await expect.poll(calls).toMatchObject([{ options: { url: 'market://details?id=example.vantor.ihm' } }]);
    await expect(page).toHaveTitle('Vantor IHM');
  });
});
