import type { RemoteImageProps } from './RemoteImage';

/** Browsers cache, decode and wait for the scroll by themselves. */
export function RemoteImage({ source, fit = 'cover', label = '', onLoad, onError }: RemoteImageProps) {
  return (
    <img
      src={String(source)}
      alt={label}
      loading="lazy"
      decoding="async"
      draggable={false}
      onLoad={onLoad}
      onError={onError}
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: fit }}
    />
  );
}
