import { defineConfig } from '@playwright/test';
import journeys from '../playwright.config';

/** Every scene, every fault: see `suffer.ts`. With SEED, a user who presses anything: see `random.user.ts`. */
export default defineConfig(journeys, {
  testDir: '.',
  testMatch: process.env.SEED ? 'random.user.ts' : 'every.scene.ts',
  outputDir: '../build/faults',
  globalSetup: '../journeys/prepare.ts',
  retries: 0,
  // Each case that falls short has its own.
  use: { screenshot: 'off' },
  timeout: 30 * 60_000,
});
