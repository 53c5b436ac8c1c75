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

/** The phone's own files and React Native itself, compiled as for an Android release. */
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
  // All sign in as the same user at once: more of them would look like guesses to the platform.
  maxWorkers: 4,
  // Its connection to the realtime service outlives the application for a moment.
  forceExit: true,
  setupFiles: [...preset.setupFiles, './phone/device.ts'],
};
