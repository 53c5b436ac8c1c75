import { useState } from 'react';
import { FooterClose, RAISED } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { usePageControls } from '#/components/media/usePageControls';
import { WebPage } from '#/components/media/WebPage';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { router, type SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import type { LinkPage } from '../records';
import { getMore, START_PAGE } from '../slices/morePage';
import { Entries } from '../tiles/Entries';

/** Browses a business's tree of pages. The close button leads to the parent page. */
export default function MoreContainer({ app_id_value }: SceneParams['morePage']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [pageId, setPageId] = useState(START_PAGE);
  const [loadedWebPage, setLoadedWebPage] = useState<number | null>(null);
  const page = useLoad(() => dispatch(getMore(pageId, app_id_value, token)), pageId);
  const isWebPage = page.data?.type === 'WEBVIEW-PAGE';
  const isWebPageLoading = isWebPage && page.data?.id !== loadedWebPage;
  const { turn, reloadButton, openButton } = usePageControls(page.data?.link);

  /** The telehealth service is the only scene of the app that these pages can open. */
  const open = ({ id, type, link }: LinkPage) => {
    if (type !== 'APP-PAGE') setPageId(id);
    else if (link === 'carevia') router.open('careviaHome');
  };

  const close = () => {
    const above = Number(page.data?.parent_id ?? -1);
    if (pageId === START_PAGE || above < 0) router.pop();
    else setPageId(above);
  };

  return (
    <Screen
      title={page.data?.name ?? 'Quenzo More'}
      plain
      onBack={null}
      start={isWebPage && reloadButton}
      action={isWebPage && openButton}
      footer={<FooterClose handleModal={close} disabled={isWebPageLoading} />}
      contentStyle={isWebPage && { paddingBottom: RAISED }}
    >
      <Loaded record={page}>
        {shown => <Page key={turn} page={shown} onOpen={open} onLoaded={() => setLoadedWebPage(shown.id)} />}
      </Loaded>
    </Screen>
  );
}

interface PageProps {
  page: LinkPage;
  onOpen: (entry: LinkPage) => void;
  onLoaded: () => void;
}

function Page({ page: { type, link, children }, onOpen, onLoaded }: PageProps) {
  const entries = children ?? [];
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
