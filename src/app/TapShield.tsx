import { useEffect, useLayoutEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { CommonStyles } from '#/components/theme';
import { router } from '#/core/router';
import { sceneStack } from '#/core/sceneStack';
import { taps } from '#/core/taps';
import { holdPresses, ignoreHeldKeys } from '#/device/keyboard';
import { urgentScenes } from './scenes';

/** Lies over the whole application while taps are to do nothing. */
export function TapShield() {
  const { areIgnored } = useSyncExternalStore(taps.subscribe, taps.get, taps.get);
  const scene = useSyncExternalStore(sceneStack.subscribe, router.current, router.current);
  const isUp = areIgnored && !urgentScenes.some(key => key === scene);
  useEffect(ignoreHeldKeys, []);
  useLayoutEffect(() => (isUp ? holdPresses() : undefined), [isUp]);
  return isUp && <View style={CommonStyles.shield} />;
}
