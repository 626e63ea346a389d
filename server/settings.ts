import { readFileSync } from 'node:fs';

/** What the application and the server have to agree on. */
interface SharedSettings {
  CREDENTIAL_PASSPHRASE: string;
  APP_UPDATE_USER: string;
  APP_UPDATE_PASSWORD: string;
}

export function readSharedSettings(): SharedSettings {
  return JSON.parse(readFileSync(new URL('../src/assets/settings.json', import.meta.url), 'utf8')) as SharedSettings;
}
