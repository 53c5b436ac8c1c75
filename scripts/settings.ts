/** The environment variables for the build of a deployment. The README explains them. */
export const settings = [
  'EXPO_PUBLIC_API_URL',
  'EXPO_PUBLIC_CAREVIA_API_URL',
  'EXPO_PUBLIC_CDN_URL',
  'EXPO_PUBLIC_GEO_URL',
  'EXPO_PUBLIC_MAPS_URL',
  'EXPO_PUBLIC_GOOGLE_MAPS_API_KEY',
  'EXPO_PUBLIC_PUSHER_ID',
  'EXPO_PUBLIC_ONE_SIGNAL_ID',
  'EXPO_PUBLIC_APP_STORE_ID',
  'EXPO_PUBLIC_BUGSNAG_ID',
  'EXPO_PUBLIC_TERMS_CONDITIONS',
  'EXPO_PUBLIC_PRIVACY_POLICY',
] as const;

/** Refuses a production build with missing settings: it would start, but fail at its first request. */
export function checkSettings(environment: Record<string, string | undefined>): void {
  const isProduction = environment.NODE_ENV === 'production' && environment.EXPO_PUBLIC_PLATFORM !== 'local';
  if (!isProduction) return;
  const missing = settings.filter(name => !environment[name]);
  if (missing.length) throw new Error(`A production build needs these settings: ${missing.join(', ')}`);
}
