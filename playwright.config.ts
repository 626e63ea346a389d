import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.js';

/** For a single step. Generous, for machines that have other things to do. */
const PATIENCE = 60_000;

export default defineConfig({
  testDir: 'test',
  fullyParallel: true,
  workers: 4,
  forbidOnly: Boolean(process.env['CI']),
  reporter: 'list',
  // The longest walks have many steps.
  timeout: 10 * PATIENCE,
  expect: { timeout: PATIENCE },
  use: {
    actionTimeout: PATIENCE,
    launchOptions: { executablePath: findChromium() },
    screenshot: 'only-on-failure',
    // It would answer requests that tests want to see; what works without a connection is tested with it.
    serviceWorkers: 'block',
  },
});
