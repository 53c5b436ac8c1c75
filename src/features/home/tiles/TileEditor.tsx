import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { Unsaved } from '#/components/fields/Unsaved';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { Text } from '#/components/Text';
import { Tile, useTileSize } from '#/components/Tile';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import type { NavigationItem } from '../records';
import { getAllNavigationList, updateNavigationGroup } from '../slices/editHomeScreen';
import { type Changes, MOST_OWN_TILES, ownTiles, toggleTile } from './ownTiles';

const noChanges: Changes = { removed: [], added: [] };

const MOST = `You can choose ${MOST_OWN_TILES}.`;

/** Lets users choose the tiles of their own home screen. */
export function TileEditor({ onSaved }: { onSaved: () => void }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { diameter } = useTileSize();
  const draft = useDraft('own home', noChanges);
  const { values: changes, isChanged } = draft;
  /** The tiles by page. If a page can't be reloaded, its old tiles stay and are saved with the others. */
  const pages = useRef<NavigationItem[][]>([]);
  const tiles = () => pages.current.flat();

  const pager = usePager(1, async page => {
    const outcome = await dispatch(getAllNavigationList(page, token));
    if (outcome.kind === 'ok') {
      pages.current[page] = outcome.data.rows;
      if (outcome.data.next === null) pages.current.length = page + 1;
    }
    return outcome;
  });
  // The changes of an earlier visit may still be on their way to the platform.
  useReloadOnChange(['home'], pager.refresh);
  // Loads all pages, because the user's own tiles may be on any of them.
  const { all, more, status, hasMore } = pager;
  useEffect(() => {
    if (hasMore && status === 'ready') more();
  }, [hasMore, status, more]);
  const chosen = ownTiles(pager.rows, changes);

  const toggle = (id: number) => draft.change(current => toggleTile(tiles(), current, id));

  const [save, isSaving] = useSubmit(async () => {
    if (!(await all())) return;
    const navigation = ownTiles(tiles(), changes);
    // Pages that loaded later may contain more of the user's tiles, so that not all added ones fit. Show that
    // before saving.
    const added = changes.added.filter(id => navigation.includes(id));
    if (added.length < changes.added.length) {
      draft.change({ added });
      return notify.toast(MOST);
    }
    const outcome = await dispatch(updateNavigationGroup({ navigation }, token));
    if (outcome.kind !== 'ok') return;
    notify.toast(outcome.data.message);
    if (!outcome.data.data) return;
    draft.clear();
    onSaved();
  }, draft.key);

  return (
    <Screen
      title="Switch"
      isBusy={isSaving}
      action={
        isChanged &&
        chosen.length > 0 && <Button label="SAVE" kind="outline" small onPress={save} style={styles.save} />
      }
    >
      <PagedList
        pager={pager}
        columns={4}
        empty="No navigation found"
        header={
          <>
            <Unsaved form={draft} style={styles.unsaved} />
            <Text style={styles.hint}>
              {`Tap the icon in the order you want them to appear. Tap it again to deselect. ${MOST}`}
            </Text>
          </>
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
  save: { marginRight: 8 },
  unsaved: { marginTop: 12, marginHorizontal: 20 },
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
