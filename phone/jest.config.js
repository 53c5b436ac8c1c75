const preset = require('jest-expo/android/jest-preset');

const {
  '\\.[jt]sx?$': [transformer, options],
  ...assets
} = preset.transform;

const compiled = caller => [
  transformer,
  {
    caller: { ...options.caller, engine: 'hermes', ...caller },
    presets: ['babel-preset-expo'],
    plugins: ['@babel/plugin-transform-dynamic-import'],
  },
];

/** The tests run the phone's own files and React Native itself, compiled as for an Android release. */
module.exports = {
  ...preset,
  rootDir: '..',
  roots: ['<rootDir>/phone'],
  testMatch: ['**/*.test.ts?(x)'],
  moduleFileExtensions: [...preset.moduleFileExtensions, 'mjs'],
  transform: {
    ...assets,
    '/node_modules/.+\\.m?[jt]sx?$': compiled({ isNodeModule: true }),
    '\\.m?[jt]sx?$': compiled({ supportsReactCompiler: true }),
  },
  transformIgnorePatterns: [],
  globalSetup: './phone/startPlatform.js',
  globalTeardown: './phone/stopPlatform.js',
  testTimeout: 120_000,
  // All tests sign in as the same user at once, and the platform limits the tries.
  maxWorkers: 4,
  // The connection to the realtime service stays open for a moment after the tests.
  forceExit: true,
  setupFiles: [...preset.setupFiles, './phone/device.ts'],
};
