import type { settings } from './settings';

/** Settings of a deployment that has all its services on one host, as the local platform does. */
export const deploymentOn = (host: string): Record<(typeof settings)[number], string> => ({
  EXPO_PUBLIC_API_URL: host,
  EXPO_PUBLIC_CAREVIA_API_URL: `${host}/carevia/api`,
  EXPO_PUBLIC_CDN_URL: `${host}/cdn`,
  EXPO_PUBLIC_GEO_URL: `${host}/geo`,
  EXPO_PUBLIC_MAPS_URL: host,
  EXPO_PUBLIC_GOOGLE_MAPS_API_KEY: 'example',
  EXPO_PUBLIC_PUSHER_ID: 'example',
  EXPO_PUBLIC_ONE_SIGNAL_ID: 'example',
  EXPO_PUBLIC_APP_STORE_ID: '0',
  EXPO_PUBLIC_BUGSNAG_ID: '0'.repeat(32),
  EXPO_PUBLIC_TERMS_CONDITIONS: `${host}/services/terms-conditions`,
  EXPO_PUBLIC_PRIVACY_POLICY: `${host}/services/privacy-notice`,
});
