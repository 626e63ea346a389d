import type { CapacitorConfig } from '@capacitor/cli';

/** Whether it may talk to a server without HTTPS: `scripts/phone.js` tells. */
const isForTrying = process.env['SERVER_LACKS_HTTPS'] === 'true';

const config: CapacitorConfig = {
  appId: 'example.vantor.ihm',
  appName: 'Vantor IHM',
  webDir: 'dist/browser',
  server: { cleartext: isForTrying, errorPath: 'assets/outdated.html' },
  // The oldest version for which Angular builds; of iPhones, the Xcode project names it.
  android: { allowMixedContent: isForTrying, minWebViewVersion: 118 },
  plugins: {
    // The application hides it as soon as there is a page to see.
    SplashScreen: { launchShowDuration: 5000 },
    // Light signs: the pages' header is dark, whatever theme the phone has.
    SystemBars: { style: 'DARK' },
  },
};

export default config;
