import type { CapacitorConfig } from '@capacitor/cli';
import { dependencies } from './package.json';

/** Whether it may talk to a server without HTTPS: `scripts/phone.js` tells. */
const isForTrying = process.env['SERVER_LACKS_HTTPS'] === 'true';

const config: CapacitorConfig = {
  appId: 'example.vantor.ihm',
  appName: 'Vantor IHM',
  webDir: 'dist/browser',
  server: { cleartext: isForTrying, errorPath: 'assets/outdated.html' },
  // The oldest version for which Angular builds; of iPhones, the Xcode project names it.
  android: { allowMixedContent: isForTrying, minWebViewVersion: 118 },
  // Apple's store has refused applications for merely naming the system's pages of settings, as that plugin does.
  ios: { includePlugins: Object.keys(dependencies).filter((name) => name !== 'capacitor-native-settings') },
  plugins: {
    // The application hides it as soon as there is a page to see.
    SplashScreen: { launchShowDuration: 5000 },
    // Light signs: the pages' header is dark, whatever theme the phone has.
    SystemBars: { style: 'DARK' },
  },
};

export default config;
