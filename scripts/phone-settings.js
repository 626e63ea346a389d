import { readFileSync } from 'node:fs';

/** Where they lie among the application's pages. */
export const SETTINGS = 'assets/settings.json';

/**
 * The settings of the application on phones: it comes from no server, and has to be told where to find one.
 * @param {string} server
 * @returns {Record<string, string>}
 */
export function settingsFor(server) {
  const settings = Object.entries(JSON.parse(readFileSync(`src/${SETTINGS}`, 'utf8')));
  const resolve = (value) => (value.startsWith('/') ? new URL(value, server).href : value);
  return Object.fromEntries(settings.map(([name, value]) => [name, resolve(value)]));
}
