import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.js';

export default defineConfig({
  testDir: 'test',
  fullyParallel: true,
  workers: 4,
  forbidOnly: Boolean(process.env['CI']),
  reporter: 'list',
  // Generous, for machines that have other things to do.
  timeout: 180_000,
  expect: { timeout: 20_000 },
  use: {
    launchOptions: { executablePath: findChromium() },
    screenshot: 'only-on-failure',
    // It would answer requests that tests want to see; what works without a connection is tested with it.
    serviceWorkers: 'block',
  },
});
