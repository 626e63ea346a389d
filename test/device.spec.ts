import { expect, Page, test } from '@playwright/test';
import { build } from 'esbuild';
import { basename } from 'node:path';
import { fileURLToPath } from 'node:url';
import { pretendPhone } from './phone.ts';

const PDF = '%PDF-1.7 a plan';

let scripts: Map<string, string>;

test.beforeAll(async () => {
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL('device-page.ts', import.meta.url))],
    bundle: true,
    splitting: true,
    format: 'esm',
    write: false,
    outdir: '/',
    tsconfigRaw: { compilerOptions: { experimentalDecorators: true } },
  });
  scripts = new Map(outputFiles.map(({ path, text }) => [basename(path), text]));
});

/** Opens a page that holds the device layer alone. Its requests are answered here: one PDF is there, others are not. */
async function openDevicePage(page: Page): Promise<void> {
  await page.route('**/*', async (route) => {
    const { pathname, search } = new URL(route.request().url());
    const script = scripts.get(basename(pathname));
    if (script) return route.fulfill({ contentType: 'text/javascript', body: script });
    if (pathname === '/') {
      return route.fulfill({ contentType: 'text/html', body: '<script type="module" src="device-page.js"></script>' });
    }
    if (pathname + search === '/fetch?filekey=Report/a%20plan.pdf') return route.fulfill({ body: PDF });
    if (pathname === '/empty.pdf') return route.fulfill({ body: '' });
    return route.fulfill({ status: 404, body: 'Not found' });
  });
  await page.goto('http://localhost/');
  await page.waitForFunction(() => 'device' in window);
}

interface ChosenFile {
  readonly name: string;
  readonly mimeType: string;
  readonly buffer: Buffer;
}

/** The next file chooser that opens gets this file. */
function choose(page: Page, file: ChosenFile): void {
  page.once('filechooser', (chooser) => void chooser.setFiles(file));
}

async function photo(page: Page, width: number, height: number): Promise<ChosenFile> {
  const address = await page.evaluate(
    ([width, height]) => Object.assign(document.createElement('canvas'), { width, height }).toDataURL('image/jpeg'),
    [width, height] as const,
  );
  return { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(address.split(',')[1] ?? '', 'base64') };
}

/** Width and height of a picture on the phone, as the web view shows it. */
function shownSize(page: Page, file: string): Promise<string> {
  return page.evaluate(async (file) => {
    const image = Object.assign(new Image(), { src: await window.device.webAddress(file) });
    await image.decode();
    return `${image.naturalWidth}x${image.naturalHeight}`;
  }, file);
}

test.describe('On a phone', () => {
  test.beforeEach(async ({ page }) => {
    await pretendPhone(page, {
      FileOpener: { open: undefined },
      EmailComposer: { hasAccount: { hasAccount: true }, open: undefined },
    });
    await openDevicePage(page);
    await page.evaluate(() => window.device.createDirectory());
  });

  test('a picture is kept with its thumbnail when its name is given out', async ({ page }) => {
    for (const { width, height, isPlan, kept, thumbnail } of [
      { width: 4000, height: 3000, isPlan: false, kept: '4000x3000', thumbnail: '400x300' },
      { width: 5000, height: 2500, isPlan: true, kept: '3500x1750', thumbnail: '400x200' },
    ]) {
      choose(page, await photo(page, width, height));
      const name = await page.evaluate((isPlan) => window.device.takePicture(0, isPlan), isPlan);
      expect(name).toMatch(/^[A-Za-z0-9]{20}\.jpg$/);
      const folders = await page.evaluate(() => [window.device.appImagesDirpath, window.device.appThumbimagesDirpath]);
      expect(await shownSize(page, `${folders[0]}/${name}`)).toBe(kept);
      expect(await shownSize(page, `${folders[1]}/thumb_${name}`)).toBe(thumbnail);
    }
  });

  test('a picture that can not be read is no picture, and says so once', async ({ page }) => {
    choose(page, { name: 'photo.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('no picture') });
    expect(await page.evaluate(() => window.device.takePicture(0))).toBe('fail');
    await expect(page.getByText('Something went wrong')).toHaveCount(1);
    await expect(page.locator('ion-loading')).toHaveCount(0);
  });

  test('leaving the camera without a picture says nothing', async ({ page }) => {
    const camera = page.waitForEvent('filechooser');
    const taking = page.evaluate(() => window.device.takePicture(1));
    await camera;
    await page.locator('#_capacitor-camera-input').dispatchEvent('cancel');
    expect(await taking).toBe('fail');
    await expect(page.locator('ion-loading')).toHaveCount(0);
    await expect(page.locator('ion-alert')).toHaveCount(0);
  });

  test('a PDF is told by what follows its last dot', async ({ page }) => {
    const pick = (name: string) => {
      choose(page, { name, mimeType: 'application/octet-stream', buffer: Buffer.from(PDF) });
      return page.evaluate(() => window.device.selectPDFFileFromAndroid());
    };
    const name = await pick('plan.rev2.PDF');
    expect(name).toMatch(/^[A-Za-z0-9]{6}_planrev2\.pdf$/);
    const size = await page.evaluate((name) => window.device.fileSize(`${window.device.appPDFDirpath}/${name}`), name);
    expect(size).toBe(PDF.length);

    expect(await pick('plan.pdf.exe')).toBe('');
    await expect(page.getByText('Please select valid pdf file')).toBeVisible();
  });

  test('a download counts when the whole file has come', async ({ page }) => {
    const download = (address: string) =>
      page.evaluate((address) => window.device.downloadFile('a plan.pdf', address), address);
    const file = await download('/fetch?filekey=Report/a plan.pdf');
    expect(file).toMatch(/\/Vantor_V2\/Report\/a plan\.pdf$/);
    expect(await page.evaluate(() => window.device.checkFile('a plan.pdf'))).toBe(true);
    expect(await download('/fetch?filekey=Report/a%20plan.pdf')).toBe(file);

    for (const address of ['/missing.pdf', '/empty.pdf']) {
      expect(await download(address)).toBe('fail');
      await page.getByRole('button', { name: 'Ok' }).click();
      await expect(page.locator('ion-alert')).toHaveCount(0);
      // What had come before is still there.
      expect(await page.evaluate((file) => window.device.fileSize(file), file)).toBe(PDF.length);
    }
    expect(await page.evaluate(() => window.device.checkFile('a plan.pdf.part'))).toBe(false);
  });
});
