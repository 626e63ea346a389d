import { basename } from 'node:path';
import { fileURLToPath } from 'node:url';
import { type Page, test as base, expect } from '@playwright/test';
import { build } from 'esbuild';
import { seedUsers } from '../server/sample-data/seed.ts';
import { startServer } from '../server/server.ts';
import { logIn } from './support/device.ts';
import { pretendPhone } from './support/phone.ts';

const PLAN = '%PDF-1.7 a plan';

/** What the server answers at some addresses of its own. */
const ANSWERS: Record<string, () => Response> = {
  '/device': () =>
    new Response('<script type="module" src="device-page.js"></script>', { headers: { 'Content-Type': 'text/html' } }),
  '/plans/deck%20plan.pdf': () => new Response(PLAN),
  '/plans/missing.pdf': () => new Response('Not found', { status: 404 }),
  '/plans/empty.pdf': () => new Response(''),
  '/plans/broken.pdf': () =>
    new Response(new Blob([PLAN]).stream(), { headers: { 'Content-Length': '1000', Connection: 'close' } }),
};
const NO_PLANS = ['/plans/missing.pdf', '/plans/empty.pdf', '/plans/broken.pdf'];

/** The server, with a page beside the application that holds the device layer alone. */
const test = base.extend<object, { server: { url: string; token: string } }>({
  server: [
    async ({}, use, { project, workerIndex }) => {
      const { outputFiles } = await build({
        entryPoints: [fileURLToPath(new URL('support/device-page.ts', import.meta.url))],
        bundle: true,
        format: 'esm',
        write: false,
        outdir: '/',
        tsconfigRaw: { compilerOptions: { experimentalDecorators: true } },
      });
      const scripts = new Map(outputFiles.map(({ path, text }) => [basename(path), text]));
      const server = await startServer({ dataDir: `${project.outputDir}/device-${workerIndex}`, seed: seedUsers });
      server.intercept = ({ url }) => {
        const { pathname } = new URL(url);
        const script = scripts.get(basename(pathname));
        if (script) return new Response(script, { headers: { 'Content-Type': 'text/javascript' } });
        return ANSWERS[pathname]?.();
      };
      await use({ url: server.url, token: (await logIn(server.url, 'emil')).data.token });
      await server.close();
    },
    { scope: 'worker' },
  ],
});

async function open(page: Page, { url, token }: { url: string; token: string }): Promise<void> {
  await page.goto(`${url}/device`);
  await page.waitForFunction(() => 'device' in window);
  await page.evaluate((token) => window.storage.set('token', token), token);
  await page.evaluate(() => window.device.createDirectory());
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

/** The text of a file on the phone. */
function contentOf(page: Page, file: string): Promise<string> {
  return page.evaluate(async (file) => (await fetch(await window.device.webAddress(file))).text(), file);
}

/** Reads the failure's alert away. */
async function closeFailure(page: Page): Promise<void> {
  await expect(page.getByText('Something went wrong')).toHaveCount(1);
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.locator('ion-alert')).toHaveCount(0);
}

