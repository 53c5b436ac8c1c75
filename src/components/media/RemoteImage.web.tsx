import type { RemoteImageProps } from './RemoteImage';

/** Browsers cache, decode and lazy-load pictures by themselves, so a plain `<img>` is enough. */
export function RemoteImage({ source, fit = 'cover', label = '', onLoad, onError }: RemoteImageProps) {
  return (
    <img
      src={String(source)}
      alt={label}
      loading="lazy"
      decoding="async"
      draggable={false}
      onLoad={({ currentTarget: image }) => onLoad?.(image.naturalWidth / image.naturalHeight)}
      onError={onError}
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: fit }}
    />
  );
}
