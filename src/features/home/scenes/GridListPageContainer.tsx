import { useState } from 'react';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { router, type SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { itemDestination } from '../destinations';
import { homeBusiness } from '../loadHome';
import { HomeNotices } from '../shell/HomeNotices';
import { paramsOf } from '../shell/shell';
import { getGridListData } from '../slices/gridListPage';
import { Entries } from '../tiles/Entries';
import { useDestinations } from '../useDestinations';

/** The items behind a tile. If an item is a page itself, it opens in this scene. */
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
    <Screen title={page.name} plain onBack={null} footer={<FooterClose />}>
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
      {modals}
      <HomeNotices />
    </Screen>
  );
}