test.describe('On a phone', () => {
  test.beforeEach(async ({ page, server }) => {
    await pretendPhone(page, {
      CapacitorBarcodeScanner: { scanBarcode: { ScanResult: 'label 7' } },
      FileOpener: { open: null },
      EmailComposer: { hasAccount: { hasAccount: true }, open: null },
    });
    await open(page, server);
  });

  test('a picture is kept with its thumbnail when its name is given out', async ({ page }) => {
    for (const { width, height, isPlan, kept, thumbnail } of [
      { width: 1600, height: 1200, isPlan: false, kept: '1600x1200', thumbnail: '400x300' },
      { width: 3600, height: 1800, isPlan: true, kept: '3500x1750', thumbnail: '400x200' },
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
    await closeFailure(page);
    await expect(page.locator('ion-loading')).toHaveCount(0);
  });

  test('a picture for which the phone has no space says so, and leaves nothing behind', async ({ page, server }) => {
    const writeFile = { message: "'writeFile' failed with: write failed: ENOSPC (No space left on device)", code: '' };
    await pretendPhone(page, {
      Filesystem: { getUri: { uri: 'file:///data' }, mkdir: null, writeFile, deleteFile: null },
    });
    await open(page, server);
    choose(page, await photo(page, 8, 6));
    expect(await page.evaluate(() => window.device.takePicture(1))).toBe('fail');
    await expect(page.getByText('no space left')).toBeVisible();
    const calls = await page.evaluate(() => window.phoneCalls.slice(-2));
    const { path } = calls[0]?.options as { path: string };
    expect(calls).toMatchObject([{ method: 'writeFile' }, { method: 'deleteFile', options: { path } }]);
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

  test('many files are found by the list of their folder, and without it one by one', async ({ page }) => {
    const found = await page.evaluate(async () => {
      const { device } = window;
      const kept = await device.saveImageToLocalDevice(device.appImagesDirpath, 'a.jpg', btoa('photo'));
      const look = () => Promise.all([kept, `${device.appImagesDirpath}/b.jpg`].map(device.fileLookup()));
      const listed = await look();
      IDBIndex.prototype.getAllKeys = () => {
        throw new DOMException('The folder can not be read.');
      };
      return [listed, await look()];
    });
    expect(found).toEqual([
      [true, false],
      [true, false],
    ]);
  });

  test('a PDF is told by what follows its last dot', async ({ page }) => {
    const pick = (name: string) => {
      choose(page, { name, mimeType: 'application/octet-stream', buffer: Buffer.from(PLAN) });
      return page.evaluate(() => window.device.selectPDFFileFromAndroid());
    };
    const name = await pick('plan.rev2.PDF');
    expect(name).toMatch(/^[A-Za-z0-9]{6}_planrev2\.pdf$/);
    const folder = await page.evaluate(() => window.device.appPDFDirpath);
    expect(await contentOf(page, `${folder}/${name}`)).toBe(PLAN);

    expect(await pick('plan.pdf.exe')).toBe('');
    await expect(page.getByText('Please select valid pdf file')).toBeVisible();
  });

  test('a download counts when the whole file has come', async ({ page }) => {
    const download = (address: string) =>
      page.evaluate((address) => window.device.downloadFile('plan.pdf', address), address);
    const [file, again] = await Promise.all([download('/plans/deck plan.pdf'), download('/plans/deck%20plan.pdf')]);
    expect(file).toMatch(/\/Vantor_V2\/Report\/plan\.pdf$/);
    expect(again).toBe(file);

    for (const address of NO_PLANS) {
      expect(await download(address), address).toBe('fail');
      await closeFailure(page);
    }
    expect(await contentOf(page, file), 'what had come before is still there').toBe(PLAN);
    expect(await page.evaluate((file) => window.device.fileExists(`${file}.part`), file)).toBe(false);
  });

  test('a file goes to the server under the name and into the folder that documents record', async ({
    page,
    server,
  }) => {
    const upload = (name: string) =>
      page.evaluate(
        (name) => window.device.uploadFiletoS3WithFileTransfer(`${window.device.appPDFDirpath}/${name}`),
        name,
      );
    await page.evaluate(
      (content) => window.device.saveImageToLocalDevice(window.device.appPDFDirpath, 'deck.pdf', btoa(content)),
      PLAN,
    );
    expect(await upload('deck.pdf')).toBeUndefined();
    const kept = await fetch(`${server.url}/filehandler/s3/fetch?filekey=general_arrangements/deck.pdf`);
    expect(await kept.text()).toBe(PLAN);

    expect(await upload('missing.pdf')).toBe('error');
    await page.evaluate(() => window.storage.remove('token'));
    expect(await upload('deck.pdf')).toBe('error');
  });

  test('other applications get a file with its type and name', async ({ page }) => {
    await page.evaluate(async () => {
      const { device } = window;
      await device.saveImageToLocalDevice(`${device.appImagesDirpath}/Report`, 'Report 1.PDF', btoa('report'));
      await device.openDocuments('Vantor_V2/Report/Report 1.PDF');
      await device.composeEmail(`${device.appImagesDirpath}/Report/Report 1.PDF`, 'Report 1');
    });
    const calls = await page.evaluate(() => window.phoneCalls.filter(({ method }) => method === 'open'));
    expect(calls).toMatchObject([
      { plugin: 'FileOpener', options: { contentType: 'application/pdf' } },
      {
        plugin: 'EmailComposer',
        options: { attachments: [{ path: expect.stringMatching(/Report\/Report 1\.PDF$/), name: 'Report 1.PDF' }] },
      },
    ]);
  });

  test('a PDF that lies in another application is copied by way of the picker', async ({ page, server }) => {
    const plan = { name: 'plan.pdf', path: 'content://downloads/7' };
    await pretendPhone(page, { FilePicker: { pickFiles: { files: [plan] }, copyFile: null } });
    await open(page, server);
    const name = await page.evaluate(() => window.device.selectPDFFileFromAndroid());
    const copy = await page.evaluate(() => window.phoneCalls.at(-1));
    const folder = await page.evaluate(() => window.device.appPDFDirpath);
    expect(copy).toMatchObject({ method: 'copyFile', options: { from: plan.path, to: `${folder}/${name}` } });
  });

  test('a QR code is read', async ({ page }) => {
    expect(await page.evaluate(() => window.device.scanQrCode())).toBe('label 7');
  });

  test('whoever has forbidden the camera learns why nothing happens', async ({ page, server }) => {
    await pretendPhone(page, {
      Camera: { getPhoto: { message: 'User denied access to camera', code: '' } },
      CapacitorBarcodeScanner: { scanBarcode: { message: '', code: 'OS-PLUG-BARC-0007' } },
    });
    for (const use of ['takePicture', 'scanQrCode'] as const) {
      await open(page, server);
      await page.evaluate((use) => window.device[use](1), use);
      await expect(page.getByText('Allow it in this phone')).toBeVisible();
    }
  });

  test('no address leads out of the application’s folder', async ({ page }) => {
    page.on('dialog', (dialog) => void dialog.dismiss());
    const outcome = await page.evaluate(() => {
      const { device } = window;
      return device.saveImageToLocalDevice(`${device.appImagesDirpath}/../../..`, 'elsewhere.jpg', btoa('picture'));
    });
    expect(outcome).toBe('fail');
  });

  test('a file that can not be written is reported', async ({ page }) => {
    const message = page.waitForEvent('dialog').then(async (dialog) => {
      await dialog.dismiss();
      return dialog.message();
    });
    const saved = await page.evaluate(() => {
      const { device } = window;
      return device.savebase64AsImageFile(`${device.appImagesDirpath}/no/such/folder`, 'a.jpg', btoa('picture'));
    });
    expect([saved, await message]).toEqual(['fail', expect.stringMatching(/^failure2 "/)]);
  });

  test('a lost connection is noticed', async ({ page, context }) => {
    const isConnected = () => page.evaluate(() => window.device.isInternetAvaliable());
    expect(await isConnected()).toBe(true);
    await context.setOffline(true);
    await expect.poll(isConnected).toBe(false);
    await context.setOffline(false);
    await expect.poll(isConnected).toBe(true);
  });
});

test.describe('In a browser', () => {
  test.beforeEach(({ page, server }) => open(page, server));

  test('a download is saved under its name, or fails aloud', async ({ page }) => {
    const download = (address: string) =>
      page.evaluate((address) => window.device.downloadFile('plan.pdf', address), address);
    const saved: string[] = [];
    page.on('download', (file) => saved.push(file.suggestedFilename()));
    expect(await download('/plans/deck plan.pdf')).toBe('Success');
    await expect.poll(() => saved).toEqual(['plan.pdf']);

    for (const address of NO_PLANS) {
      expect(await download(address), address).toBe('fail');
      await closeFailure(page);
    }
    expect(saved).toHaveLength(1);
  });

  test('a photo is saved as one: Firefox names files after their kind', async ({ page }) => {
    const kind = await page.evaluate(async () => {
      let kind = '';
      const { createObjectURL } = URL;
      URL.createObjectURL = (file: Blob) => {
        kind = file.type;
        return createObjectURL(file);
      };
      await window.device.saveToFileSystem('/plans/deck plan.pdf', 'gasket.jpg');
      return kind;
    });
    expect(kind).toBe('image/jpeg');
  });

  test('a picked file goes to the server at once', async ({ page, server }) => {
    const upload = () => page.evaluate(() => window.device.uploadfile('thumb_a.jpg', new Blob(['thumbnail'])));
    expect(await upload()).toMatchObject({ status: true });
    const kept = await fetch(`${server.url}/filehandler/s3/fetch?filekey=app_images/app_thumbnails/thumb_a.jpg`);
    expect(await kept.text()).toBe('thumbnail');

    await page.evaluate(() => window.storage.remove('token'));
    expect(await upload()).toMatchObject({
      status: false,
      data: '',
      refusal: { message: expect.stringContaining('log in again') },
    });
  });
});
