import { defineConfig } from '@playwright/test';
import { findBrowser } from './scripts/browser';

/** Each test does what a user does, in a real browser of a phone's size and with its own local platform. */
export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.journey.ts',
  outputDir: 'build/journeys',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // The retry shows whether the machine was just busy. Tests that needed it are listed as flaky.
  retries: 1,
  workers: '75%',
  // Journeys take seconds. The limits are long so that only a hanging test fails, not one on a slow machine.
  timeout: 180_000,
  expect: { timeout: 60_000 },
  reporter: process.env.CI ? 'line' : 'list',
  globalSetup: './journeys/prepare.ts',
  use: {
    viewport: { width: 390, height: 780 },
    hasTouch: true,
    // The local platform signs its certificate itself.
    ignoreHTTPSErrors: true,
    // Playwright can't reliably press what is sliding in, so turn animations off.
    contextOptions: { reducedMotion: 'reduce' },
    actionTimeout: 60_000,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser() },
  },
});
