import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Logo } from '#/components/Logo';
import { Colors } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { scenes } from '#/core/navigation/scenes';
import { restoreApp, whenAppState } from '#/core/user/app';
import { splashTime } from '#/device/splashTime';
import { isSignedIn, openLinks } from '../openLinks';
import { prefetchHome } from '../requests/prefetchHome';

const SPLASH_TIME = 3000;
const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

const nextScene = () => (isSignedIn() ? 'main' : 'InitialScreen');

/** Loads the next scene's code and data during the splash. If that fails, the scene loads them itself. */
async function prepare() {
  await restoreApp();
  prefetchHome();
  scenes[nextScene()]().catch(() => {});
}

/** Opens the home screen or, without a session, the start screen. Offline, a signed-in user waits here. */
function openNextScene(signal: AbortSignal) {
  if (signal.aborted) return;
  if (!isSignedIn()) return router.reset('InitialScreen');
  const stopWaiting = whenAppState(
    ({ isConnected }) => isConnected,
    () => router.reset('main'),
  );
  signal.addEventListener('abort', stopWaiting);
}

/** The first scene: shows the logo while the sign-in is restored. */
export default function SplashContainer() {
  useEffect(() => {
    const controller = new AbortController();
    openLinks();
    Promise.all([wait(SPLASH_TIME - splashTime()), prepare()]).then(() => openNextScene(controller.signal));
    return () => controller.abort();
  }, []);

  return (
    <View style={styles.screen}>
      <Logo name="quenzo" width="70%" height={250} />
      <ActivityIndicator size="large" color={Colors.WHITE} style={styles.indicator} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.PRIMARY_COLOR,
  },
  indicator: { position: 'absolute', bottom: 30 },
});
