/** The settings of a deployment, read from the environment when the application is built. */
export const settings = {
  EXPO_PUBLIC_API_URL: 'main host of the platform, without a path',
  EXPO_PUBLIC_API_URL_1: 'second services host, ending in /v1',
  EXPO_PUBLIC_CAREVIA_API_URL: 'telehealth service, ending in /api',
  EXPO_PUBLIC_CDN_URL: 'delivery of pictures, videos and files',
  EXPO_PUBLIC_GEO_URL: "service that answers with the caller's country at /json",
  EXPO_PUBLIC_MAPS_URL: 'host of the maps web services',
  EXPO_PUBLIC_GOOGLE_MAPS_API_KEY: 'key of the maps web services',
  EXPO_PUBLIC_PUSHER_ID: 'key of the realtime service',
  EXPO_PUBLIC_ONE_SIGNAL_ID: 'application id of the push service',
  EXPO_PUBLIC_APP_STORE_ID: "number of the application's page in the App Store",
  EXPO_PUBLIC_BUGSNAG_ID: 'key of the crash reporter',
  EXPO_PUBLIC_TERMS_CONDITIONS: "page with the retailer's terms",
  EXPO_PUBLIC_PRIVACY_POLICY: "page with the retailer's privacy notice",
};

/** A production build without all settings would start and fail at its first request: it is refused here. */
export function checkSettings(environment: Record<string, string | undefined>): void {
  const isProduction = environment.NODE_ENV === 'production' && environment.EXPO_PUBLIC_PLATFORM !== 'local';
  if (!isProduction) return;
  const missing = Object.keys(settings).filter(name => !environment[name]);
  if (missing.length) throw new Error(`A production build needs these settings: ${missing.join(', ')}`);
}
