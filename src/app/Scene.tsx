import { StatusBar } from 'expo-status-bar';
import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Arriving } from '#/components/layout/Arriving';
import { LayerHost } from '#/components/layout/Layers';
import { useFocusHere } from '#/components/layout/useFocusHere';
import { Colors } from '#/components/theme';
import { Later } from '#/components/waiting/Later';
import { dataKinds, reloadChanged } from '#/core/data/changes';
import { STATE_RESET, useDispatch } from '#/core/data/store';
import { useRetryOnReconnect } from '#/core/data/useRetryOnReconnect';
import { SceneContext, SceneShownContext } from '#/core/navigation/back';
import { paramsOf, router } from '#/core/navigation/router';
import type { Route } from '#/core/navigation/sceneStack';
import type { SceneKey } from '#/core/navigation/scenes';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { hidePhoneKeyboard } from '#/device/keyboard';
import SplashContainer from '#/features/splash/scenes/SplashContainer';
import { AboveKeyboard } from './AboveKeyboard';
import { Arrived } from './arrival';
import { reloadIfOutdated } from './newRelease';
import { Resting } from './Resting';
import { SceneBoundary, SceneFailure } from './SceneBoundary';
import { scenes } from './scenes';

// The browser tests open scenes and dialogs with these globals. Builds for production don't have them.
if (process.env.EXPO_PUBLIC_PLATFORM === 'local') Object.assign(globalThis, { router, notify });

interface Props {
  route: Route;
  /** True only for the scene on top of the stack. */
  isShown: boolean;
  /** See `SceneContext`. */
  hold?: (isHeld: boolean) => void;
}

/** One open scene, used by the stacks of both phones and browsers. */
export function Scene({ route, isShown, hold }: Props) {
  const { key: id, name: key } = route;
  const dispatch = useDispatch();
  // The data that broke the scene may be in the store, so clear the store and load everything again.
  const startAnew = () => {
    dispatch({ type: STATE_RESET });
    dispatch(reloadChanged(dataKinds));
  };
  return (
    <SceneContext value={{ id, key, hold }}>
      <Frame scene={key} isShown={isShown}>
        <SceneBoundary onRetry={startAnew}>
          <LayerHost>
            <Content route={route} />
          </LayerHost>
        </SceneBoundary>
      </Frame>
    </SceneContext>
  );
}

interface FrameProps {
  scene: SceneKey;
  isShown: boolean;
  children: ReactNode;
}

/**
 * Only the scene on top accepts touches. On phones the old scene is still visible while the next one slides
 * over it: a quick second tap there would open the next one twice.
 */
function Frame({ scene, isShown, children }: FrameProps) {
  const focus = useFocusHere();
  const pointerEvents = isShown ? 'auto' : 'none';
  useEffect(() => {
    // Otherwise phones keep the keyboard open for a field in the covered scene.
    if (!isShown) hidePhoneKeyboard();
  }, [isShown]);
  return (
    <View ref={focus} tabIndex={-1} style={[styles.scene, { pointerEvents }]} {...{ dataSet: { scene } }}>
      <StatusBar style="dark" />
      <SceneShownContext value={isShown}>
        <AboveKeyboard>
          <Resting isCovered={!isShown}>{children}</Resting>
        </AboveKeyboard>
      </SceneShownContext>
    </View>
  );
}

type LoadScreen = () => Promise<{ default: ComponentType<object> }>;

function Content({ route }: { route: Route }) {
  const [hasFailed, setFailed] = useState(false);
  const loadScene = scenes[route.name] as LoadScreen;
  const [load, setLoad] = useState(() => loadScene);
  const isStillHere = useStillHere();
  const retry = () => {
    const loadAgain = async () => {
      try {
        return await loadScene();
      } catch (failure) {
        await reloadIfOutdated(isStillHere);
        throw failure;
      }
    };
    setLoad(() => loadAgain);
    setFailed(false);
  };
  useRetryOnReconnect(hasFailed, () => {
    // `loadAgain` may reload the page, and so close all scenes. It needs a tap on TRY AGAIN.
    setLoad(() => loadScene);
    setFailed(false);
  });
  // Part of the start bundle, as it is the first thing to show.
  if (route.name === 'splash')
    return (
      <Arrived>
        <SplashContainer />
      </Arrived>
    );
  if (hasFailed) return <SceneFailure onRetry={retry} />;
  return (
    <Later load={load} onFailure={() => setFailed(true)} placeholder={<Arriving />}>
      {({ default: Screen }) => (
        <Arrived>
          <Screen {...paramsOf(route)} />
        </Arrived>
      )}
    </Later>
  );
}

// Browsers scroll to a focused element even with "hidden": a sheet that slides in would move the scene.
const overflow = Platform.OS === 'web' ? ('clip' as 'hidden') : 'hidden';

const styles = StyleSheet.create({
  // `flex: 1` limits the height to that of the window. Without a limit a list would load all pages at once.
  scene: {
    flex: 1,
    overflow,
    outlineStyle: 'solid',
    outlineWidth: 0,
    backgroundColor: Colors.APP_BACKGROUND_LIGHT,
  },
});
