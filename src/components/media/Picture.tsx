import { type ReactNode, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { app } from '#/core/app';
import { pictureUrl, type Transformation, type Version } from '#/core/cdnUrl';
import { BlankPicture, type Subject } from '../artwork/BlankPicture';
import { Colors } from '../theme';
import { RemoteImage } from './RemoteImage';

interface Props {
  /** The name under which the delivery network keeps the picture, or a full address: of a file just picked, too. */
  source?: string | null;
  transformation?: Transformation;
  /** With its dot; business and voucher pictures need ".png". */
  extension?: string;
  version?: Version;
  fit?: 'cover' | 'contain';
  /** What the picture shows; empty for a decoration. */
  label?: string;
  /** Drawn without a source and when the picture can't be had. */
  subject?: Subject;
  /** In place of the drawn subject. */
  fallback?: ReactNode;
  /** The diameter of a round picture. */
  round?: number;
  /** Gives the size of any other: nothing moves when the picture arrives. */
  style?: StyleProp<ViewStyle>;
}

/** In milliseconds, and twice as long each time. */
const AGAIN_AFTER = 5000;
const MOST = 4;

const isConnected = () => app.get().isConnected;

/** Every picture that isn't drawn here. One that can't be had is asked for a few times more, and anew with each connection. */
export function Picture({
  source,
  transformation,
  extension,
  version,
  fit = 'cover',
  label = '',
  subject,
  fallback,
  round,
  style,
}: Props) {
  const [seen, setSeen] = useState({ uri: '', isLoaded: false });
  const uri = pictureUrl(source, { transformation, extension, version });
  const isLoaded = seen.uri === uri && seen.isLoaded;
  const hasFailed = seen.uri === uri && !seen.isLoaded;
  const isOnline = useSyncExternalStore(app.subscribe, isConnected, isConnected);
  const tries = useRef(0);
  useEffect(() => {
    if (!isOnline) tries.current = 0;
    if (!uri || !isOnline || !hasFailed || tries.current === MOST) return;
    const askAgain = () => {
      tries.current += 1;
      setSeen({ uri: '', isLoaded: false });
    };
    const timer = setTimeout(askAgain, AGAIN_AFTER * 2 ** tries.current);
    return () => clearTimeout(timer);
  }, [uri, isOnline, hasFailed]);
  const circle = round !== undefined && { width: round, height: round, borderRadius: round / 2 };
  return (
    <View style={[styles.frame, !isLoaded && styles.waiting, circle, style]}>
      {uri && !hasFailed ? (
        <RemoteImage
          source={uri}
          fit={fit}
          label={label}
          onLoad={() => setSeen({ uri, isLoaded: true })}
          onError={() => setSeen({ uri, isLoaded: false })}
        />
      ) : (
        (fallback ?? (subject && <BlankPicture subject={subject} />))
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  waiting: { backgroundColor: Colors.GREY_1 },
});
