import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FilterBar } from '#/components/FilterTags/FilterBar';
import { PickerList } from '#/components/fields/PickerList';
import { useSearch } from '#/components/fields/useSearch';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { Header } from '#/components/layout/Header';
import { PillTabs } from '#/components/layout/PillTabs';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useLoad, withRetry } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { AppConfig } from '#/core/platform/config';
import { useApp } from '#/core/user/appContext';
import { FeedTabs, PostingBand } from '#/features/feed/widgets';
import { CreateChatComponent } from '#/features/inbox';
import { useNewListing } from '../create/useNewListing';
import { startOf, subTabsOf, tabsOf, withTab } from '../filter';
import { ChosenFilters } from '../list/ChosenFilters';
import { ListingCard, TurningContext } from '../list/ListingCard';
import { ListingFilters } from '../list/ListingFilters';
import { PICKER_COLOR } from '../list/pickerColor';
import { useListings } from '../list/useListings';
import { ListingPage } from '../listing/ListingPage';
import type { ListingItem, MarketplaceListing } from '../records';
import { getCategories, getTowns } from '../requests/listings';

const NONE = -1;

/** A marketplace: listings of one type that people and businesses sell, raffle or auction. */
export default function MarketPlaceContainer({
  selectedMarketplaceType: type,
  app_id_value,
}: SceneParams['marketPlace']) {
  const dispatch = useDispatch();
  const { business, token } = useApp();
  const ownerId = Number(app_id_value) || null;
  const appId = ownerId ?? AppConfig.APP_ID;
  const businessId = ownerId ?? business.id;

  const [filter, setFilter] = useState(() => startOf(type));
  const { search: text, clear, button, field } = useSearch();
  const [picker, setPicker] = useState<'towns' | 'filters' | null>(null);
  const [opened, setOpened] = useState<ListingItem | null>(null);
  const [asked, setAsked] = useState<MarketplaceListing | null>(null);
  const closePicker = () => setPicker(null);

  const tree = useLoad(() => dispatch(getCategories(ownerId, token)), ownerId);
  const towns = useLoad(() => dispatch(getTowns(token)));
  const { pager, changeListing, turnHeart, isTurning } = useListings(filter, text, appId);
  const newListing = useNewListing({ type, tab: filter.tab, appId, businessId });

  const categories = tree.data ?? [];
  const tabs = tabsOf(categories, type);
  // No tab is selected while there are chosen categories: they may belong to several tabs or to none.
  const shownTab = filter.categories.length ? NONE : filter.tab;
  const subTabs = subTabsOf(tabs.find(({ id }) => id === shownTab));

  const turnTo = (tab: number, subTab?: number) => {
    setFilter(withTab(filter, tab, subTab));
    clear();
  };

  return (
    <Screen
      header={null}
      background={Colors.GROUND}
      isEndless
      isBusy={newListing.isPricing}
      footer={
        <FilterBar
          towns={filter.town ? [filter.town] : []}
          onTowns={() => {
            setFilter({ ...filter, town: undefined });
            setPicker('towns');
          }}
          onFilters={() => {
            setFilter({ ...filter, categories: [], tags: [] });
            setPicker('filters');
          }}
        />
      }
    >
      <CollapsingHeader
        title={<Header title="MarketPlace" action={button} />}
        bars={
          <>
            {field}
            {tabs.length > 0 && (
              <FeedTabs hasAll={false} categories={tabs} selectedId={shownTab} onSelect={turnTo} />
            )}
            {subTabs.length > 0 && (
              <View style={styles.subTabs}>
                <PillTabs
                  tabs={subTabs}
                  selected={subTabs.find(({ id }) => id === filter.subTab)}
                  onSelect={({ id }) => turnTo(filter.tab, id)}
                />
              </View>
            )}
            <ChosenFilters filter={filter} onChange={setFilter} />
            <PostingBand />
          </>
        }
      >
        <TurningContext value={isTurning}>
          <PagedList
            pager={withRetry(pager, tree)}
            empty="No marketplace found"
            renderRow={item => <ListingCard item={item} onOpen={setOpened} onHeart={turnHeart} />}
            button={newListing.button}
          />
        </TurningContext>
      </CollapsingHeader>

      <PickerList
        visible={picker === 'towns'}
        label="Towns"
        items={towns.data ?? undefined}
        labelOf={({ name }) => name}
        closeLabel="DONE"
        barColor={PICKER_COLOR}
        isLoading={towns.status === 'loading'}
        onRetry={towns.reload}
        onPick={town => {
          setFilter({ ...filter, town });
          closePicker();
        }}
        onClose={closePicker}
      />
      {picker === 'filters' && (
        <ListingFilters
          tree={categories}
          type={type}
          onFilter={chosen => setFilter({ ...filter, ...chosen })}
          onClose={closePicker}
        />
      )}
      {opened && (
        <ListingPage
          key={opened.id}
          item={opened}
          businessId={businessId}
          onChange={change => changeListing(opened.id, change)}
          onChat={listing => {
            setOpened(null);
            setAsked(listing);
          }}
          onDeleted={() => {
            pager.change(rows => rows.filter(({ id }) => id !== opened.id));
            // The user may have opened another listing in the meantime.
            setOpened(current => (current === opened ? null : current));
          }}
          onClose={() => setOpened(null)}
        />
      )}
      {newListing.modal}
      {asked && (
        <CreateChatComponent
          target={{ type: asked.chatChannelType || 'CHANNEL_ID', id: asked.chatChannelId }}
          chatInfo={asked}
          onClose={() => setAsked(null)}
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  subTabs: { backgroundColor: Colors.WHITE },
});
