/**
 * The address of the local platform in a development build, else empty. A browser that got the
 * application from the local platform itself finds it at the page's own address.
 */
export function localPlatform(): string {
  const isLocal = process.env.EXPO_PUBLIC_PLATFORM === 'local' || process.env.NODE_ENV !== 'production';
  if (!isLocal) return '';
  return (
    process.env.EXPO_PUBLIC_PLATFORM_URL || globalThis.document?.location.origin || 'http://127.0.0.1:4100'
  );
}
