import { defineConfig } from '@playwright/test';
import journeys from '../playwright.config';

/** Tries every fault in every scene (`every.scene.ts`), or with SEED a random user (`random.user.ts`). */
export default defineConfig(journeys, {
  testDir: '.',
  testMatch: process.env.SEED ? 'random.user.ts' : 'every.scene.ts',
  outputDir: '../build/faults',
  globalSetup: '../journeys/prepare.ts',
  retries: 0,
  // Each failed case takes its own screenshot.
  use: { screenshot: 'off' },
  timeout: 30 * 60_000,
});
