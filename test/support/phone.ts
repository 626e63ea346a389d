import type { Page } from '@playwright/test';

/** What each method answers, `null` for nothing; what has a `code` is a refusal. */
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
        const answer = plugins[plugin]?.[method];
        if (answer && 'code' in answer) throw Object.assign(new Error(), answer);
        return answer;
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

/** Cuts the connection. The application itself lies on the phone. */
export async function cutConnection(page: Page): Promise<void> {
  await page.route('**/*.js', (route) => {
    const { pathname } = new URL(route.request().url());
    return route.fulfill({ path: `dist/browser${pathname}` });
  });
  await page.context().setOffline(true);
}
