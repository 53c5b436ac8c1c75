import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

export interface RemoteImageProps {
  uri: string;
  fit: 'cover' | 'contain';
  /** What the picture shows; empty for a decoration. */
  label: string;
  onLoad: () => void;
  onError: () => void;
}

/** A picture from the network, as large as its parent. */
export function RemoteImage({ uri, fit, label, onLoad, onError }: RemoteImageProps) {
  return (
    <Image
      source={{ uri }}
      contentFit={fit}
      accessibilityLabel={label}
      transition={120}
      onLoad={onLoad}
      onError={onError}
      style={StyleSheet.absoluteFill}
    />
  );
}
