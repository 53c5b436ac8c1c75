import { Image, type ImageContentFit } from 'expo-image';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { cdnUrl, type Transformation } from '#/core/cdnUrl';
import { Colors } from './theme';

interface Props {
  /** The name under which the delivery network keeps the picture, or a full address. */
  source?: string | null;
  transformation?: Transformation;
  /** With its dot; business and voucher pictures need ".png". */
  extension?: string;
  version?: 'v1' | '';
  fit?: ImageContentFit;
  /** What the picture shows; empty for a decoration. */
  label?: string;
  /** Shown without a source and when the picture can't be had. */
  fallback?: ReactNode;
  /** Gives the size: nothing moves when the picture arrives. */
  style: StyleProp<ViewStyle>;
}

/** Every picture that comes from the network. */
export function Picture({
  source,
  transformation,
  extension,
  version,
  fit = 'cover',
  label = '',
  fallback,
  style,
}: Props) {
  const [failed, setFailed] = useState<string | null>(null);
  const uri =
    source && (/^https?:/.test(source) ? source : cdnUrl(source, { transformation, extension, version }));
  return (
    <View style={[styles.frame, style]}>
      {uri && failed !== uri ? (
        <Image
          source={{ uri }}
          contentFit={fit}
          alt={label}
          accessibilityLabel={label}
          transition={120}
          onError={() => setFailed(uri)}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        fallback
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
});
