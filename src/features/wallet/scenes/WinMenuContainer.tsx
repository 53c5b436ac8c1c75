import Clover from 'lucide-react-native/icons/clover';
import Trophy from 'lucide-react-native/icons/trophy';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { router, type SceneParams } from '#/core/navigation/router';
import { useReturn } from '#/core/navigation/useReturn';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { GameButton } from '../games/GameButton';
import { GameMenuModal } from '../games/GameMenuModal';
import { type GameKind, gameKinds, gamesOf } from '../games/kinds';
import type { AvailableGames } from '../records';
import { getAvailableGames } from '../slices/winMenu';

const play = (url: string) => router.open('web', { title: 'Win', url });

const openTerms = () =>
  router.open('CMSPages', { title: 'Terms and Conditions', url: `${AppConfig.API_URL}/terms#contests` });

/** The games that the user can play, each on a web page. The platform keeps track of the played ones. */
export default function WinMenuContainer({ app_id_value }: SceneParams['winMenu']) {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const businessId = app_id_value || business.id;
  const games = useLoad(() => dispatch(getAvailableGames(token, businessId)), businessId);
  useReturn(games.reload);
  return (
    <Screen
      title="Win"
      plain
      onBack={null}
      scrolls
      contentStyle={styles.page}
      // Blocks the buttons during a reload, so that a game can't be opened again after it was played.
      isBusy={games.status === 'refreshing'}
      footer={<FooterClose />}
    >
      <View style={styles.band}>
        <Trophy size={52} color={Colors.ACCENT} />
        <Text style={styles.logo}>WIN</Text>
      </View>
      <Loaded record={games}>{available => <Menu games={available} />}</Loaded>
    </Screen>
  );
}

function Menu({ games: { daily_game, my_games } }: { games: AvailableGames }) {
  const { business } = useApp();
  const [shownKind, setShownKind] = useState<GameKind | null>(null);
  const kindButton = (kind: GameKind) => {
    const { icon, name, color } = gameKinds[kind];
    const { length } = gamesOf(my_games, kind);
    if (!length) return null;
    return (
      <GameButton
        icon={icon}
        caption={`${name}\nQuerl$`}
        color={color}
        count={length}
        onPress={() => setShownKind(kind)}
      />
    );
  };
  return (
    <View style={styles.menu}>
      <View style={styles.row}>
        <GameButton
          icon={Clover}
          caption="Lucktide"
          color="#1D7F4B"
          onPress={daily_game ? () => play(daily_game) : undefined}
        />
        {kindButton('SCRATCH')}
      </View>
      {kindButton('SPIN')}
      <Button
        label="TERMS AND CONDITIONS"
        kind="plain"
        color={business.color_main_hex}
        onPress={openTerms}
        style={styles.terms}
      />
      {shownKind && (
        <GameMenuModal
          kind={shownKind}
          games={gamesOf(my_games, shownKind)}
          onPlay={({ game_link }) => {
            setShownKind(null);
            play(game_link);
          }}
          onClose={() => setShownKind(null)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1 },
  band: { alignItems: 'center', paddingBottom: 20, backgroundColor: Colors.PRIMARY_COLOR },
  logo: { ...CommonStyles.dimboRegular, fontSize: 40, lineHeight: 46, color: Colors.WHITE },
  menu: { flexGrow: 1, alignItems: 'center', gap: 24, padding: 24, paddingBottom: 36 },
  row: { flexDirection: 'row', justifyContent: 'center', gap: 32 },
  terms: { marginTop: 'auto' },
});
