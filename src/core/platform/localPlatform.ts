/**
 * The address of the local platform in a build for development or tests, else empty. In browsers it is by
 * default the page's own address, because the local platform also serves the page.
 */
export function localPlatform(): string {
  const isLocal = process.env.EXPO_PUBLIC_PLATFORM === 'local' || process.env.NODE_ENV !== 'production';
  if (!isLocal) return '';
  return (
    process.env.EXPO_PUBLIC_PLATFORM_URL || globalThis.document?.location.origin || 'http://127.0.0.1:4100'
  );
}
