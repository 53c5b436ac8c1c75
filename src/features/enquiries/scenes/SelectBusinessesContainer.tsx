import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { TickMark } from '#/components/fields/TickMark';
import { useSearch } from '#/components/fields/useSearch';
import { toggled, useSelection } from '#/components/fields/useSelection';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { router, type SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { areAllChosen, summaryOf, toggleAll } from '../quote/selection';
import { getAllBusinesses } from '../slices/selectBusinesses';

/** Selects the recipients of a request among all matching businesses. */
export default function SelectBusinessesContainer({
  selectedBusinesses,
  handleSelectedBusiness,
  location_id,
  listing_cats,
  tags,
}: SceneParams['selectBusinesses']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { search, button, field } = useSearch();
  const pager = usePager(
    1,
    page => dispatch(getAllBusinesses({ location_id, listing_cats, tags, search }, page, token)),
    search,
  );
  const [chosen, setChosen] = useState(selectedBusinesses);
  const change = useSelection(chosen, selection => {
    setChosen(selection);
    handleSelectedBusiness?.(selection);
  });
  const row = { role: 'checkbox' } as const;
  const areAllSelected = areAllChosen(pager.rows, chosen);

  /** The user has selected all businesses while the next page was loading, so select its rows too. */
  const [selectsNextPage, setSelectsNextPage] = useState(false);
  const selectLoadedRows = useEffectEvent(() => {
    if (!selectsNextPage || pager.status === 'more') return;
    setSelectsNextPage(false);
    if (pager.status === 'ready' && !areAllSelected) change(selection => toggleAll(pager.rows, selection));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when a page has loaded or failed
  useEffect(() => selectLoadedRows(), [pager.status]);

  return (
    <Screen title="Select Business" action={button}>
      {field}
      <View style={styles.summary}>
        <Text numberOfLines={1} aria-live="polite" style={styles.text}>
          {summaryOf(search ? [] : pager.rows, chosen, !pager.hasMore)}
        </Text>
        <Button label="Done" small onPress={router.pop} />
      </View>
      {pager.rows.length > 0 && (
        <ListRow
          {...row}
          aria-checked={areAllSelected}
          title="Select all businesses"
          start={<Picture subject="business" round={44} />}
          end={<TickMark isOn={areAllSelected} />}
          onPress={() => {
            setSelectsNextPage(!areAllSelected && pager.status === 'more');
            change(selection => toggleAll(pager.rows, selection));
          }}
        />
      )}
      <PagedList
        pager={pager}
        empty="No business found"
        renderRow={business => {
          const isChosen = chosen.some(({ id }) => id === business.id);
          return (
            <ListRow
              {...row}
              aria-checked={isChosen}
              title={business.name}
              start={
                <Picture
                  source={business.image_logo_name}
                  transformation="c_fill,h_180,w_180"
                  subject="business"
                  round={44}
                />
              }
              end={<TickMark isOn={isChosen} />}
              onPress={() => {
                setSelectsNextPage(false);
                change(toggled(business));
              }}
            />
          );
        }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  summary: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    backgroundColor: '#FFE95A',
  },
  text: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 14 },
});
