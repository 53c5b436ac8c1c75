// Lets this file import the project's own TypeScript.
require('tsx/cjs');
const { getDefaultConfig } = require('expo/metro-config');
const { version } = require('./package.json');
const { checkSettings } = require('./scripts/settings');

checkSettings(process.env);
process.env.EXPO_PUBLIC_APP_VERSION = version;

const config = getDefaultConfig(__dirname);

// Metro writes the settings into the cached modules, so the cache is only valid for the same settings.
config.cacheVersion = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort()
  .join();

// The format of the fonts for browsers.
config.resolver.assetExts.push('woff2');

const browserSvg = require.resolve('./src/components/media/svg.web.ts');
config.resolver.resolveRequest = (context, name, platform) => {
  const isBrowser = platform === 'web';
  // `Animated` imports `SectionList`, which nothing uses: keep it out of the bundle for browsers.
  if (isBrowser && name.endsWith('/SectionList')) return { type: 'empty' };
  const isSvg = isBrowser && name === 'react-native-svg';
  return context.resolveRequest(context, isSvg ? browserSvg : name, platform);
};

module.exports = config;
