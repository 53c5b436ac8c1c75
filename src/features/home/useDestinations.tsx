import { Later } from '#/components/waiting/Later';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { openUrl } from '#/core/navigation/links';
import { useShown } from '#/core/navigation/useShown';
import { notify } from '#/core/notices/notify';
import { storage } from '#/core/storage/storage';
import { useApp } from '#/core/user/appContext';
import { ChatStart } from '#/features/inbox';
import { type Destination, optionDestination, type TabDestination } from './destinations';
import { openScene } from './openScene';
import type { NavigationItem } from './records';

const loadChooser = () => import('./tiles/ChooserModal');
const loadRedeem = () => import('./menu/RedeemModal');

interface Host {
  openTab: (destination: TabDestination) => void;
  openPage: (item: NavigationItem) => void;
}

type Shown = Extract<Destination, { to: 'chooser' | 'redeem' | 'ask' | 'askBusiness' }>;

/** Opens destinations. The scene has to render `modals`, because some destinations are dialogs. */
export function useDestinations({ openTab, openPage }: Host) {
  const { business } = useApp();
  const [shown, show, close] = useShown<Shown>();

  async function go(destination?: Destination): Promise<void> {
    if (!destination) return;
    switch (destination.to) {
      case 'tab':
        return openTab(destination);
      case 'scene':
        return openScene(destination.key, destination.params);
      case 'carevia':
        return openScene('careviaHome', { user_type: await storage.read('LOGGED_USERTYPE') });
      case 'page':
        return openPage(destination.item);
      case 'external':
        if (!(await openUrl(destination.url))) notify.alert("Can't open the URL: ", destination.url);
        return;
      default:
        show(destination);
    }
  }

  const chooseOption = (key: string, appId?: number) => {
    close();
    go(optionDestination(key, appId));
  };

  const modals = (
    <>
      {shown?.to === 'chooser' && (
        <Later load={loadChooser} onFailure={close} placeholder={<SpinnerOverlay loadingStatus />}>
          {({ ChooserModal }) => (
            <ChooserModal
              chooser={shown.chooser}
              onChoose={key => chooseOption(key, shown.appId)}
              onClose={close}
            />
          )}
        </Later>
      )}
      {shown?.to === 'redeem' && (
        <Later load={loadRedeem} onFailure={close} placeholder={<SpinnerOverlay loadingStatus />}>
          {({ RedeemModal }) => <RedeemModal visible onClose={close} />}
        </Later>
      )}
      {shown?.to === 'ask' && <ChatStart onClose={close} />}
      {shown?.to === 'askBusiness' && (
        <ChatStart business={{ ...shown.business, id: shown.business.id ?? business.id }} onClose={close} />
      )}
    </>
  );
  return { go, modals };
}
