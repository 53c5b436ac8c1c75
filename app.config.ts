import type { ExpoConfig } from 'expo/config';
import { type ConfigPlugin, withAndroidManifest, withAppBuildGradle } from 'expo/config-plugins';

const isLocal = process.env.EXPO_PUBLIC_PLATFORM === 'local';
const mark = 'src/assets/images/mark.png';
const blue = '#11448d';

const heebo = 'node_modules/@expo-google-fonts/heebo';
const roboto = 'node_modules/@expo-google-fonts/roboto';

/** On Android each weight is a family of its own; iOS takes the family's name from the file. */
export const fonts: Record<string, string> = {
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
const cameraPermission =
  'To scan QR codes, to take photos that you send, and for video calls with your doctor.';
const microphonePermission = 'To record voice notes that you send, and for video calls with your doctor.';
const photosPermission = 'To choose photos and videos that you send.';
const contactsPermission = 'To choose who gets a voucher from you.';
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

/** The template numbers every release 1 and signs it with a key that is public. */
const releaseOfDeployment = `
def fromDeployment = { name ->
    def value = System.getenv(name)
    def isRelease = gradle.startParameter.taskNames.any { it.toLowerCase().contains('release') }
    if (isRelease && !value) throw new GradleException("A release needs the setting \${name}.")
    return value
}

android {
    defaultConfig {
        versionCode((fromDeployment('ANDROID_VERSION_CODE') ?: '1').toInteger())
    }
    signingConfigs {
        release {
            storeFile file(fromDeployment('ANDROID_KEYSTORE') ?: 'debug.keystore')
            storePassword fromDeployment('ANDROID_KEYSTORE_PASSWORD')
            keyAlias fromDeployment('ANDROID_KEY_ALIAS')
            keyPassword fromDeployment('ANDROID_KEY_PASSWORD')
        }
    }
    buildTypes {
        release {
            signingConfig signingConfigs.release
        }
    }
}
`;

const withRelease: ConfigPlugin = app =>
  withAppBuildGradle(app, project => {
    project.modResults.contents += releaseOfDeployment;
    return project;
  });

/**
 * The store hides the application from phones that lack what it asks for. The library for video calls asks for
 * autofocus, which the cheapest cameras don't have, and so does the mere permission to use the camera.
 */
const withoutAutofocus: ConfigPlugin = app =>
  withAndroidManifest(app, project => {
    const $ = {
      'android:name': 'android.hardware.camera.autofocus',
      'android:required': 'false' as const,
      'tools:replace': 'android:required',
    };
    const { manifest } = project.modResults;
    manifest['uses-feature'] = [...(manifest['uses-feature'] ?? []), { $ }];
    return project;
  });

const config: ExpoConfig = {
  name: 'quenzo',
  slug: 'quenzo',
  // The version is that of `package.json`. Newer code comes only to installations of the same one.
  runtimeVersion: { policy: 'appVersion' },
  updates: updates(),
  scheme: 'quenzo',
  orientation: 'portrait',
  platforms: ['android', 'ios', 'web'],
  icon: 'src/assets/images/icon.png',
  android: {
    package: 'com.quenzo.app',
    adaptiveIcon: { foregroundImage: mark, backgroundColor: blue },
    // What the device remembers of a user belongs on no other one.
    allowBackup: false,
    // Only the development tools draw over other applications, and their build asks for it itself.
    // Contacts are read, never written.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW', 'android.permission.WRITE_CONTACTS'],
  },
  // An iPhone takes our own links for ones that nobody can open, unless their scheme is named here as well.
  ios: { bundleIdentifier: 'com.quenzo.app', infoPlist: { LSApplicationQueriesSchemes: ['quenzo'] } },
  web: { output: 'single', bundler: 'metro', favicon: 'src/assets/images/icon.png' },
  // Draws again only what changed: nobody writes `memo` or `useCallback` for speed.
  experiments: { reactCompiler: true },
  plugins: [
    // The local platform speaks plain HTTP, a deployment never does.
    ['expo-build-properties', { android: { usesCleartextTraffic: isLocal } }],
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
    ['expo-splash-screen', { image: mark, imageWidth: 288, backgroundColor: blue }],
    ['expo-secure-store', { faceIDPermission: false }],
    ['expo-camera', { cameraPermission, microphonePermission }],
    ['expo-image-picker', { photosPermission, cameraPermission, microphonePermission }],
    'react-native-compressor',
    ['expo-contacts', { contactsPermission }],
    [
      'expo-location',
      {
        locationWhenInUsePermission,
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        motionUsagePermission: false,
      },
    ],
    // Without a key the map on a phone stays empty. Android ends the application at the first one if none is named.
    [
      'react-native-maps',
      {
        androidGoogleMapsApiKey: process.env.EXPO_PUBLIC_GOOGLE_MAPS_API_KEY || 'none',
        iosGoogleMapsApiKey: process.env.EXPO_PUBLIC_GOOGLE_MAPS_API_KEY,
      },
    ],
    ['expo-audio', { microphonePermission, enableBackgroundPlayback: false }],
    ['react-native-twilio-video-webrtc', { cameraPermission, microphonePermission }],
  ],
};

export default withoutAutofocus(withRelease(config));
