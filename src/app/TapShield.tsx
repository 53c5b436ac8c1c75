import { useEffect, useLayoutEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { CommonStyles } from '#/components/theme';
import { router } from '#/core/router';
import { sceneStack } from '#/core/sceneStack';
import { type Place, taps } from '#/core/taps';
import { holdPresses, ignoreHeldKeys } from '#/device/keyboard';
import { urgentScenes } from './scenes';

/** In points: a finger that means one tap comes down twice within that distance. */
const NEAR = 32;

const around = ({ pageX, pageY }: Place) => ({
  left: pageX - NEAR,
  top: pageY - NEAR,
  width: 2 * NEAR,
  height: 2 * NEAR,
});

/** Lies where the last tap was while a second one is to do nothing there. Elsewhere taps are meant. After a key it lies over all. */
export function TapShield() {
  const { areIgnored, place } = useSyncExternalStore(taps.subscribe, taps.get, taps.get);
  const scene = useSyncExternalStore(sceneStack.subscribe, router.current, router.current);
  const isUp = areIgnored && !urgentScenes.some(key => key === scene);
  useEffect(ignoreHeldKeys, []);
  useLayoutEffect(() => (isUp && !place ? holdPresses() : undefined), [isUp, place]);
  return isUp && <View style={[CommonStyles.shield, place && around(place)]} />;
}
