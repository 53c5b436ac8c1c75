import type { ExpoConfig } from 'expo/config';
import { type ConfigPlugin, withAndroidManifest, withAppBuildGradle } from 'expo/config-plugins';

const isLocal = process.env.EXPO_PUBLIC_PLATFORM === 'local';
const mark = 'src/assets/images/mark.png';
const blue = '#11448d';

const heebo = 'node_modules/@expo-google-fonts/heebo';
const roboto = 'node_modules/@expo-google-fonts/roboto';

/** On Android each weight is a font family of its own. iOS reads the name of the family from the file. */
export const fonts: Record<string, string> = {
  'Heebo-Light': `${heebo}/300Light/Heebo_300Light.ttf`,
  'Heebo-Regular': `${heebo}/400Regular/Heebo_400Regular.ttf`,
  // "Medium" has the weight 600, as in `theme.ts`.
  'Heebo-Medium': `${heebo}/600SemiBold/Heebo_600SemiBold.ttf`,
  'Heebo-Bold': `${heebo}/700Bold/Heebo_700Bold.ttf`,
  'Dimbo Regular': 'src/assets/fonts/Dimbo-Regular.ttf',
  'Roboto-Thin': `${roboto}/100Thin/Roboto_100Thin.ttf`,
  'Roboto-Light': `${roboto}/300Light/Roboto_300Light.ttf`,
  'Roboto-Medium': `${roboto}/500Medium/Roboto_500Medium.ttf`,
  'Roboto-Bold': `${roboto}/700Bold/Roboto_700Bold.ttf`,
};

/** The texts that iOS shows when it asks for a permission. */
const cameraPermission =
  'To scan QR codes, to take photos that you send, and for video calls with your doctor.';
const microphonePermission = 'To record voice notes that you send, and for video calls with your doctor.';
const photosPermission = 'To choose photos and videos that you send.';
const contactsPermission = 'To choose who gets a voucher from you.';
const locationWhenInUsePermission = 'To show you what is near, and to bring help to where you are.';

/** Code updates must be signed and come over https. Without a URL they are turned off. */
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

/** Expo's template gives each release the version code 1 and a public debug key: this replaces both. */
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
 * Google Play hides the application from phones that lack a required feature. The library for video calls and
 * the camera permission both require autofocus, which the cheapest cameras don't have.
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
  // The version comes from `package.json`. Code updates only reach installations with the same version.
  runtimeVersion: { policy: 'appVersion' },
  updates: updates(),
  scheme: 'quenzo',
  orientation: 'portrait',
  platforms: ['android', 'ios', 'web'],
  icon: 'src/assets/images/icon.png',
  android: {
    package: 'com.quenzo.app',
    adaptiveIcon: { foregroundImage: mark, backgroundColor: blue },
    // A backup would copy the user's data to other devices.
    allowBackup: false,
    // Only the development build draws over other applications, and adds this permission itself. Contacts are
    // only read.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW', 'android.permission.WRITE_CONTACTS'],
  },
  // Without this entry `canOpenURL` is false on iPhones even for the application's own links.
  ios: { bundleIdentifier: 'com.quenzo.app', infoPlist: { LSApplicationQueriesSchemes: ['quenzo'] } },
  web: { output: 'single', bundler: 'metro', favicon: 'src/assets/images/icon.png' },
  // The React Compiler skips needless renders, so nobody has to write `memo` or `useCallback` for speed.
  experiments: { reactCompiler: true },
  plugins: [
    // The local platform uses plain HTTP, a deployment never does.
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
    // Without a key phones show an empty map. "none" prevents a crash on Android, which needs some key.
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
