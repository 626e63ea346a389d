import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import type { Browser } from '@playwright/test';

/**
 * Makes pages and their workers four times slower; the browser's own throttling would slow the pages alone. Completes with
 * what ends it.
 */
export async function weakenProcessor(browser: Browser): Promise<() => Promise<void>> {
  const session = await browser.newBrowserCDPSession();
  const holder = new Worker(new URL('./hold-back.js', import.meta.url));
  const holdPages = async () => {
    const { processInfo } = await session.send('SystemInfo.getProcessInfo');
    holder.postMessage(processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => id));
  };
  await holdPages();
  const timer = setInterval(() => void holdPages().catch(() => undefined), 100);
  return async () => {
    clearInterval(timer);
    await session.detach();
    holder.postMessage(undefined);
    await once(holder, 'exit');
  };
}
