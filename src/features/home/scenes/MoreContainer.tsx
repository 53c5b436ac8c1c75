import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { EmptyList } from '#/components/lists/EmptyList';
import { WebPage } from '#/components/media/WebPage';
import { Colors } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { router, type SceneParams } from '#/core/router';
import { useDispatch, useSlice } from '#/core/store';
import type { LinkPage } from '../records';
import { getMore, START_PAGE } from '../slices/morePage';
import { Entries } from '../tiles/Entries';

/** Browses the pages of a business: down by their entries, up by closing. */
export default function MoreContainer({ app_id_value }: SceneParams['morePage']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { more, moreList, isMoreLoading } = useSlice('morePage');
  const [pageId, setPageId] = useState(START_PAGE);
  const [loadedWebPage, setLoadedWebPage] = useState<number | null>(null);
  const isWebPageLoading = more?.type === 'WEBVIEW-PAGE' && more.id !== loadedWebPage;

  // Before anything is drawn: the slice still holds the page of the last visit.
  useLayoutEffect(() => {
    dispatch(getMore(pageId, app_id_value, token));
  }, [dispatch, pageId, app_id_value, token]);

  /** Of the application's own scenes these pages lead to the telehealth service alone. */
  const open = ({ id, type, link }: LinkPage) => {
    if (type !== 'APP-PAGE') setPageId(id);
    else if (link === 'carevia') router.open('careviaHome');
  };

  const close = () => {
    const above = more?.parent_id ?? -1;
    if (pageId === START_PAGE || above < 0) router.pop();
    else setPageId(above);
  };

  return (
    <View style={styles.scene}>
      <Header title={more?.name ?? 'Quenzo More'} plain onBack={null} />
      <View style={styles.content}>
        {more && (
          <Page page={more} entries={moreList} onOpen={open} onLoaded={() => setLoadedWebPage(more.id)} />
        )}
        {!more && !isMoreLoading && <EmptyList text="No page found" />}
        <SpinnerOverlay loadingStatus={isMoreLoading} />
      </View>
      <FooterClose handleModal={close} disabled={isWebPageLoading} />
    </View>
  );
}

interface PageProps {
  page: LinkPage;
  entries: LinkPage[];
  onOpen: (entry: LinkPage) => void;
  onLoaded: () => void;
}

function Page({ page: { type, link }, entries, onOpen, onLoaded }: PageProps) {
  switch (type) {
    case 'GRID-PAGE':
      return <Entries layout="grid" entries={entries} columns={4} onPress={onOpen} />;
    case 'LIST-PAGE':
      return <Entries layout="list" entries={entries} columns={4} onPress={onOpen} />;
    case 'WEBVIEW-PAGE':
      return <WebPage url={link} onLoaded={onLoaded} />;
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  scene: { flex: 1 },
  content: { flex: 1, backgroundColor: Colors.WHITE },
});
