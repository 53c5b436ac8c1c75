import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { app } from '#/core/app';
import { pictureUrl, type Transformation, type Version } from '#/core/cdnUrl';
import { BlankPicture, type Subject } from '../artwork/BlankPicture';
import { Colors } from '../theme';
import { whenWorthAsking } from './pictureRetries';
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

interface Seen {
  uri: string;
  state: 'loaded' | 'failed' | 'asked again';
  /** How often it was asked for again since there was reason to. */
  tries: number;
}

const nothing: Partial<Seen> = {};

/** Every picture that isn't drawn here. */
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
          onLoad={() => setSeen({ uri, state: 'loaded', tries: 0 })}
          onError={() => setSeen({ uri, state: 'failed', tries })}
        />
      )}
      {uri && state === 'failed' && (
        <AskAgain tries={tries} onAsk={tries => setSeen({ uri, state: 'asked again', tries })} />
      )}
    </View>
  );
}

/** In milliseconds, and twice as long each time. */
const AGAIN_AFTER = 5000;
const MOST = 4;

/** Waits beside a picture that couldn't be had, so that those which are there have nothing to do with it. */
function AskAgain({ tries, onAsk }: { tries: number; onAsk: (tries: number) => void }) {
  const ask = useEffectEvent(onAsk);
  useEffect(() => {
    const stop = whenWorthAsking(() => ask(0));
    if (tries === MOST) return stop;
    const timer = setTimeout(() => app.get().isConnected && ask(tries + 1), AGAIN_AFTER * 2 ** tries);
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
