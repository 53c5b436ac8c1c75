import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Colors } from '#/components/theme';
import { isLoaded, Later, loadAhead } from '#/components/waiting/Later';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useBack } from '#/core/navigation/back';
import { fetchScenes } from '#/core/navigation/fetchScenes';
import { useApp } from '#/core/user/appContext';
import { linkDestination } from '../destinations';
import { type MainParams, MainTab } from '../records';
import { FooterMenu } from '../shell/FooterMenu';
import { registerDevice } from '../shell/registerDevice';
import { type Shown, startOf } from '../shell/shell';
import { codeOf, Tab } from '../shell/Tab';
import { useHomeChanges } from '../useHomeChanges';

const loadIntro = () => import('../intro/Intro');

/** The first scene for signed-in users: one tab at a time, and the tab bar below it. */
export default function Main(params: MainParams) {
  const { account, token, userAccountStatus, showAppIntroSlider } = useApp();
  const insets = useSafeAreaInsets();
  const [shown, setShown] = useState(() => startOf(params));
  /** Counts the visits of tabs. It is the tab's key, so that each visit starts from the beginning. */
  const [visit, setVisit] = useState(0);
  const userId = account?.id;
  useHomeChanges();

  useEffect(() => {
    if (userId) registerDevice(userId, token);
  }, [userId, token]);

  useEffect(() => {
    // Preloaded, because the SOS may be needed with a bad connection, and the login scene without any.
    fetchScenes('sos', 'pay', 'inbox', 'walletPage', 'checkout', 'login');
  }, []);

  /** The tab whose code is still loading. The previous tab stays until then. */
  const [awaited, setAwaited] = useState<Shown | null>(null);
  const switchTab = (next: Shown) => {
    setAwaited(null);
    setShown(next);
    setVisit(current => current + 1);
  };
  const show = (next: Shown) => {
    const load = codeOf[next.tab];
    if (load && !isLoaded(load)) setAwaited(next);
    else switchTab(next);
  };
  // From the inbox, Back leads to the home tab. On the other tabs it leaves the app, unless the tab handles it.
  useBack(() => show({ tab: MainTab.home }), shown.tab === MainTab.inbox);
  const arrive = useEffectEvent(switchTab);
  useEffect(() => {
    const load = awaited && codeOf[awaited.tab];
    if (!load) return;
    let isWanted = true;
    loadAhead(load).then(() => isWanted && arrive(awaited));
    return () => {
      isWanted = false;
    };
  }, [awaited]);

  // The slides depend on the country, so they have to wait until it is known.
  const isIntroDue = showAppIntroSlider === 'true' && Boolean(userAccountStatus?.app_country_name);
  return (
    <View style={styles.screen}>
      {/* First in the tree, for keyboard users: after the endless feed they would never reach it. */}
      <FooterMenu selectedTab={(awaited ?? shown).tab} onSelect={tab => show({ tab })} />
      {/* The tab bar already covers the bottom inset. */}
      <SafeAreaInsetsContext value={{ ...insets, bottom: 0 }}>
        <View style={styles.tab}>
          <Tab
            key={visit}
            shown={shown}
            show={show}
            link={visit === 0 ? linkDestination(params) : undefined}
          />
          <SpinnerOverlay loadingStatus={awaited !== null} />
        </View>
      </SafeAreaInsetsContext>
      {isIntroDue && (
        <Later load={loadIntro} onFailure={() => {}}>
          {({ Intro }) => <Intro />}
        </Later>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, flexDirection: 'column-reverse', backgroundColor: Colors.WHITE },
  tab: { flex: 1 },
});
