import { NavigationContainer } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { type ComponentType, lazy, Suspense, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { LayerHost } from '#/components/Layers';
import { goBack, SceneContext } from '#/core/back';
import { listenForBack } from '#/core/backEvents';
import { forgetClosedScenes, navigation, paramsOf } from '#/core/router';
import { fixedScenes, type SceneKey, scenes } from '#/core/scenes';
import { SceneBoundary } from './SceneBoundary';

const Stack = createNativeStackNavigator();
const keys = Object.keys(scenes) as SceneKey[];

type Screen = ComponentType<object>;
const screens = new Map<SceneKey, Screen>();

/** The same component for every scene of a key, so that its module loads once. */
function screenOf(key: SceneKey): Screen {
  const held = screens.get(key);
  if (held) return held;
  const screen = lazy(scenes[key] as () => Promise<{ default: Screen }>);
  screens.set(key, screen);
  return screen;
}

interface SceneProps {
  route: { key: string; name: string; params?: object };
}

function Scene({ route }: SceneProps) {
  const key = route.name as SceneKey;
  const Screen = screenOf(key);
  return (
    <SceneContext value={{ id: route.key, key }}>
      <View style={styles.scene} {...{ dataSet: { scene: key } }}>
        <LayerHost>
          <SceneBoundary onRetry={() => screens.delete(key)}>
            <Suspense fallback={null}>
              <Screen {...paramsOf(route)} />
            </Suspense>
          </SceneBoundary>
        </LayerHost>
      </View>
    </SceneContext>
  );
}

const optionsOf = (key: SceneKey): NativeStackNavigationOptions => ({
  title: key,
  gestureEnabled: !fixedScenes.includes(key),
  ...(key === 'home' && { animation: 'none' }),
});

/** The scene router: every scene of the table on one stack, without a bar of its own. */
export function SceneStack() {
  useEffect(() => listenForBack(goBack), []);
  return (
    <NavigationContainer
      ref={navigation}
      onStateChange={forgetClosedScenes}
      documentTitle={{ enabled: false }}
    >
      <Stack.Navigator initialRouteName="splash" screenOptions={{ headerShown: false }}>
        {keys.map(key => (
          <Stack.Screen key={key} name={key} component={Scene} options={optionsOf(key)} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
}

const styles = StyleSheet.create({
  // A scene as high as the window at most: a list in it shall not grow to load every page.
  scene: { flex: 1, minHeight: 0, overflow: 'hidden' },
});
