import { Injectable, isDevMode } from '@angular/core';
import { App } from '@capacitor/app';
import { AppLauncher } from '@capacitor/app-launcher';
import { Capacitor } from '@capacitor/core';
import { Keyboard } from '@capacitor/keyboard';
import { SplashScreen } from '@capacitor/splash-screen';
import { AppConstants } from '../../models/app-constants';

interface InstalledApp {
  readonly name: string;
  /** For people, "2.4.1" for instance. */
  readonly versionNumber: string;
  /** For comparing: a later version has a greater one. */
  readonly versionCode: number;
}

/** The application as it is installed on a phone. A browser has nothing of the kind: there nothing happens. */
@Injectable({ providedIn: 'root' })
export class InstalledAppProvider {
  /** `undefined` in a browser. */
  async getInfo(): Promise<InstalledApp | undefined> {
    try {
      const { name, version, build } = await App.getInfo();
      return { name, versionNumber: version, versionCode: Number.parseInt(build, 10) || 0 };
    } catch {
      return undefined;
    }
  }

  /** Opens the application's page in the platform's store. */
  async openStoreListing(): Promise<void> {
    const url =
      Capacitor.getPlatform() === 'ios'
        ? `itms-apps://apps.apple.com/app/id${AppConstants.APP_STORE_ID}`
        : `market://details?id=${AppConstants.ANDROID_PACKAGE_ID}`;
    await AppLauncher.openUrl({ url }).catch(() => undefined);
  }

  /**
   * In a browser, keeps the application itself on the device, so that it opens without a connection too. Call it when the
   * network has nothing better to do.
   */
  keepForOffline(): void {
    if (isDevMode() || Capacitor.isNativePlatform()) return;
    const { serviceWorker } = navigator;
    if (!serviceWorker) return;
    if (!serviceWorker.controller) {
      serviceWorker.addEventListener('controllerchange', keepPicturesInView, { once: true });
    }
    void serviceWorker.register('offline-worker.js').catch(() => undefined);
  }

  /** The splash screen gives way to the first page. */
  async reveal(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    window.addEventListener('keyboardDidShow', showFocusedField);
    // An iPhone's keyboard for numbers has no other key that closes it.
    await Keyboard.setAccessoryBarVisible({ isVisible: true }).catch(() => undefined);
    await SplashScreen.hide().catch(() => undefined);
  }
}

/** The keyboard may cover it, or the buttons that stand above the keyboard. */
function showFocusedField(): void {
  document.activeElement?.scrollIntoView({ block: 'center' });
}

/** What came before the service worker did passes through it once more, out of the browser's own cache. */
function keepPicturesInView(): void {
  for (const { currentSrc } of document.images) {
    if (currentSrc.includes('filekey=')) void fetch(currentSrc, { cache: 'force-cache' }).catch(() => undefined);
  }
}

/**
 * For a page that can't fetch code of its own: loads it anew when the server has another version by now, which brings back
 * what was unsaved. Tells whether it does.
 */
export async function beginAnewWhenReplaced(): Promise<boolean> {
  // Only the server counts: what the service worker has stored of the other version may not be whole.
  const options: RequestInit = { cache: 'no-cache', headers: { 'ngsw-bypass': '' } };
  const request = fetch(document.baseURI, options).then((answer) => answer.text());
  const [start] = /\bmain-\w+\.js/.exec(await request.catch(() => '')) ?? [];
  const isReplaced = start !== undefined && !document.querySelector(`script[src="${start}"]`);
  if (isReplaced) location.reload();
  return isReplaced;
}
