import Search from 'lucide-react-native/icons/search';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import { SearchModal } from '#/components/dialogs/SearchModal';
import { FilterBar } from '#/components/FilterTags/FilterBar';
import { FilterTagsModal } from '#/components/FilterTags/searchable';
import { IconButton } from '#/components/IconButton';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { CardsWaiting } from '#/components/waiting/CardsWaiting';
import { reloadChanged, useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useLoad, withRetry } from '#/core/data/useLoad';
import { router, type SceneParams } from '#/core/navigation/router';
import { useReturn } from '#/core/navigation/useReturn';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { businessIdOf, shopTypeOf } from '../business';
import { CategoryStrip } from '../directory/CategoryStrip';
import { FavoriteShopModal } from '../directory/FavoriteShopModal';
import { ShopCard } from '../directory/ShopCard';
import { type Chosen, everything, ShopFilters } from '../directory/ShopFilters';
import type { ShopBusiness, ShopBusinessFilter } from '../records';
import { getBusinesses, getCategories, getLocationTags, searchBusinesses } from '../slices/shop';

/** The eateries or the stores of the platform, filtered by town, category and keyword tags. */
export default function ShopContainer({ selectedShopMainMenu, app_id_value }: SceneParams['shop']) {
  const dispatch = useDispatch();
  const { token, selectedLocation } = useApp();
  const shopType = shopTypeOf(selectedShopMainMenu);
  const [modal, setModal] = useState<'search' | 'favourites' | 'filters' | 'towns' | null>(null);
  const [chosen, setChosen] = useState<Chosen>(everything);
  /** The towns that filter the list. They follow the selection when the user closes the picker. */
  const [towns, setTowns] = useState(selectedLocation);
  // The selected towns belong to the whole app, so another scene may have changed them.
  useReturn(() => setTowns(selectedLocation));

  const filter: ShopBusinessFilter = {
    location_ids: towns.map(({ id }) => id),
    tags: chosen.tags.map(({ id }) => id),
    category: chosen.category,
    search: '',
    shop_type: shopType,
  };
  const categories = useLoad(() => dispatch(getCategories(shopType, app_id_value, token)), shopType);
  const categoryList = categories.data?.rows ?? [];
  const locations = useLoad(() => dispatch(getLocationTags(token)));
  const townsWithShops = locations.data?.rows;
  /** Selected towns without shops. They are listed, too, so that the user can deselect them. */
  const townsWithoutShops = towns.filter(({ id }) => !townsWithShops?.some(town => sameId(town.id, id)));
  const pager = usePager(
    1,
    page => dispatch(getBusinesses(filter, app_id_value, page, token)),
    JSON.stringify(filter),
  );
  useReloadOnChange(['shops'], pager.refresh);

  const close = () => setModal(null);
  const reloadShops = () => {
    dispatch(reloadChanged(['shops']));
  };
  const open = (business: ShopBusiness) => {
    close();
    reloadShops();
    router.open('shopProduct', { selectedBusiness: business, selectedBusinessId: businessIdOf(business) });
  };

  return (
    <Screen
      header={null}
      isEndless
      footer={
        <FilterBar
          towns={selectedLocation}
          onTowns={() => setModal('towns')}
          onFilters={() => setModal('filters')}
        />
      }
    >
      <CollapsingHeader
        title={
          <Header
            title={shopType === 'EATS' ? 'VelmoEats' : 'VelmoStore'}
            action={
              <View style={styles.actions}>
                <IconButton
                  icon={icons.unfavorite}
                  label="My favourites"
                  onPress={() => setModal('favourites')}
                />
                <IconButton icon={Search} label="Search" onPress={() => setModal('search')} />
              </View>
            }
          />
        }
        bars={
          <CategoryStrip
            categories={categories.status === 'loading' ? null : categoryList}
            selectedId={chosen.category}
            onSelect={category => category !== chosen.category && setChosen({ category, tags: [] })}
          />
        }
      >
        <PagedList
          pager={withRetry(pager, categories)}
          keyOf={businessIdOf}
          empty="No shop found"
          waiting={<CardsWaiting />}
          renderRow={business => <ShopCard business={business} onOpen={() => open(business)} />}
        />
      </CollapsingHeader>

      {modal === 'filters' && (
        <ShopFilters
          categories={categoryList}
          chosen={chosen}
          onLeave={picked => {
            setChosen(picked);
            close();
          }}
        />
      )}
      <FilterTagsModal
        showModal={modal === 'towns'}
        handleShowModal={() => {
          setTowns(selectedLocation);
          close();
        }}
        items={townsWithShops && [...townsWithoutShops, ...townsWithShops]}
        isGetKeywordsLoading={locations.status === 'loading'}
        onRetry={locations.reload}
        selectedItems={selectedLocation}
        onChangeSelectedItem={() => {}}
        isLocationItem
      />
      {modal === 'favourites' && (
        <FavoriteShopModal
          onOpen={open}
          onClose={() => {
            close();
            reloadShops();
          }}
        />
      )}
      <SearchModal
        visible={modal === 'search'}
        shortest={2}
        search={(text, page) => dispatch(searchBusinesses({ ...filter, search: text }, page, token))}
        onPick={open}
        onClose={close}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ actions: { flexDirection: 'row' } });
