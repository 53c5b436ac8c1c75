import type { ExpoConfig } from 'expo/config';

const heebo = 'node_modules/@expo-google-fonts/heebo';
const roboto = 'node_modules/@expo-google-fonts/roboto';

/** On Android each weight is a family of its own; iOS takes the family's name from the file. */
const fonts: Record<string, string> = {
  'Heebo-Light': `${heebo}/300Light/Heebo_300Light.ttf`,
  'Heebo-Regular': `${heebo}/400Regular/Heebo_400Regular.ttf`,
  'Heebo-Medium': `${heebo}/600SemiBold/Heebo_600SemiBold.ttf`,
  'Heebo-Bold': `${heebo}/700Bold/Heebo_700Bold.ttf`,
  'Dimbo Regular': 'src/assets/fonts/Dimbo-Regular.ttf',
  'Roboto-Thin': `${roboto}/100Thin/Roboto_100Thin.ttf`,
  'Roboto-Light': `${roboto}/300Light/Roboto_300Light.ttf`,
  'Roboto-Medium': `${roboto}/500Medium/Roboto_500Medium.ttf`,
  'Roboto-Bold': `${roboto}/700Bold/Roboto_700Bold.ttf`,
};

/** What iOS tells the user when it asks. */
const cameraPermission = 'To scan QR codes and to take photos that you send.';
const microphonePermission = 'To record voice notes that you send.';
const photosPermission = 'To choose photos and videos that you send.';
const locationWhenInUsePermission = 'To show you what is near, and to bring help to where you are.';

/** New code comes over https and signed, or not at all. */
function updates(): ExpoConfig['updates'] {
  const { UPDATES_URL: url, UPDATES_CERTIFICATE: codeSigningCertificate } = process.env;
  if (!url) return { enabled: false };
  if (!url.startsWith('https://') || !codeSigningCertificate)
    throw new Error(
      'UPDATES_URL must begin with https:// and needs the UPDATES_CERTIFICATE of its releases.',
    );
  return {
    url,
    codeSigningCertificate,
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
    checkAutomatically: 'NEVER',
  };
}

const config: ExpoConfig = {
  name: 'quenzo',
  slug: 'quenzo',
  version: '1.0.0',
  runtimeVersion: { policy: 'appVersion' },
  updates: updates(),
  scheme: 'quenzo',
  orientation: 'portrait',
  platforms: ['android', 'ios', 'web'],
  android: { package: 'com.quenzo.app' },
  ios: { bundleIdentifier: 'com.quenzo.app' },
  web: { output: 'single', bundler: 'metro' },
  plugins: [
    [
      'onesignal-expo-plugin',
      { mode: process.env.NODE_ENV === 'production' ? 'production' : 'development', disableLocation: true },
    ],
    [
      'expo-font',
      {
        android: {
          fonts: Object.entries(fonts).map(([fontFamily, path]) => ({
            fontFamily,
            fontDefinitions: [{ path, weight: 400 }],
          })),
        },
        ios: { fonts: Object.values(fonts) },
      },
    ],
    ['expo-splash-screen', { backgroundColor: '#11448d' }],
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-camera', { cameraPermission, microphonePermission }],
    ['expo-image-picker', { photosPermission, cameraPermission, microphonePermission }],
    [
      'expo-location',
      {
        locationWhenInUsePermission,
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        motionUsagePermission: false,
      },
    ],
    ['expo-audio', { microphonePermission, enableBackgroundPlayback: false }],
  ],
  extra: { bugsnag: { apiKey: process.env.EXPO_PUBLIC_BUGSNAG_ID } },
};

export default config;
