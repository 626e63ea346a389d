// Draws the icon and the splash screens of the applications for Android and iOS from the one icon:
// `node scripts/phone-pictures.js`, whenever that changes. Their colours on Android: `res/values*/colors.xml`.
import { readFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { findChromium } from './chromium.js';

const ICON = readFileSync('src/assets/imgs/icon.svg', 'base64');
const HULL = '#0e2a3a';
const GROUND = '#edf1f3';

const IOS = 'ios/App/App/Assets.xcassets';
const PICTURES = [
  // Launchers cut it to their own shape, of which only the middle two thirds are sure to be seen.
  { path: 'android/app/src/main/res/mipmap-xxxhdpi/ic_launcher_foreground.png', size: 432, share: 2 / 3 },
  { path: `${IOS}/AppIcon.appiconset/AppIcon-512@2x.png`, size: 1024, share: 1, ground: HULL },
  { path: `${IOS}/Splash.imageset/splash.png`, size: 2732, share: 0.15, ground: GROUND },
  { path: `${IOS}/Splash.imageset/splash-dark.png`, size: 2732, share: 0.15, ground: HULL },
];

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const { path, size, share, ground = 'transparent' } of PICTURES) {
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(`
    <body style="margin: 0; height: 100vh; display: grid; place-items: center; background: ${ground}">
      <img width="${size * share}" src="data:image/svg+xml;base64,${ICON}">
    </body>`);
  await page.screenshot({ path, omitBackground: true });
}
await browser.close();
