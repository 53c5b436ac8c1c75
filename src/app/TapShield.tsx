import { useEffect, useLayoutEffect, useSyncExternalStore } from 'react';
import { Platform, View } from 'react-native';
import { CommonStyles } from '#/components/theme';
import { useHasDialog } from '#/core/navigation/back';
import { router } from '#/core/navigation/router';
import { sceneStack } from '#/core/navigation/sceneStack';
import { acceptTaps, type Place, taps } from '#/core/navigation/taps';
import { blockKeyPresses, ignoreHeldKeys, listenForOtherKeys } from '#/device/keyboard';
import { urgentScenes } from './scenes';

/** In points: the two taps of a double tap are at most this far apart. */
const NEAR = 32;

const around = ({ x, y }: Place) => ({
  // In browsers the page may be scrolled, for example by a phone's keyboard.
  position: Platform.OS === 'web' ? ('fixed' as 'absolute') : 'absolute',
  left: x - NEAR,
  top: y - NEAR,
  width: 2 * NEAR,
  height: 2 * NEAR,
});

/** Covers the place of the last tap while a second tap is ignored. After a key press it blocks keys. */
export function TapShield() {
  const { areIgnored, place } = useSyncExternalStore(taps.subscribe, taps.get, taps.get);
  const scene = useSyncExternalStore(sceneStack.subscribe, router.current, router.current);
  const hasDialog = useHasDialog();
  const isUp = areIgnored && (hasDialog || !urgentScenes.some(key => key === scene));
  useEffect(ignoreHeldKeys, []);
  useEffect(() => listenForOtherKeys(acceptTaps), []);
  useLayoutEffect(() => (isUp && !place ? blockKeyPresses() : undefined), [isUp, place]);
  // Without `collapsable={false}` phones remove a view that shows nothing, and taps get through.
  return isUp && place && <View collapsable={false} style={[CommonStyles.shield, around(place)]} />;
}
