import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

export interface RemoteImageProps {
  /** An address, or a bundled picture from `require()`. */
  source: string | number;
  fit?: 'cover' | 'contain';
  /** What the picture shows; by default it is a decoration. */
  label?: string;
  /** Gets the picture's width divided by its height. */
  onLoad?: (shape: number) => void;
  onError?: () => void;
}

/** A picture as large as its parent. */
export function RemoteImage({ source, fit = 'cover', label = '', onLoad, onError }: RemoteImageProps) {
  return (
    <Image
      source={source}
      contentFit={fit}
      accessibilityLabel={label}
      transition={120}
      onLoad={({ source }) => onLoad?.(source.width / source.height)}
      onError={onError}
      style={StyleSheet.absoluteFill}
    />
  );
}
