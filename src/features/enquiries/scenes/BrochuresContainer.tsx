import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSearch } from '#/components/fields/useSearch';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { MediaViewer } from '#/components/media/MediaViewer';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { wholeList } from '#/core/data/page';
import { usePager, withFilteredRows } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { coverIndex } from '#/core/platform/mediaItem';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { Traits } from '#/features/directory';
import { CategoryBars, isNamed, useTagFilter } from '#/features/directory/widgets';
import type { BrochureEntry } from '../records';
import { getBrochureCategory, getBrochureList } from '../slices/brochures';

const traitsOf = ({ business_tags, business_location_id }: BrochureEntry): Traits => ({
  tags: business_tags,
  isIn: ({ id }) => sameId(id, business_location_id),
});

/** The brochures of businesses, shown by their covers. */
export default function BrochuresContainer({ app_id_value }: SceneParams['brochures']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const categories = useLoad(() => dispatch(getBrochureCategory(app_id_value, token)), app_id_value);
  const [chosenId, choose] = useState<number>();
  const rows = categories.data?.rows ?? [];
  const category = rows.find(({ id }) => id === chosenId) ?? rows[0];
  const brochures = usePager(
    null,
    async () =>
      category
        ? dispatch(getBrochureList(category.id, app_id_value, token))
        : { kind: 'ok', data: wholeList<BrochureEntry>([]) },
    category?.id,
  );
  const filter = useTagFilter();
  const { search, button, field } = useSearch();
  const found = filter
    .narrow(brochures.rows, traitsOf)
    .filter(({ business_name }) => isNamed(business_name, search));
  const [opened, open] = useState<BrochureEntry | null>(null);

  return (
    <Screen title="Brochures Velmo" action={button} footer={filter.bar}>
      {field}
      <Loaded record={categories}>
        {() => (
          <>
            <CategoryBars
              categories={rows}
              chosen={{ category: chosenId }}
              onChoose={choice => {
                choose(choice.category);
                filter.clear();
              }}
            />
            <PagedList
              pager={withFilteredRows(brochures, found, filter.chosen, search)}
              columns={3}
              contentStyle={styles.grid}
              // Brochures have no id, and two may have the same content.
              keyOf={entry => brochures.rows.indexOf(entry)}
              empty="No listing found"
              renderRow={entry => <Cover entry={entry} onOpen={() => open(entry)} />}
            />
          </>
        )}
      </Loaded>
      {filter.pickers}
      <MediaViewer
        visible={opened !== null}
        media={(opened?.media ?? []).map(({ file_name }) => ({ type: 'IMAGE', source: file_name }))}
        start={opened ? coverIndex(opened.media) : 0}
        onClose={() => open(null)}
      />
    </Screen>
  );
}

/** A brochure without pages can't be opened. */
function Cover({ entry: { business_name, media }, onOpen }: { entry: BrochureEntry; onOpen: () => void }) {
  return (
    <Touchable aria-label={business_name} disabled={!media.length} onPress={onOpen} style={styles.brochure}>
      <Picture
        source={media[coverIndex(media)]?.file_name}
        transformation="w_auto,q_auto"
        fit="contain"
        subject="listing"
        style={styles.cover}
      />
      <Text numberOfLines={2} style={styles.name}>
        {business_name}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  grid: { paddingHorizontal: 10, paddingVertical: 8 },
  brochure: { gap: 4, paddingHorizontal: 6, paddingVertical: 8 },
  // A mount around each cover, because they have different shapes.
  cover: {
    height: 120,
    borderRadius: 15,
    borderWidth: 8,
    borderColor: Colors.GREY_1,
    backgroundColor: Colors.GREY_1,
  },
  name: { ...CommonStyles.heeboMedium, height: 34, fontSize: 12, lineHeight: 17, textAlign: 'center' },
});
