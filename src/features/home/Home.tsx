import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { useFrame } from '#/components/layout/useFrame';
import { Colors } from '#/components/theme';
import { Later } from '#/components/waiting/Later';
import { Loader } from '#/components/waiting/Loader';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useRead, useSlice } from '#/core/data/store';
import { useRetryOnReconnect } from '#/core/data/useRetryOnReconnect';
import { darkenUntilReadable } from '#/core/formats/colors';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { bannerDestination, type Destination, itemDestination, type TabDestination } from './destinations';
import { HomeHeader } from './HomeHeader';
import { LoyaltyCard } from './LoyaltyCard';
import { homeBusiness, loadHome } from './loadHome';
import { MarketSwitch } from './menu/MarketSwitch';
import { openScene } from './openScene';
import { MainTab } from './records';
import { HomeNotices } from './shell/HomeNotices';
import { BannerCarousel, isVideo } from './tiles/BannerCarousel';
import { TileGrid } from './tiles/TileGrid';
import { useDestinations } from './useDestinations';

const loadMenu = () => import('./menu/Menu');
const loadGallery = () => import('#/components/dialogs/GalleryModal');

interface Props {
  /** The destination of a deep link, which opens at once. */
  link?: Destination;
  /** The user returns from the pay tab: the loaded data is shown again instead of reloaded. */
  isBackFromPay?: boolean;
  openTab: (destination: TabDestination) => void;
}

/** The home tab: greeting, coins, banners and tiles. */
export function Home({ link, isBackFromPay = false, openTab }: Props) {
  const read = useRead();
  const { token, business } = useApp();
  const { height } = useFrame();
  const { navigationData, dynamicNavigationError } = useSlice('home');
  const [isMenuShown, setMenuShown] = useState(false);
  const [shownMedia, setShownMedia] = useState<number | null>(null);
  const { go, modals } = useDestinations({
    openTab,
    openPage: selectedNavigation => router.open('gridListPage', { selectedNavigation }),
  });

  const load = () => read(loadHome(token));
  const start = useEffectEvent(() => {
    if (!isBackFromPay || !navigationData) load();
    go(link);
  });
  useEffect(() => start(), []);

  const color = darkenUntilReadable(navigationData?.background?.value ?? business.color_main_hex);
  const hasFailed = dynamicNavigationError !== null;
  useRetryOnReconnect(hasFailed, load);
  const banners = navigationData?.banners ?? [];
  return (
    <View style={[styles.screen, { backgroundColor: color }]}>
      <StatusIcons on={color} />
      <HomeHeader
        onAvatar={() => setMenuShown(true)}
        onCoins={() => openTab({ to: 'tab', tab: MainTab.wallet, position: 3 })}
      />
      <View style={{ height: height / 4, marginBottom: 8 }}>
        <BannerCarousel
          banners={banners}
          onPress={(banner, index) =>
            isVideo(banner) ? setShownMedia(index) : go(bannerDestination(banner, homeBusiness()))
          }
        />
        {!navigationData && !hasFailed && (
          <View style={[StyleSheet.absoluteFill, styles.waiting]}>
            <Loader color={Colors.WHITE} />
          </View>
        )}
      </View>
      <Svg width="100%" height={30} viewBox="0 0 100 30" preserveAspectRatio="none" style={styles.slope}>
        <Path d="M0 29 L100 0 V30 H0 Z" fill={Colors.WHITE} />
      </Svg>
      <View style={styles.tiles}>
        <MarketSwitch color={color} onPress={() => router.open('chooseCountry')} />
        {navigationData ? (
          <TileGrid
            tiles={navigationData.navigation.data}
            header={<LoyaltyCard onPress={() => openScene('CampaignLoyalty', { app_id: homeBusiness() })} />}
            onPress={tile => go(itemDestination(tile, homeBusiness()))}
          />
        ) : (
          <View style={styles.waiting}>{hasFailed ? <TryAgain onPress={load} /> : <Loader />}</View>
        )}
      </View>
      {modals}
      <HomeNotices isCovered={isMenuShown} />
      {isMenuShown && (
        <Later
          load={loadMenu}
          onFailure={() => setMenuShown(false)}
          placeholder={<SpinnerOverlay loadingStatus />}
        >
          {({ Menu }) => <Menu onClose={() => setMenuShown(false)} />}
        </Later>
      )}
      {shownMedia !== null && (
        <Later
          load={loadGallery}
          onFailure={() => setShownMedia(null)}
          placeholder={<SpinnerOverlay loadingStatus />}
        >
          {({ GalleryModal }) => (
            <GalleryModal
              showModal
              handleModal={() => setShownMedia(null)}
              medias={banners}
              mediaIndex={shownMedia}
            />
          )}
        </Later>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // Overlaps the tiles by a pixel, so that no gap shows between the two.
  slope: { marginBottom: -1 },
  tiles: { flex: 1, backgroundColor: Colors.WHITE },
  waiting: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
