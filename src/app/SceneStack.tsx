import { NavigationContainer, useIsFocused } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
  type NativeStackScreenProps,
} from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { Platform } from 'react-native';
import { prefersReducedMotion } from '#/components/layout/motion';
import { pressBack } from '#/core/navigation/back';
import { listenForBack } from '#/core/navigation/backEvents';
import { joinNavigator, type Route } from '#/core/navigation/sceneStack';
import type { SceneKey } from '#/core/navigation/scenes';
import { ignoreSecondTap } from '#/core/navigation/taps';
import { Scene } from './Scene';
import { fixedScenes, scenes } from './scenes';

type Scenes = Record<SceneKey, Route['params']>;

const Stack = createNativeStackNavigator<Scenes>();
const keys = Object.keys(scenes) as SceneKey[];

const canSwipe = (key: SceneKey) => !fixedScenes.includes(key);

function StackedScene({ route, navigation: { setOptions } }: NativeStackScreenProps<Scenes, SceneKey>) {
  const isShown = useIsFocused();
  const hold = (isHeld: boolean) => setOptions({ gestureEnabled: !isHeld && canSwipe(route.name) });
  return <Scene route={route} isShown={isShown} hold={Platform.OS === 'ios' ? hold : undefined} />;
}

const optionsOf = (key: SceneKey): NativeStackNavigationOptions => ({
  title: key,
  gestureEnabled: canSwipe(key),
  ...(key === 'home' && { animation: 'none' }),
});

/** All scenes on one native stack, with the phone's own transitions. */
export function SceneStack() {
  useEffect(() => listenForBack(pressBack), []);
  return (
    <NavigationContainer ref={joinNavigator} onStateChange={() => ignoreSecondTap()}>
      <Stack.Navigator
        initialRouteName="splash"
        screenOptions={() => ({ headerShown: false, animation: prefersReducedMotion() ? 'none' : 'default' })}
      >
        {keys.map(key => (
          <Stack.Screen key={key} name={key} component={StackedScene} options={optionsOf(key)} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
}
