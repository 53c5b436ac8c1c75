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
import { useApp } from '#/core/appContext';
import { announce, useChanges } from '#/core/changes';
import { AppConfig } from '#/core/config';
import { isPremiumAccount } from '#/core/membership';
import { notify } from '#/core/notify';
import { usePager } from '#/core/pager';
import type { SceneParams } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useLatest } from '#/core/useLatest';
import { useLoad } from '#/core/useLoad';
import { useStillHere } from '#/core/useStillHere';
import { useTurn } from '#/core/useTurn';
import { besideCreateButton, CreateButton, FeedTabs, PostingBand } from '#/features/feed/widgets';
import { CreateChatComponent } from '#/features/inbox';
import type { ListingDescription } from '../create/entries';
import { formFor } from '../create/forms';
import { ListingForm } from '../create/ListingForm';
import { askFor, startOf, subTabsOf, tabsOf, withTab } from '../filter';
import { ChosenFilters } from '../list/ChosenFilters';
import { ListingCard, TurningContext } from '../list/ListingCard';
import { ListingFilters } from '../list/ListingFilters';
import { PICKER_COLOR } from '../list/pickerColor';
import { ListingPage } from '../listing/ListingPage';
import { useListingFee } from '../listing/usePurchase';
import type { ListingItem, MarketplaceListing } from '../records';
import { getCategories, getListings, getTowns, searchListings, toggleFavourite } from '../requests/listings';

const NONE = -1;

const WAITS_FOR_FEE =
  'Others see it once its fee is paid: open it in the marketplace and choose PAY FOR LISTING.';

/** What people and businesses sell, raffle and auction: one kind of it. */
export default function MarketPlaceContainer({
  selectedMarketplaceType: type,
  app_id_value,
}: SceneParams['marketPlace']) {
  const dispatch = useDispatch();
  const { account, business, token } = useApp();
  const ownerId = Number(app_id_value) || null;
  const appId = ownerId ?? AppConfig.APP_ID;
  const businessId = ownerId ?? business.id;

  const [filter, setFilter] = useState(() => startOf(type));
  const { search: text, clear, button, field } = useSearch();
  const [picker, setPicker] = useState<'towns' | 'filters' | null>(null);
  const [opened, setOpened] = useState<ListingItem | null>(null);
  const [asked, setAsked] = useState<MarketplaceListing | null>(null);
  const [form, setForm] = useState<ListingDescription | null>(null);
  const closePicker = () => setPicker(null);

  const tree = useLoad(() => dispatch(getCategories(ownerId, token)), ownerId);
  const towns = useLoad(() => dispatch(getTowns(token)));
  const { pages, search } = askFor(filter, text, appId);
  const pager = usePager(
    1,
    page => dispatch(pages ? getListings(pages, page, token) : searchListings(search, token)),
    JSON.stringify(pages ?? search),
  );
  useChanges(['feed'], pager.refresh);

  const categories = tree.data ?? [];
  const tabs = tabsOf(categories, type);
  // Chosen categories may stand in several tabs, or in none of them.
  const shownTab = filter.categories.length ? NONE : filter.tab;
  const subTabs = subTabsOf(tabs.find(({ id }) => id === shownTab));

  const turnTo = (tab: number, subTab?: number) => {
    setFilter(withTab(filter, tab, subTab));
    clear();
  };

  const changeListing = (id: number, change: (listing: MarketplaceListing) => MarketplaceListing) =>
    pager.change(rows => rows.map(row => (row.id === id ? { ...row, data: change(row.data) } : row)));

  const rows = useLatest(pager.rows);
  const [turnHeart, isTurning] = useTurn<ListingItem>({
    isOn: ({ data }) => data.isfavourite,
    async turn({ id, data }) {
      const isfavourite = !data.isfavourite;
      const outcome = await dispatch(toggleFavourite(id, token));
      if (outcome.kind === 'ok') changeListing(outcome.data, listing => ({ ...listing, isfavourite }));
      return outcome;
    },
    // Only the list knows.
    async look(item) {
      await dispatch(announce(['feed']));
      const found = rows.current.find(({ id }) => id === item.id);
      return found === item ? undefined : found?.data.isfavourite;
    },
  });

  const isStillHere = useStillHere();
  const [payFee, isPricing] = useListingFee();
  const offered = formFor(type, filter.tab, isPremiumAccount(account));

  async function askForFee(listing: unknown) {
    const id = Number(listing);
    const ended = id && isStillHere() ? await payFee(id, businessId) : 'left';
    // Whoever reads of the failure alone would list it once more.
    if (ended !== 'ok' && ended !== 'unauthorized' && ended !== 'stale')
      notify.alert('Your listing is saved', WAITS_FOR_FEE);
  }

  const refresh = () => {
    if (tree.status === 'failed') tree.reload();
    return pager.refresh();
  };

  return (
    <Screen
      header={null}
      background={Colors.GROUND}
      isBusy={isPricing}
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
            pager={{ ...pager, refresh }}
            empty="No marketplace found"
            renderRow={item => <ListingCard item={item} onOpen={setOpened} onHeart={turnHeart} />}
            contentStyle={offered && besideCreateButton}
          />
        </TurningContext>
      </CollapsingHeader>
      {offered && <CreateButton label="Create a listing" onPress={() => setForm(offered)} />}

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
            // By then another one may be open.
            setOpened(held => (held === opened ? null : held));
          }}
          onClose={() => setOpened(null)}
        />
      )}
      {form && (
        <ListingForm
          form={form}
          businessId={businessId}
          appId={appId}
          onUnpaid={askForFee}
          onClose={() => setForm(null)}
        />
      )}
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
