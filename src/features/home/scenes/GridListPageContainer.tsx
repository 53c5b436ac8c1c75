import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { Colors } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import { router, type SceneParams } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { itemDestination } from '../destinations';
import { homeBusiness } from '../loadHome';
import { HomeNotices } from '../shell/HomeNotices';
import { paramsOf } from '../shell/shell';
import { getGridListData } from '../slices/gridListPage';
import { Entries } from '../tiles/Entries';
import { useDestinations } from '../useDestinations';

/** The items behind a tile. A page among them opens in place. */
export default function GridListPageContainer({ selectedNavigation }: SceneParams['gridListPage']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [page, setPage] = useState(selectedNavigation);
  const items = useLoad(() => dispatch(getGridListData(page.id, 1, token)), page.id);
  const { go, modals } = useDestinations({
    openTab: tab => router.open('main', paramsOf(tab)),
    openPage: setPage,
  });

  return (
    <View style={styles.scene}>
      <Header title={page.name} plain onBack={null} />
      <View style={styles.content}>
        <Loaded record={items}>
          {({ rows }) => (
            <Entries
              layout={page.type === 'GRID-PAGE' ? 'grid' : 'list'}
              entries={rows}
              columns={5}
              onPress={item => go(itemDestination(item, homeBusiness(), 'page'))}
            />
          )}
        </Loaded>
      </View>
      <FooterClose />
      {modals}
      <HomeNotices />
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1 },
  content: { flex: 1, backgroundColor: Colors.WHITE },
});
