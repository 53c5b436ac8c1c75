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
    // No test waits: one that takes long runs on a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // Written for a bundler: it finds their files, which Node alone doesn't.
    server: { deps: { inline: [/@react-navigation/] } },
  },
});
