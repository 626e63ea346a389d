import { type Page, expect } from '@playwright/test';
import { expectToast, openInspection, signIn, test } from './support/app.ts';

test.use({ viewport: { width: 390, height: 844 } });

interface Finding {
  readonly content: string;
  readonly fibres?: readonly string[];
  /** The answers to `QUESTIONS`. */
  readonly scores?: readonly string[];
}

const QUESTIONS = ['Product type', 'Condition', 'Surface treatment', 'Accessibility'];

/** What the laboratory has found; it names no other materials. */
const FOUND: Readonly<Record<string, Finding>> = {
  Asbestos: { content: '25', fibres: ['Chrysotile', 'Amosite'], scores: ['3', '0', '2', '2'] },
  Lead: { content: '0.4' },
  PBDE: { content: '<0.1' },
};

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const choose = (page: Page, question: string, answer: string) =>
  page.getByLabel(question, { exact: true }).getByText(answer, { exact: true }).click();

async function enterResult(page: Page, found: Finding | undefined, isSurvey = true): Promise<void> {
  await choose(page, 'Check Result', found ? 'Contained' : 'Not Contained');
  if (found) {
    await page.getByRole('textbox', { name: 'Quantity of the HM' }).fill(found.content);
    await page.getByRole('radiogroup', { name: 'Unit' }).last().getByText('% content').click();
    for (const fibre of found.fibres ?? []) await choose(page, 'Fibre type', fibre);
    const paint = page.getByRole('textbox', { name: 'Color of paint' });
    if (await paint.isVisible()) await paint.fill('Red');
    if (isSurvey) await page.getByRole('combobox', { name: 'Recommended action' }).fill('None');
  }
  if (found?.scores) {
    await page.getByRole('contentinfo').getByRole('button', { name: 'Risk assessement' }).click();
    for (const [index, score] of found.scores.entries()) await choose(page, QUESTIONS[index] ?? '', score);
    await expect(page.getByText('MEDIUM')).toBeVisible();
  }
  await press(page, 'Save');
  await expect(page.locator('lab-results-fill-in-page')).toHaveCount(0);
}

test('takes the results of a laboratory one after the other, and comes back to the same place', async ({ page }) => {
  await signIn(page, 'emil');
  await openInspection(page, 'Kestrel Bay');
  await page.locator('ion-segment-button', { hasText: 'Lab results (0/12)' }).click();
  await press(page, 'Lab results received 0');
  const pending = page.locator('lab-result-list').first().locator('ion-card');
  const received = page.locator('lab-result-list').last().locator('ion-card');
  const place = () => pending.first().evaluate((card) => card.getBoundingClientRect().top);
  await pending.nth(2).hover();
  await page.mouse.wheel(0, 200);
  await expect.poll(place).toBeLessThan(0);
  const before = await place();

  for (let count = 1; count <= 10; count++) {
    const [material = ''] = (await pending.nth(2).innerText()).split(' * ');
    await pending.nth(2).click();
    await enterResult(page, FOUND[material]);
    await expect(received).toHaveCount(count);
    await expect.poll(place).toBeCloseTo(before);
  }
  await expectToast(page, 'Details saved successfully');
  await expect(page.getByText('Lab results (10/12)')).toBeVisible();
});

test('takes the results that a client has asked for, and can send them back then', async ({ page }) => {
  await signIn(page, 'emil');
  await page.locator('ion-card:visible', { hasText: 'Norrland Tern' }).getByText('Last Sync').click();
  await page.locator('ion-card:visible', { hasText: 'To-Do' }).click();
  await page.locator('ion-segment-button', { hasText: 'Lab results (0/1)' }).click();
  await page.getByRole('button', { name: 'PBDE' }).click();
  await enterResult(page, FOUND['PBDE'], false);
  await expect(page.getByText('Lab results (1/1)')).toBeVisible();
  await expect(page.getByText('The client waits for these results')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Generate additional reports' })).toBeVisible();
});
