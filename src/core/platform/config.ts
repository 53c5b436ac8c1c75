import { localPlatform } from './localPlatform';

/**
 * Settings that a deployment fills in at build time. Each name is written out, because the bundler
 * replaces the whole expression. `scripts/settings.ts` lists those that a production build must have.
 */
const setting = {
  API_URL: process.env.EXPO_PUBLIC_API_URL,
  API_URL_1: process.env.EXPO_PUBLIC_API_URL_1,
  CAREVIA_API_URL: process.env.EXPO_PUBLIC_CAREVIA_API_URL,
  CDN_URL: process.env.EXPO_PUBLIC_CDN_URL,
  GEO_URL: process.env.EXPO_PUBLIC_GEO_URL,
  MAPS_URL: process.env.EXPO_PUBLIC_MAPS_URL,
  TILES_URL: process.env.EXPO_PUBLIC_TILES_URL,
  BUGSNAG_ID: process.env.EXPO_PUBLIC_BUGSNAG_ID,
  GOOGLE_MAPS_API_KEY: process.env.EXPO_PUBLIC_GOOGLE_MAPS_API_KEY,
  MAPBOX_URL: process.env.EXPO_PUBLIC_MAPBOX_URL,
  MAPBOX_TOKEN: process.env.EXPO_PUBLIC_MAPBOX_TOKEN,
  PUSHER_ID: process.env.EXPO_PUBLIC_PUSHER_ID,
  ONE_SIGNAL_ID: process.env.EXPO_PUBLIC_ONE_SIGNAL_ID,
  APP_STORE_ID: process.env.EXPO_PUBLIC_APP_STORE_ID,
  TERMS_CONDITIONS: process.env.EXPO_PUBLIC_TERMS_CONDITIONS,
  PRIVACY_POLICY: process.env.EXPO_PUBLIC_PRIVACY_POLICY,
  VOUCHER_ISSUER: process.env.EXPO_PUBLIC_VOUCHER_ISSUER,
  SITE_URL: process.env.EXPO_PUBLIC_SITE_URL,
  /** The version in `package.json`, set by `metro.config.js`. */
  APP_VERSION: process.env.EXPO_PUBLIC_APP_VERSION,
};

const local = localPlatform();
const deployed = (name: keyof typeof setting, fallback: string) => setting[name] || (local ? fallback : '');

const API_URL = deployed('API_URL', local);

export const AppConfig = {
  API_URL,
  /** A second services host. Nothing uses it yet, nor the two settings for Mapbox. */
  API_URL_1: deployed('API_URL_1', `${local}/v1`),
  CAREVIA_API_URL: deployed('CAREVIA_API_URL', `${local}/carevia/api`),
  BUGSNAG_ID: deployed('BUGSNAG_ID', ''),
  BUSINESS_ID: 1716,
  GOOGLE_MAPS_API_KEY: deployed('GOOGLE_MAPS_API_KEY', 'local'),
  MAPBOX_URL: deployed('MAPBOX_URL', ''),
  MAPBOX_TOKEN: deployed('MAPBOX_TOKEN', ''),
  PUSHER_ID: deployed('PUSHER_ID', 'local'),
  ONE_SIGNAL_ID: deployed('ONE_SIGNAL_ID', ''),
  APP_STORE_ID: deployed('APP_STORE_ID', ''),
  APP_VERSION: setting.APP_VERSION ?? '',
  /** The time zone of the platform's times. */
  TIMEZONE: 'Africa/Windhoek',
  APP_NAME: 'orvan',
  APP_ID: 1716,
  CAREVIA_APP_ID: 5,
  TERMS_CONDITIONS: deployed('TERMS_CONDITIONS', `${local}/services/terms-conditions`),
  PRIVACY_POLICY: deployed('PRIVACY_POLICY', `${local}/services/privacy-notice`),
  MAU_TERMS_CONDITIONS: `${API_URL}/page/5971`,
  MAU_PRIVACY_POLICY: `${API_URL}/page/5972`,
  MAU: 'Mauritius',
  NA: 'Namibia',
  SITE_URL: setting.SITE_URL || API_URL,
  /** The company that issues the vouchers, by its short name. */
  VOUCHER_ISSUER: setting.VOUCHER_ISSUER || 'orvan',
  /** Where pictures, videos and files are delivered from. */
  CDN_URL: deployed('CDN_URL', `${local}/cdn`),
  /** A service that finds the caller's country by the IP address, at "/json". */
  GEO_URL: deployed('GEO_URL', `${local}/geo`),
  /** Geocoding, place search and directions. */
  MAPS_URL: deployed('MAPS_URL', local),
  /** The map tiles for browsers: an address with {z}, {x} and {y}. Phones have their own maps. */
  TILES_URL: deployed('TILES_URL', `${local}/tiles/{z}/{x}/{y}`),
  /** Where the realtime service listens; empty for the service's own cluster. */
  REALTIME_URL: setting.PUSHER_ID ? '' : local,
  /** Where two browsers connect for a video call in development; empty if the real video service is used. */
  CALLS_URL: setting.CAREVIA_API_URL ? '' : local,
} as const;
