import { useState } from 'react';
import { useSearch } from '#/components/fields/useSearch';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { Colors } from '#/components/theme';
import { showFailure } from '#/core/data/showFailure';
import { useApp } from '#/core/user/appContext';
import { AskButton } from '../conversations/AskButton';
import { InboxTab } from '../conversations/InboxTab';
import { NotificationTab } from '../notifications/NotificationTab';
import type { InboxKind, InboxSceneParams, UserNotification } from '../records';
import { ChannelOf } from '../start/ChannelOf';
import { CreateChatComponent } from '../start/CreateChatComponent';

const INBOX = { name: 'Inbox' };
const NOTIFICATIONS = { name: 'Notifications' };
const tabs = [INBOX, NOTIFICATIONS];

const kinds: { name: string; kind: InboxKind }[] = [
  { name: 'Personal', kind: 'personal' },
  { name: 'Business', kind: 'business' },
];

/** The time for a dialog to close before the conversation slides in, in milliseconds. */
const PAUSE = 300;

/** The user's conversations, and news from businesses. */
export default function Inbox({ tab, app_id_value }: InboxSceneParams) {
  const { business } = useApp();
  const [shown, setShown] = useState(tab ? NOTIFICATIONS : INBOX);
  const [kind, setKind] = useState(kinds[0]);
  const { search, button, field } = useSearch();
  const [asked, setAsked] = useState<UserNotification['business']>(null);
  const close = () => setAsked(null);

  return (
    <Screen header={null} background={Colors.APP_BACKGROUND_LIGHT}>
      <CollapsingHeader
        title={<Header plain title="My Inbox" onBack={null} action={button} />}
        bars={
          <>
            {field}
            <TabBar tabs={tabs} selected={shown} onSelect={setShown} />
            {shown === INBOX && <TabBar isSecond tabs={kinds} selected={kind} onSelect={setKind} />}
          </>
        }
      >
        {shown === INBOX ? (
          <InboxTab kind={kind?.kind ?? 'personal'} search={search} button={<AskButton pause={PAUSE} />} />
        ) : (
          <NotificationTab appId={app_id_value || business.id} search={search} onChat={setAsked} />
        )}
      </CollapsingHeader>
      {asked && (
        <ChannelOf businessId={asked.id} showFailure={showFailure} onFailure={close}>
          {channel => (
            <CreateChatComponent
              target={{ channel }}
              chatInfo={asked}
              showFailure={showFailure}
              pause={PAUSE}
              onClose={close}
            />
          )}
        </ChannelOf>
      )}
    </Screen>
  );
}
