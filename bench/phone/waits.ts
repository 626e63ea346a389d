import type { Locator, Page } from '@playwright/test';
import type { Comparison } from '../pages/comparison.ts';

/** In milliseconds. */
export async function timed(action: () => Promise<void>): Promise<number> {
  const start = performance.now();
  await action();
  return performance.now() - start;
}

/** Completes with the page's own time. Playwright's own waiting looks only now and then. */
export async function untilInReach(page: Page, selector: string): Promise<number> {
  return (await page.waitForFunction(timeInReach, selector, { polling: 'raf' })).jsonValue();
}

/** From a tap until the button is in reach to which it leads. A weak phone takes long to find for Playwright what to tap. */
export async function fromTapToReach(tapped: Locator, selector: string): Promise<number> {
  const start = await tapped.evaluate((element: HTMLElement) => {
    const now = performance.now();
    element.click();
    return now;
  });
  return (await untilInReach(tapped.page(), selector)) - start;
}

/** Nothing until a finger that taps there meets the button: while a page slides in, it doesn't. */
function timeInReach(selector: string): number {
  const button = document.querySelector(selector);
  const { x = 0, y = 0, width = 0, height = 0 } = button?.getBoundingClientRect() ?? {};
  return button?.contains(document.elementFromPoint(x + width / 2, y + height / 2)) ? performance.now() : 0;
}

export function within(limit: number, time: number, name: string): Comparison {
  return { name, ratio: time / limit, limit: 1, detail: `${inSeconds(time)} of ${inSeconds(limit)}` };
}

function inSeconds(milliseconds: number): string {
  return `${Number((milliseconds / 1000).toPrecision(2))} s`;
}
