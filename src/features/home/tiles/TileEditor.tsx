import { useState, useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { Text } from '#/components/Text';
import { Tile, useTileSize } from '#/components/Tile';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { observable } from '#/core/observable';
import { usePager } from '#/core/pager';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { getAllNavigationList, updateNavigationGroup } from '../slices/editHomeScreen';
import { MOST_OWN_TILES, toggleTile, withOwnTiles } from './ownTiles';

interface Choice {
  /** Tile ids in the user's order. */
  chosen: number[];
  /** Tiles whose stored place has been taken over: from then on only the user changes it. */
  known: number[];
  isChanged: boolean;
}

/** Lets users choose the tiles of their own home. */
export function TileEditor({ onSaved }: { onSaved: () => void }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { diameter } = useTileSize();
  // Outside React: saving reads it again after the last pages have come.
  const [choice] = useState(() => observable<Choice>({ chosen: [], known: [], isChanged: false }));
  const { chosen, isChanged } = useSyncExternalStore(choice.subscribe, choice.get, choice.get);

  const pager = usePager(1, async page => {
    const outcome = await dispatch(getAllNavigationList(page, token));
    if (outcome.kind === 'ok') {
      const { chosen, known } = choice.get();
      const newRows = outcome.data.rows.filter(({ id }) => !known.includes(id));
      choice.set({
        chosen: withOwnTiles(chosen, newRows),
        known: [...known, ...newRows.map(({ id }) => id)],
      });
    }
    return outcome;
  });

  const toggle = (id: number) => {
    const next = toggleTile(chosen, id);
    if (next !== chosen) choice.set({ chosen: next, isChanged: true });
  };

  const [save, isSaving] = useSubmit(async () => {
    // The user's tiles on pages that were never scrolled to would be lost.
    if (!(await pager.all())) return;
    const outcome = await dispatch(updateNavigationGroup({ navigation: choice.get().chosen }, token));
    if (outcome.kind !== 'ok') return;
    notify.toast(outcome.data.message);
    if (outcome.data.data) onSaved();
  });

  return (
    <Screen
      title="Switch"
      isBusy={isSaving}
      action={isChanged && chosen.length > 0 && <Button label="SAVE" kind="outline" small onPress={save} />}
    >
      <PagedList
        pager={pager}
        columns={4}
        empty="No navigation found"
        header={
          <Text style={styles.hint}>
            {`Tap the icon in the order you want them to appear. Tap it again to deselect. You can choose ${MOST_OWN_TILES}.`}
          </Text>
        }
        renderRow={tile => {
          const place = chosen.indexOf(tile.id) + 1;
          return (
            <Tile
              item={tile}
              width="100%"
              diameter={diameter}
              label={place > 0 ? `${tile.name}, ${place}` : undefined}
              badge={place > 0 && <Text style={styles.place}>{place}</Text>}
              onPress={() => toggle(tile.id)}
            />
          );
        }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  hint: { padding: 20, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  place: {
    ...CommonStyles.heeboBold,
    position: 'absolute',
    top: -2,
    right: -4,
    minWidth: 24,
    borderRadius: 12,
    fontSize: 13,
    lineHeight: 24,
    textAlign: 'center',
    color: Colors.WHITE,
    backgroundColor: Colors.BLACK,
  },
});
