require('tsx/cjs');

module.exports = async () => {
  const { startPlatform } = require('../local-platform');
  const served = await startPlatform();
  process.env.EXPO_PUBLIC_PLATFORM = 'local';
  process.env.EXPO_PUBLIC_APP_VERSION = require('../package.json').version;
  process.env.EXPO_PUBLIC_ONE_SIGNAL_ID = 'push-application';
  process.env.EXPO_PUBLIC_PLATFORM_URL = served.url;
  globalThis.closePlatform = served.close;
};
