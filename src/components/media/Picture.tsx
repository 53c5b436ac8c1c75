import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { pictureUrl, type Transformation, type Version } from '#/core/platform/cdnUrl';
import { app } from '#/core/user/app';
import { BlankPicture, type Subject } from '../artwork/BlankPicture';
import { Colors } from '../theme';
import { listenForRetries } from './pictureRetries';
import { RemoteImage } from './RemoteImage';

interface Props {
  /** The picture's name on the delivery network, or a full address (also of a file that was just picked). */
  source?: string | null;
  transformation?: Transformation;
  /** Added to the name, with the dot: ".png". */
  extension?: string;
  version?: Version;
  fit?: 'cover' | 'contain';
  /** What the picture shows; empty for a decoration. */
  label?: string;
  /** The placeholder to draw when there is no source, or the picture can't be loaded. */
  subject?: Subject;
  /** Replaces the placeholder of `subject`. */
  fallback?: ReactNode;
  /** The diameter of a round picture. */
  round?: number;
  /** Gets the picture's width divided by its height. */
  onLoad?: (shape: number) => void;
  /** Has to set the size of a picture that isn't `round`, so that nothing moves when it has loaded. */
  style?: StyleProp<ViewStyle>;
}

interface Seen {
  uri: string;
  state: 'loaded' | 'failed' | 'asked again';
  /** The number of timed retries. Starts at 0 again after a reconnect or a refresh by the user. */
  tries: number;
}

const nothing: Partial<Seen> = {};

/** Every picture that comes from the platform or the device. */
export function Picture({
  source,
  transformation,
  extension,
  version,
  fit,
  label,
  subject,
  fallback,
  round,
  onLoad,
  style,
}: Props) {
  const [seen, setSeen] = useState<Seen>();
  const uri = pictureUrl(source, { transformation, extension, version }) || null;
  const { state, tries = 0 } = seen?.uri === uri ? seen : nothing;
  const isLoaded = state === 'loaded';
  const circle = round !== undefined && { width: round, height: round, borderRadius: round / 2 };
  return (
    <View style={[styles.frame, !isLoaded && styles.waiting, circle, style]}>
      {(!uri || (state && !isLoaded)) && (fallback ?? (subject && <BlankPicture subject={subject} />))}
      {uri && state !== 'failed' && (
        <RemoteImage
          source={uri}
          fit={fit}
          label={label}
          onLoad={shape => {
            setSeen({ uri, state: 'loaded', tries: 0 });
            onLoad?.(shape);
          }}
          onError={() => setSeen({ uri, state: 'failed', tries })}
        />
      )}
      {uri && state === 'failed' && (
        <Retry tries={tries} onRetry={tries => setSeen({ uri, state: 'asked again', tries })} />
      )}
    </View>
  );
}

/** In milliseconds: the delay of the first retry. It doubles each time. */
const RETRY_DELAY = 5000;
const MAX_RETRIES = 4;

/** Retries a failed picture. A component of its own, so that loaded pictures need no timers and listeners. */
function Retry({ tries, onRetry }: { tries: number; onRetry: (tries: number) => void }) {
  const ask = useEffectEvent(onRetry);
  useEffect(() => {
    const stop = listenForRetries(() => ask(0));
    if (tries === MAX_RETRIES) return stop;
    const timer = setTimeout(() => app.get().isConnected && ask(tries + 1), RETRY_DELAY * 2 ** tries);
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [tries]);
  return null;
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  waiting: { backgroundColor: Colors.GREY_1 },
});
