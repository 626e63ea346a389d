import { spawnSync } from 'node:child_process';
import { globSync, readFileSync } from 'node:fs';
import { expect } from '@playwright/test';
import { SETTINGS, settingsFor } from '../scripts/phone-settings.js';
import { logIn, test } from './support/app.ts';
import { pretendPhone } from './support/phone.ts';

const ANDROID = 'android/app/src/main';
const IOS = 'ios/App/App';
/** Where the installed application comes from, on Android and on iOS. */
const [ANDROID_ORIGIN, IOS_ORIGIN] = ['https://localhost', 'capacitor://localhost'];

const read = (file: string) => readFileSync(file, 'utf8');
const namesIn = (text: string, pattern: RegExp) => [...new Set(text.match(pattern))].sort();

const { dependencies } = JSON.parse(read('package.json')) as { dependencies: object };
const plugins = Object.keys(dependencies).filter((name) =>
  /"capacitor": \{/.test(read(`node_modules/${name}/package.json`)),
);
const advice = plugins.map((name) => read(`node_modules/${name}/README.md`)).join();

test.describe('The projects for Android and iOS', () => {
  test('hold every plugin that their stores accept', () => {
    const [inAndroid, inIos] = ['android/capacitor.settings.gradle', 'ios/App/CapApp-SPM/Package.swift'].map((file) =>
      [...read(file).matchAll(/node_modules\/([^'"]+?)(\/android)?['"]/g)].map(([, name]) => name),
    );
    expect(inAndroid).toEqual(['@capacitor/android/capacitor', ...plugins]);
    // Apple's store has refused applications for merely naming the system's pages of settings.
    const isRefused = (name: string) =>
      globSync(`node_modules/${name}/ios/**/*.swift`).some((file) => /prefs:/i.test(read(file)));
    expect(inIos).toEqual(plugins.filter((name) => !isRefused(name)));
  });

  test('are of the version that the menu shows', () => {
    const [shown] = read('src/app/side-menu.html').match(/\d+\.\d+\.\d+/) ?? [];
    expect(read('android/app/build.gradle')).toContain(`versionName "${shown}"`);
    const project = read('ios/App/App.xcodeproj/project.pbxproj');
    expect(namesIn(project, /MARKETING_VERSION = .*;/g)).toEqual([`MARKETING_VERSION = ${shown};`]);
  });

  test('are well formed, and name what the plugins need with a reason for people', async ({ page }) => {
    for (const file of globSync([`${ANDROID}/**/*.xml`, `${IOS}/**/*.{plist,xcprivacy,storyboard}`])) {
      const error = await page.evaluate((text) => {
        return new DOMParser().parseFromString(text, 'application/xml').querySelector('parsererror')?.textContent;
      }, read(file));
      expect(error, file).toBeUndefined();
    }
    const project = read('ios/App/App.xcodeproj/project.pbxproj');
    const defined = [...project.matchAll(/^\t\t([0-9A-F]{24})\b.* = \{/gm)].map(([, id]) => id);
    expect(namesIn(project, /\b[0-9A-F]{24}\b/g)).toEqual(defined.sort());

    const manifest = read(`${ANDROID}/AndroidManifest.xml`);
    expect(namesIn(manifest, /android\.permission\.\w+/g)).toEqual([
      'android.permission.CAMERA',
      'android.permission.INTERNET',
    ]);
    const reasons = /NS\w+UsageDescription/g;
    expect(namesIn(read(`${IOS}/Info.plist`), reasons)).toEqual(namesIn(advice, reasons));
    const accesses = /NSPrivacyAccessedAPICategory\w+/g;
    expect(namesIn(read(`${IOS}/PrivacyInfo.xcprivacy`), accesses)).toEqual(namesIn(advice, accesses));
  });
});

test('the installed application works with a server elsewhere', async ({ page, context, server }) => {
  const copied = spawnSync('cap', ['copy', 'android'], { encoding: 'utf8' });
  expect(copied.status, copied.stdout + copied.stderr).toBe(0);
  // Unlike a phone's web view, a browser asks before a page may use this machine's servers.
  await context.grantPermissions(['local-network-access']);
  await pretendPhone(page);
  await page.route(`${ANDROID_ORIGIN}/**`, (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname === `/${SETTINGS}`) return route.fulfill({ json: settingsFor(server.url) });
    return route.fulfill({ path: `${ANDROID}/assets/public${pathname === '/' ? '/index.html' : pathname}` });
  });
  await page.goto(ANDROID_ORIGIN);

  const password = page.getByRole('textbox', { name: 'Password' });
  await password.focus();
  await page.setViewportSize({ width: 390, height: 320 });
  await expect(password).not.toBeInViewport({ ratio: 1 });
  await page.evaluate(() => window.dispatchEvent(new Event('keyboardDidShow')));
  await expect(password, 'the keyboard leaves the field in sight').toBeInViewport({ ratio: 1 });
  await page.setViewportSize({ width: 390, height: 844 });

  await logIn(page, 'emil');
  await page.getByRole('button', { name: 'Accept', exact: true }).click();
  await expect(page.locator('.list-head').getByText('Last Sync')).toBeVisible();
  const picture = page.locator('ion-card:visible img').first();
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
});

test('the server answers the installed application, and no page of others', async ({ server }) => {
  const allows = async (path: string, Origin: string) => {
    const headers = {
      Origin,
      'Access-Control-Request-Method': 'POST',
      'Access-Control-Request-Headers': 'authorization',
    };
    const reply = await fetch(server.url + path, { method: 'OPTIONS', headers });
    return reply.headers.get('Access-Control-Allow-Origin') === Origin;
  };
  for (const path of ['/api/login_v3', '/filehandler/s3/fetch', '/gateway/ihm/_changes']) {
    const answers = [ANDROID_ORIGIN, IOS_ORIGIN, 'https://elsewhere.example'].map((origin) => allows(path, origin));
    expect(await Promise.all(answers), path).toEqual([true, true, false]);
  }
  expect(await allows('/survey', ANDROID_ORIGIN)).toBe(false);
});
