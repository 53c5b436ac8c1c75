import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { Colors } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { router, type SceneParams } from '#/core/router';
import { useDispatch, useSlice } from '#/core/store';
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
  const { gridListData, isGetGridListDataSuccess } = useSlice('gridListPage');
  const items = gridListData[page.id];
  const isLoading = !items && isGetGridListDataSuccess;
  const { go, modals } = useDestinations({
    openTab: tab => router.open('main', paramsOf(tab)),
    openPage: setPage,
  });

  // Before anything is drawn, or a page that is on its way would look like an empty one.
  useLayoutEffect(() => {
    dispatch(getGridListData(page.id, 1, token));
  }, [dispatch, page, token]);

  return (
    <View style={styles.scene}>
      <Header title={page.name} plain onBack={null} />
      <View style={styles.content}>
        {!isLoading && (
          <Entries
            layout={page.type === 'GRID-PAGE' ? 'grid' : 'list'}
            entries={items ?? []}
            columns={5}
            onPress={item => go(itemDestination(item, homeBusiness(), 'page'))}
          />
        )}
        <SpinnerOverlay loadingStatus={isLoading} />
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
