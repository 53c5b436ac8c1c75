// Lets this file import the project's own TypeScript.
require('tsx/cjs');
const { getDefaultConfig } = require('expo/metro-config');
const { version } = require('./package.json');
const { checkSettings } = require('./scripts/settings');

checkSettings(process.env);
process.env.EXPO_PUBLIC_APP_VERSION = version;

const config = getDefaultConfig(__dirname);

// The bundler writes the settings into the modules and keeps those: with other settings it must make them anew.
config.cacheVersion = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort()
  .join();

// The fonts of browsers.
config.resolver.assetExts.push('woff2');

const browserSvg = require.resolve('./src/components/media/svg.web.ts');
config.resolver.resolveRequest = (context, name, platform) => {
  const isBrowser = platform === 'web';
  // Nothing draws it, but what animates comes with all that can be animated.
  if (isBrowser && name.endsWith('/SectionList')) return { type: 'empty' };
  const isSvg = isBrowser && name === 'react-native-svg';
  return context.resolveRequest(context, isSvg ? browserSvg : name, platform);
};

module.exports = config;
