import type { Page } from '@playwright/test';
import type { Comparison } from '../pages/comparison.ts';

/** In milliseconds. */
export async function timed(action: () => Promise<void>): Promise<number> {
  const start = performance.now();
  await action();
  return performance.now() - start;
}

/** Playwright's own waiting looks only now and then. */
export async function untilInReach(page: Page, selector: string): Promise<void> {
  await page.waitForFunction(isInReach, selector, { polling: 'raf' });
}

/** Whether a finger that taps there meets the button: while a page slides in, it doesn't. */
function isInReach(selector: string): boolean {
  const button = document.querySelector(selector);
  const { x = 0, y = 0, width = 0, height = 0 } = button?.getBoundingClientRect() ?? {};
  return button?.contains(document.elementFromPoint(x + width / 2, y + height / 2)) ?? false;
}

export function within(limit: number, time: number, name: string): Comparison {
  return { name, ratio: time / limit, limit: 1, detail: `${inSeconds(time)} of ${inSeconds(limit)}` };
}

function inSeconds(milliseconds: number): string {
  return `${(milliseconds / 1000).toFixed(1)} s`;
}
