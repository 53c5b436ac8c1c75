import { FooterClose, RAISED } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { usePageControls } from '#/components/media/usePageControls';
import { WebPage } from '#/components/media/WebPage';
import { hostOf } from '#/core/navigation/links';
import { router, type SceneParams } from '#/core/navigation/router';

/** A web page with the app's header and footer. */
export default function Web({ title, url, handleGetAvailableGames }: SceneParams['web']) {
  const close = () => {
    router.pop();
    handleGetAvailableGames?.();
  };
  const { turn, reloadButton, openButton } = usePageControls(url);
  return (
    <Screen
      // Without a title, the header shows the host: the URL may come from a QR code that anybody can make.
      title={title || hostOf(url)}
      plain
      onBack={null}
      start={reloadButton}
      action={openButton}
      footer={<FooterClose handleModal={close} />}
      // The page may have a button of its own at the bottom, for example to pay.
      contentStyle={{ paddingBottom: RAISED }}
    >
      <WebPage key={turn} url={url} />
    </Screen>
  );
}
