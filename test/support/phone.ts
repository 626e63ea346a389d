import type { Page } from '@playwright/test';

/** What each method answers, `null` for nothing. */
type Answers = Record<string, object | null>;

declare global {
  interface Window {
    phoneCalls: { plugin: string; method: string; options: unknown }[];
  }
}

/**
 * Has the application take the browser for a phone. Most plugins then fall back on what a browser can do: files lie in
 * IndexedDB, the camera and the file picker become file choosers. For a plugin without such a fall-back, name its
 * methods with what they answer; `window.phoneCalls` lists the calls.
 */
export async function pretendPhone(page: Page, plugins: Record<string, Answers> = {}, name = 'android'): Promise<void> {
  await page.addInitScript(
    ({ plugins, name }) => {
      window.phoneCalls = [];
      const nativePromise = async (plugin: string, method: string, options: unknown) => {
        window.phoneCalls.push({ plugin, method, options });
        return plugins[plugin]?.[method];
      };
      const PluginHeaders = Object.entries(plugins).map(([plugin, answers]) => ({
        name: plugin,
        methods: Object.keys(answers).map((method) => ({ name: method, rtype: 'promise' })),
      }));
      Object.assign(window, { CapacitorCustomPlatform: { name }, Capacitor: { PluginHeaders, nativePromise } });
    },
    { plugins, name },
  );
}
