import { useState } from 'react';
import { Later } from '#/components/waiting/Later';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { openUrl } from '#/core/links';
import { notify } from '#/core/notify';
import { storage } from '#/core/storage';
import { useDispatch } from '#/core/store';
import { useSubmit } from '#/core/useSubmit';
import { type Destination, optionDestination, type Subject, type TabDestination } from './destinations';
import { openScene } from './openScene';
import type { NavigationItem } from './records';
import { getNavigationChannelId } from './slices/home';

const loadChooser = () => import('./tiles/ChooserModal');
const loadRedeem = () => import('./menu/RedeemModal');
const loadChatStart = () => import('./ChatStart');

interface Host {
  openTab: (destination: TabDestination) => void;
  openPage: (item: NavigationItem) => void;
}

type Shown =
  | Extract<Destination, { to: 'chooser' | 'redeem' | 'ask' }>
  | { to: 'business'; channelId: number; business: Subject };

/** Leads from a screen to its destinations. `modals` holds those that show on the screen itself. */
export function useDestinations({ openTab, openPage }: Host) {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const [shown, setShown] = useState<Shown | null>(null);
  /** What the user has typed to the assistant is still there the next time. */
  const [text, setText] = useState('');
  const close = () => setShown(null);

  const [askBusiness, isAsking] = useSubmit(async (businessId: number, subject: Subject) => {
    const outcome = await dispatch(getNavigationChannelId(businessId, token));
    if (outcome.kind !== 'ok') return;
    setText('');
    setShown({ to: 'business', channelId: outcome.data.id, business: subject });
  });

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
      case 'askBusiness':
        return askBusiness(destination.businessId ?? business.id, destination.business);
      default:
        setShown(destination);
    }
  }

  const chooseOption = (key: string, appId?: number) => {
    close();
    go(optionDestination(key, appId));
  };

  const modals = (
    <>
      {shown?.to === 'chooser' && (
        <Later load={loadChooser} onFailure={close}>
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
        <Later load={loadRedeem} onFailure={close}>
          {({ RedeemModal }) => <RedeemModal visible onClose={close} />}
        </Later>
      )}
      {(shown?.to === 'ask' || shown?.to === 'business') && (
        <Later load={loadChatStart} onFailure={close}>
          {({ ChatStart }) => (
            <ChatStart {...(shown.to === 'business' && shown)} text={text} onText={setText} onClose={close} />
          )}
        </Later>
      )}
      <SpinnerOverlay loadingStatus={isAsking} />
    </>
  );
  return { go, modals };
}
