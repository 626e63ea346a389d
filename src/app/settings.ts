import { AppConstants } from '../models/app-constants';
import { ADDRESSES, SETTINGS } from '../models/app-constants/settings';

const FILE = 'assets/settings.json';
const NAMES = Object.keys(SETTINGS) as (keyof typeof SETTINGS)[];
const ROOTS = ['BASE_URL', 's3url', 'OBJECT_STORAGE_URL'];

/** Puts the settings of the last start into `AppConstants`; tells whether there are any. */
export function useKnownSettings(): boolean {
  const text = localStorage.getItem(FILE);
  if (text === null) return false;
  try {
    use(text);
    return true;
  } catch {
    // Another version wrote them.
    return false;
  }
}

/**
 * For a new version that asks for more settings than the device knows, and can't load them: without a signal it begins with
 * those that there are. Fails for the same reason when there are none.
 */
export function useFormerSettings(reason: unknown): void {
  const text = localStorage.getItem(FILE);
  if (text === null) throw reason;
  console.warn(reason);
  use(text, []);
}

/** Puts this installation's settings into `AppConstants`; fails with a sentence about what is wrong with the file. */
export async function loadSettings(): Promise<void> {
  const answer = await fetch(FILE, { cache: 'no-cache' }).catch(() => undefined);
  if (!answer?.ok) throw new Error(`${FILE} can't be loaded.`);
  const text = await answer.text();
  use(text);
  localStorage.setItem(FILE, text);
}

function use(text: string, needed = NAMES): void {
  const settings = parse(text);
  const given = NAMES.filter((name) => typeof settings?.[name] === 'string' && settings[name]);
  const missing = needed.filter((name) => !given.includes(name));
  if (!settings || missing.length > 0) throw new Error(`${FILE} has no text for ${missing.join(', ')}.`);
  const entries = given.map((name) => [name, name in ADDRESSES ? toAddress(name, settings[name]) : settings[name]]);
  Object.assign(AppConstants, Object.fromEntries(entries));
}

function parse(text: string): typeof SETTINGS | null {
  try {
    return JSON.parse(text) as typeof SETTINGS | null;
  } catch {
    throw new Error(`${FILE} isn't valid JSON.`);
  }
}

/** An address without a host belongs to the server that the application came from. */
function toAddress(name: string, value: string): string {
  if (ROOTS.includes(name) && !value.endsWith('/')) throw new Error(`${FILE}: ${name} has to end in "/".`);
  try {
    return new URL(value, location.origin).href;
  } catch {
    throw new Error(`${FILE}: ${name} isn't an address.`);
  }
}
