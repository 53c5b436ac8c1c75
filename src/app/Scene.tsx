import { StatusBar } from 'expo-status-bar';
import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Arriving } from '#/components/layout/Arriving';
import { LayerHost } from '#/components/layout/Layers';
import { useFocusHere } from '#/components/layout/useFocusHere';
import { Colors } from '#/components/theme';
import { Later } from '#/components/waiting/Later';
import { SceneContext, SceneShownContext } from '#/core/back';
import { announce, facts } from '#/core/changes';
import { notify } from '#/core/notify';
import { paramsOf, router } from '#/core/router';
import type { Route } from '#/core/sceneStack';
import type { SceneKey } from '#/core/scenes';
import { STATE_RESET, useDispatch } from '#/core/store';
import { useStillHere } from '#/core/useStillHere';
import { lowerKeyboard } from '#/device/keyboard';
import SplashContainer from '#/features/splash/scenes/SplashContainer';
import { AboveKeyboard } from './AboveKeyboard';
import { Arrived } from './arrival';
import { startNewRelease } from './newRelease';
import { Resting } from './Resting';
import { SceneBoundary, SceneFailure } from './SceneBoundary';
import { scenes } from './scenes';

// Journeys open scenes and dialogs directly. A build for a deployment has no such door.
if (process.env.EXPO_PUBLIC_PLATFORM === 'local') Object.assign(globalThis, { router, notify });

interface Props {
  route: Route;
  /** Of a stack only the topmost is. */
  isShown: boolean;
  /** See `SceneContext`. */
  hold?: (isHeld: boolean) => void;
}

/** One open scene, whichever it is and however the device stacks them. */
export function Scene({ route, isShown, hold }: Props) {
  const { key: id, name: key } = route;
  const dispatch = useDispatch();
  // What couldn't be drawn may be in the store: it would fail again.
  const startAnew = () => {
    dispatch({ type: STATE_RESET });
    dispatch(announce(facts));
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
 * A scene takes touches only while it is the topmost. On phones it is still there while the next one slides
 * over it: a quick second tap would open that one twice.
 */
function Frame({ scene, isShown, children }: FrameProps) {
  const focus = useFocusHere();
  const pointerEvents = isShown ? 'auto' : 'none';
  useEffect(() => {
    // Phones would keep the keyboard up for a field that nobody sees any more.
    if (!isShown) lowerKeyboard();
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
        await startNewRelease(isStillHere);
        throw failure;
      }
    };
    setLoad(() => loadAgain);
    setFailed(false);
  };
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

// A browser scrolls to what gets the focus, also in what is "hidden": a sheet that slides in would move the scene.
const overflow = Platform.OS === 'web' ? ('clip' as 'hidden') : 'hidden';

const styles = StyleSheet.create({
  // No scene is higher than the window: a list without a limit would load every page at once.
  scene: {
    flex: 1,
    overflow,
    outlineStyle: 'solid',
    outlineWidth: 0,
    backgroundColor: Colors.APP_BACKGROUND_LIGHT,
  },
});
