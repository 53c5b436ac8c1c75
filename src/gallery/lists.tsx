import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SearchField } from '#/components/fields/SearchField';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { Header } from '#/components/layout/Header';
import { EmptyList } from '#/components/lists/EmptyList';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { defineOperation } from '#/core/data/operation';
import { countedPage } from '#/core/data/page';
import { type PagerView, usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { api } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Paginator } from '#/core/platform/records';
import { Phone, type Samples } from './Phone';
import type { SampleShop } from './records';

const getShops = defineOperation({
  type: 'GET_SAMPLE_SHOPS',
  request: (page: number, search: string) => api.get(path`/api/gallery/shops`, null, { page, search }),
  pick: (body: { data: Paginator<SampleShop> }, page) => countedPage(body.data, page),
  more: page => page > 1,
});

function Shops({ search = '', inverted = false }) {
  const dispatch = useDispatch();
  const pager = usePager(1, page => dispatch(getShops(page, search)), search);
  return (
    <PagedList
      pager={pager}
      inverted={inverted}
      empty="No shops found"
      renderRow={shop => <ShopRow shop={shop} />}
    />
  );
}

function SearchedShops() {
  const [search, setSearch] = useState('');
  return (
    <Phone>
      <View style={styles.search}>
        <SearchField value={search} onChangeText={setSearch} />
      </View>
      <Shops search={search} />
    </Phone>
  );
}

function ShopRow({ shop }: { shop: SampleShop }) {
  return (
    <ListRow title={shop.name} detail={shop.street} start={<Picture source={shop.image_name} round={48} />} />
  );
}

const stay = async () => {};
const still: PagerView<SampleShop> = {
  rows: [],
  change: () => {},
  status: 'ready',
  hasMore: false,
  refresh: stay,
  more: stay,
  all: async () => true,
};

const someShops = Array.from({ length: 7 }, (_, index) => ({
  id: index,
  name: index === 2 ? 'A shop whose name is longer than anybody would like it to be' : `Shop ${index}`,
  street: index === 3 ? '' : 'Independence Avenue',
  image_name: `shops-${index}`,
}));

export function StillList({
  rows = someShops,
  status,
}: {
  rows?: SampleShop[];
  status: PagerView<SampleShop>['status'];
}) {
  return (
    <Phone>
      <PagedList
        pager={{ ...still, status, rows }}
        empty="No shops found"
        renderRow={shop => <ShopRow shop={shop} />}
      />
    </Phone>
  );
}

const styles = StyleSheet.create({
  bar: { padding: 12, color: Colors.WHITE },
  search: { padding: 8, backgroundColor: Colors.GROUND },
  tile: { alignItems: 'center', gap: 6, padding: 8 },
  tileName: { textAlign: 'center' },
  wide: { width: 200, height: 120, marginRight: 8 },
});

export default {
  'Shops of the platform': <SearchedShops />,
  'Below a collapsing header': (
    <Phone>
      <CollapsingHeader title={<Header title="My Shops" />} bars={<Text style={styles.bar}>ALL SHOPS</Text>}>
        <Shops />
      </CollapsingHeader>
    </Phone>
  ),
  'From the bottom': (
    <Phone>
      <Shops inverted />
    </Phone>
  ),
  'First page loading': <StillList status="loading" rows={[]} />,
  'First page failed': <StillList status="failed" rows={[]} />,
  Refreshing: <StillList status="refreshing" />,
  'Next page loading': <StillList status="more" />,
  'Next page failed': <StillList status="moreFailed" />,
  'No rows': <StillList status="ready" rows={[]} />,
  Grid: (
    <Phone>
      <PagedList
        pager={{ ...still, rows: someShops }}
        columns={3}
        empty=""
        renderRow={({ name, image_name }) => (
          <View style={styles.tile}>
            <Picture source={image_name} round={48} />
            <Text numberOfLines={2} style={styles.tileName}>
              {name}
            </Text>
          </View>
        )}
      />
    </Phone>
  ),
  Horizontal: (
    <PagedList
      pager={{ ...still, rows: someShops }}
      horizontal
      empty=""
      renderRow={({ image_name }) => <Picture source={image_name} style={styles.wide} />}
    />
  ),
  'Empty list without a text': <EmptyList />,
} satisfies Samples;
