import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  define: { __DEV__: true },
  resolve: {
    alias: { '#': fileURLToPath(new URL('./src', import.meta.url)), 'react-native': 'react-native-web' },
    extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    include: ['{src,local-platform,scripts}/**/*.test.{ts,tsx}'],
    environment: 'node',
    // No test takes long by itself, only on a busy machine or with many random histories.
    testTimeout: process.env.HISTORIES ? 3_600_000 : 60_000,
    hookTimeout: 60_000,
    // These packages are written for bundlers, and Node alone doesn't find their files.
    server: { deps: { inline: [/@react-navigation/] } },
  },
});
