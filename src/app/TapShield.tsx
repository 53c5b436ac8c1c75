import { useEffect, useLayoutEffect, useSyncExternalStore } from 'react';
import { Platform, View } from 'react-native';
import { CommonStyles } from '#/components/theme';
import { useHasDialog } from '#/core/back';
import { router } from '#/core/router';
import { sceneStack } from '#/core/sceneStack';
import { moveOn, type Place, taps } from '#/core/taps';
import { followOtherKeys, holdPresses, ignoreHeldKeys } from '#/device/keyboard';
import { urgentScenes } from './scenes';

/** In points: a finger that means one tap comes down twice within that distance. */
const NEAR = 32;

const around = ({ x, y }: Place) => ({
  // A browser's page may be scrolled, as by a phone's keyboard.
  position: Platform.OS === 'web' ? ('fixed' as 'absolute') : 'absolute',
  left: x - NEAR,
  top: y - NEAR,
  width: 2 * NEAR,
  height: 2 * NEAR,
});

/** Lies where the last tap was while a second one is to do nothing there. After a key it is keys that do nothing. */
export function TapShield() {
  const { areIgnored, place } = useSyncExternalStore(taps.subscribe, taps.get, taps.get);
  const scene = useSyncExternalStore(sceneStack.subscribe, router.current, router.current);
  const hasDialog = useHasDialog();
  const isUp = areIgnored && (hasDialog || !urgentScenes.some(key => key === scene));
  useEffect(ignoreHeldKeys, []);
  useEffect(() => followOtherKeys(moveOn), []);
  useLayoutEffect(() => (isUp && !place ? holdPresses() : undefined), [isUp, place]);
  // Phones leave out a view that shows nothing, and taps would pass.
  return isUp && place && <View collapsable={false} style={[CommonStyles.shield, around(place)]} />;
}
