import { type Locator, type Page, expect } from '@playwright/test';
import { expectToast, openInspection, signIn, test } from './support/app.ts';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** What the file behind a shown picture has at a point, which is given in parts of its width and height. */
function colourAt(picture: Locator, x: number, y: number): Promise<'red' | 'white' | 'other'> {
  return picture.evaluate(
    async (shown: HTMLImageElement, { x, y }) => {
      const file = await (await fetch(shown.src)).blob();
      const bitmap = await createImageBitmap(file);
      const surface = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d');
      surface?.drawImage(bitmap, 0, 0);
      const [red = 0, green = 0] = surface?.getImageData(x * bitmap.width, y * bitmap.height, 1, 1).data ?? [];
      if (red < 150) return 'other';
      return green < 100 ? 'red' : 'white';
    },
    { x, y },
  );
}

/** Where the tests tap the plan: there is nothing around. The ring's line is so far from its middle. */
const SPOT = { x: 0.5, y: 0.93 };
const RADIUS = 12 / 500;

async function expectMark(picture: Locator): Promise<void> {
  await expect.poll(() => colourAt(picture, SPOT.x + RADIUS, SPOT.y)).toBe('red');
  expect(await colourAt(picture, SPOT.x, SPOT.y)).toBe('white');
}

test('an expert marks a location on the ship’s plan, and finds the mark wherever the picture shows', async ({
  page,
  server,
}) => {
  await signIn(page, 'emil');
  await openInspection(page, 'Norrland Heron');
  await press(page, 'Expand all');
  await page.getByRole('button', { name: 'Door Seal' }).click();
  await press(page, 'Step 2');
  await press(page, 'Open General Arrangement Image To Tag');
  await press(page, 'Crop');
  const plan = page.locator('marklocation-page').getByRole('img');
  await expect(plan).toHaveJSProperty('naturalWidth', 900);
  await page.locator('marklocation-page').getByRole('button', { name: 'Back' }).click();
  await press(page, 'Skip');
  await expect(plan).toHaveJSProperty('naturalWidth', 1800);
  await press(page, 'Validate');
  await expectToast(page, 'Please tag location');

  const { width, height } = (await plan.boundingBox()) ?? { width: 0, height: 0 };
  // The marks lie over the picture.
  await plan.click({ position: { x: SPOT.x * width, y: SPOT.y * height }, force: true });
  server.intercept = ({ url }) => (url.includes('filehandler') ? Response.error() : undefined);
  await press(page, 'Validate');
  await expectToast(page, 'Error while uploading image');
  server.intercept = undefined;
  await press(page, 'Validate');
  await expectMark(page.getByAltText('The picture on which the location is marked'));

  await press(page, 'Step 4');
  await press(page, 'Save');
  await page.locator('ion-segment-button', { hasText: 'On-board' }).click();
  const location = page.locator('location-checks', { hasText: 'Door Seal' });
  await expectMark(location.locator('img'));
  await location.locator('img').click();
  await expectMark(page.locator('zoomimage-page').getByRole('img'));
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

  test('two fingers bring a photo nearer, and two taps the whole of it back', async ({ page }) => {
    await signIn(page, 'emil');
    await openInspection(page, 'Norrland Heron');
    await page.locator('ion-segment-button', { hasText: 'On-board' }).click();
    await page.locator('location-checks img').first().tap();
    const photo = page.locator('zoomimage-page').getByRole('img');
    await photo.tap({ trial: true });
    const whole = await photo.boundingBox();

    const devTools = await page.context().newCDPSession(page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...fingers: [x: number, y: number][]) =>
      devTools.send('Input.dispatchTouchEvent', { type, touchPoints: fingers.map(([x, y], id) => ({ x, y, id })) });
    await touch('touchStart', [150, 430], [250, 430]);
    await touch('touchMove', [100, 430], [300, 430]);
    await touch('touchEnd');
    await expect.poll(async () => (await photo.boundingBox())?.width).toBeCloseTo(2 * (whole?.width ?? 0));
    await page.touchscreen.tap(200, 430);
    await page.touchscreen.tap(200, 430);
    await expect.poll(() => photo.boundingBox()).toEqual(whole);
  });
});
