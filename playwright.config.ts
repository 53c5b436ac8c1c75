import { defineConfig } from '@playwright/test';
import { findBrowser } from './scripts/browser';

/** What a user does, in a real browser of a phone's size, against a local platform of its own. */
export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.journey.ts',
  outputDir: 'build/journeys',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // A second try tells a busy machine from a fault; what needed it is listed as flaky.
  retries: 1,
  workers: '75%',
  // Journeys take seconds: these limits tell a hang from a slow machine.
  timeout: 180_000,
  expect: { timeout: 60_000 },
  reporter: process.env.CI ? 'line' : 'list',
  globalSetup: './journeys/prepare.ts',
  use: {
    viewport: { width: 390, height: 780 },
    hasTouch: true,
    // The platform makes its certificate itself.
    ignoreHTTPSErrors: true,
    // What slides in can't be pressed reliably.
    contextOptions: { reducedMotion: 'reduce' },
    actionTimeout: 60_000,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findBrowser() },
  },
});
