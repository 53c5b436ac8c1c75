import { Fragment, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSearch } from '#/components/fields/useSearch';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { CardsWaiting } from '#/components/waiting/CardsWaiting';
import { usePager, withFilteredRows } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { CreateChatComponent } from '#/features/inbox';
import { BusinessCard } from '../BusinessCard';
import { CategoryBars, type Choice } from '../filter/CategoryBars';
import { isNamed, traitsOf } from '../filter/rules';
import { useTagFilter } from '../filter/useTagFilter';
import { BelowMap } from '../map/BelowMap';
import { useBusinessMap } from '../map/useBusinessMap';
import type { CategoryNode, DirectoryBusiness } from '../records';
import { getCategoryListing } from '../slices/listing';
import { contentsOf } from '../tree';

/** The businesses of one part of the directory, as a list or on a map. */
export default function ListingContainer({ ecosystemId }: SceneParams['listing']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const tree = usePager(null, () => dispatch(getCategoryListing(ecosystemId, token)), ecosystemId);
  const [chosen, setChosen] = useState<Choice>({});
  const search = useSearch();
  const [chatPartner, setChatPartner] = useState<DirectoryBusiness | null>(null);
  const filter = useTagFilter({ isOnlyHere: true });

  const [top] = tree.rows;
  const categories = top?.all_children ?? [];
  const category = categories.find(({ id }) => id === chosen.category) ?? categories[0];
  const { parts, businesses } = contentsOf(category, chosen.part);
  const fitting = filter.narrow(businesses, traitsOf);
  const shown = fitting.filter(({ name }) => isNamed(name, search.search));
  const { map, toggle, popUp, isRoute, showOne, showAll } = useBusinessMap({
    businesses: fitting,
    picture: top?.image_name,
  });

  const choose = (choice: Choice) => {
    setChosen(choice);
    filter.clear();
    showAll();
  };
  const bars = (tabs: CategoryNode[] | null) => (
    <CategoryBars categories={tabs} parts={parts} chosen={chosen} onChoose={choose} />
  );

  return (
    <>
      <BelowMap
        map={
          map && (
            <Screen title="Listings Velmo">
              {bars(isRoute ? [] : categories)}
              {map}
              {toggle}
            </Screen>
          )
        }
      >
        <Screen header={null} isEndless footer={filter.bar}>
          <CollapsingHeader
            title={<Header title="Listings Velmo" action={search.button} />}
            bars={
              <>
                {search.field}
                {/* Mounted again after the map, so that the tab that was chosen there scrolls into view. */}
                <Fragment key={String(map !== null)}>
                  {bars(tree.status === 'loading' ? null : categories)}
                </Fragment>
              </>
            }
          >
            <PagedList
              pager={withFilteredRows(
                { ...tree, filter: `${category?.id} ${chosen.part}` },
                shown,
                filter.chosen,
                search.search,
              )}
              empty="No listing found"
              contentStyle={styles.list}
              waiting={<CardsWaiting />}
              renderRow={business => (
                <BusinessCard
                  business={business}
                  onMap={() => showOne(business)}
                  onChat={() => setChatPartner(business)}
                />
              )}
            />
          </CollapsingHeader>
          {toggle}
        </Screen>
      </BelowMap>
      {popUp}
      {filter.pickers}
      {chatPartner && (
        <CreateChatComponent
          target={{ type: 'BUSINESS_ID', id: chatPartner.id }}
          chatInfo={chatPartner}
          onClose={() => setChatPartner(null)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // Room for the map button, which floats over the end of the list.
  list: { paddingBottom: 80 },
});
