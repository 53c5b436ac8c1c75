import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import type { Game } from '../records';
import { type GameKind, gameKinds } from './kinds';

interface Props {
  kind: GameKind;
  games: Game[];
  onPlay: (game: Game) => void;
  onClose: () => void;
}

/** The games of one kind. */
export function GameMenuModal({ kind, games, onPlay, onClose }: Props) {
  const { icon: Picture, color } = gameKinds[kind];
  const title = `${kind} QUERL$`;
  return (
    <ModalCard
      visible
      label={title}
      onClose={onClose}
      badge={<Picture size={44} color={Colors.WHITE} />}
      badgeColor={color}
      width={0.84}
    >
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.hint}>Tap one of the games below to start winning!</Text>
      <View style={styles.games}>
        {games.map((game, place) => (
          <Touchable
            // biome-ignore lint/suspicious/noArrayIndexKey: several games may share a page
            key={place}
            aria-label={game.name}
            onPress={() => onPlay(game)}
            style={styles.game}
          >
            <Text numberOfLines={1} style={styles.name}>
              {game.name}
            </Text>
            <ArrowRight size={20} color={Colors.WHITE} />
          </Touchable>
        ))}
      </View>
      <Button label="CLOSE" kind="outline" onPress={onClose} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.dimboRegular, fontSize: 28 },
  hint: { textAlign: 'center' },
  games: { alignSelf: 'stretch', gap: 8, marginVertical: 16 },
  game: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: 10,
    backgroundColor: Colors.FOOTER,
  },
  name: { ...CommonStyles.heeboMedium, flex: 1, color: Colors.WHITE },
});
