import { expect } from '@playwright/test';
import { test } from './support/app.ts';

test.use({ viewport: { width: 360, height: 640 }, contextOptions: { reducedMotion: 'reduce' } });

test('the cookie banner keeps the choice and gets out of the way', async ({ page }) => {
  const panel = page.getByRole('alertdialog');
  const analytics = panel.getByRole('checkbox', { name: 'Analytics' });
  const press = (name: string) => page.getByRole('button', { name }).click();
  await page.goto('/');
  await expect(panel).not.toBeInViewport();
  await page.getByRole('button', { name: 'Log in' }).click({ trial: true });

  await press('Manage cookies');
  await expect(analytics).not.toBeChecked();
  await press('Accept all');
  await expect(panel).not.toBeInViewport();

  await page.reload();
  await press('Manage cookies');
  await expect(analytics).toBeChecked();
  await press('Continue with no cookie');
  await expect(panel).not.toBeInViewport();

  await press('Manage cookies');
  await expect(analytics).not.toBeChecked();
  await press('More info');
  await expect(panel).not.toBeInViewport();
  await expect(page.getByText('Cookies Policy')).toBeVisible();
});
