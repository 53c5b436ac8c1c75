import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { SceneShownContext } from '#/core/navigation/back';
import { openPlayer, type Player } from '#/device/player';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';

type State = 'idle' | 'starting' | 'loading' | 'playing' | 'paused';

/** In milliseconds: a second tap this soon is part of a double tap, and is ignored. */
const DOUBLE_TAP = 100;
/** In milliseconds: only a longer wait shows a spinner. */
const SPINNER_DELAY = 100;

/** Plays a voice note. The native player exists only from the first tap to the end: a list may have many notes. */
export function AudioPlayer({ audioSource }: { audioSource: string }) {
  const [state, setState] = useState<State>('idle');
  const [progress, setProgress] = useState(0);
  const player = useRef<Player>(undefined);
  const pressedAt = useRef(0);

  useEffect(() => {
    if (state === 'starting') {
      const timer = setTimeout(() => setState('loading'), SPINNER_DELAY);
      return () => clearTimeout(timer);
    }
    if (state === 'playing') {
      const timer = setInterval(() => setProgress(player.current?.getProgress() ?? 0), 100);
      return () => clearInterval(timer);
    }
  }, [state]);

  useEffect(() => () => player.current?.remove(), []);
  const stop = () => {
    player.current?.remove();
    player.current = undefined;
    setProgress(0);
    setState('idle');
  };

  const isShown = use(SceneShownContext);
  const stopSound = useEffectEvent(stop);
  useEffect(() => {
    // Another scene covers this one, so the user couldn't stop the sound any more.
    if (!isShown) stopSound();
  }, [isShown]);

  function toggle() {
    const now = Date.now();
    if (now - pressedAt.current < DOUBLE_TAP) return;
    pressedAt.current = now;
    if (state === 'starting' || state === 'loading') return stop();
    if (state === 'playing') {
      player.current?.pause();
      return setState('paused');
    }
    if (state === 'idle') {
      setState('starting');
      player.current = openPlayer(audioSource, event => {
        if (event !== 'ready') stop();
        else setState(current => (current === 'paused' ? current : 'playing'));
      });
    } else setState('playing');
    player.current?.play();
  }

  const isStopped = state === 'idle' || state === 'paused';
  const Icon = isStopped ? Play : Pause;
  return (
    <View style={styles.bar}>
      <Touchable aria-label={isStopped ? 'Play' : 'Pause'} onPress={toggle} style={styles.button}>
        {state === 'loading' ? (
          <ActivityIndicator color={Colors.BLACK} />
        ) : (
          <Icon size={25} color={Colors.BLACK} fill={Colors.BLACK} />
        )}
      </Touchable>
      <View style={styles.track}>
        <View style={[styles.played, { width: `${100 * progress}%` }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingRight: 10 },
  button: { width: 45, height: 45, alignItems: 'center', justifyContent: 'center' },
  track: { width: 130, height: 5, borderRadius: 2, overflow: 'hidden', backgroundColor: '#2C2C2C' },
  played: { height: '100%', backgroundColor: Colors.WHITE },
});
