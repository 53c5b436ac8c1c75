import ArrowRight from 'lucide-react-native/icons/arrow-right';
import TicketCheck from 'lucide-react-native/icons/ticket-check';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { useSearch } from '#/components/fields/useSearch';
import { IconButton } from '#/components/IconButton';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { EmptyList } from '#/components/lists/EmptyList';
import { PagedList } from '#/components/lists/PagedList';
import { GoPremiumUpgrade } from '#/components/premium/GoPremiumUpgrade';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import type { Outcome } from '#/core/data/operation';
import type { Page } from '#/core/data/page';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { isPremiumAccount } from '#/core/user/membership';
import { ListKind, type SubscriptionItem } from '../records';
import { getSubscriptions } from '../slices/subscriptions';
import { RedeemCodeModal } from '../subscriptions/RedeemCodeModal';
import { SingleSubscription } from '../subscriptions/SingleSubscription';
import { SubscriptionInfo } from '../subscriptions/SubscriptionInfo';
import { SubscriptionRow } from '../subscriptions/SubscriptionRow';
import { type SectionRow, sectionRows } from '../subscriptions/sections';

const tabs = [
  { kind: ListKind.available, name: 'Available' },
  { kind: ListKind.mine, name: 'My Subscriptions' },
] as const;

/** Lists the subscriptions that businesses offer, and the user's own. */
export default function SubscriptionsContainer({
  app_id_value,
  singleSubscriptionId,
}: SceneParams['subscriptions']) {
  const { business } = useApp();
  const appId = app_id_value || business.id;
  return singleSubscriptionId ? (
    <SingleSubscription id={singleSubscriptionId} appId={appId} />
  ) : (
    <Subscriptions appId={appId} />
  );
}

function Subscriptions({ appId }: { appId: number }) {
  const dispatch = useDispatch();
  const { token, business, account } = useApp();
  const [tab, setTab] = useState<(typeof tabs)[number]>(tabs[0]);
  const { search, button, field } = useSearch();
  const [shown, setShown] = useState<SubscriptionItem | null>(null);
  const [isRedeeming, setRedeeming] = useState(false);
  const [isPromoting, setPromoting] = useState(false);
  const { kind } = tab;
  const isMine = kind === ListKind.mine;

  const load = async (page: number): Promise<Outcome<Page<SectionRow>>> => {
    const outcome = await dispatch(getSubscriptions(kind, search, appId, page, token));
    if (outcome.kind !== 'ok') return outcome;
    return { kind: 'ok', data: { rows: sectionRows(outcome.data, page), next: outcome.data.next } };
  };
  const pager = usePager(1, load, `${appId} ${kind} ${search}`);
  useReloadOnChange(['subscriptions'], pager.refresh);

  const renderRow = ({ heading, note, subscription }: SectionRow) => {
    if (subscription)
      return <SubscriptionRow subscription={subscription} isMine={isMine} onOpen={setShown} />;
    if (note) return <EmptyList text={note} />;
    return (
      <Text role="heading" style={styles.heading}>
        {heading}
      </Text>
    );
  };

  return (
    <Screen
      title="Subscriptions"
      action={
        <View style={styles.actions}>
          {button}
          <IconButton icon={TicketCheck} label="Redeem a code" onPress={() => setRedeeming(true)} />
        </View>
      }
    >
      {field}
      <TabBar tabs={tabs} selected={tab} onSelect={setTab} />
      <PagedList
        pager={pager}
        empty="No subscription found"
        renderRow={renderRow}
        button={
          !isPremiumAccount(account, true) &&
          pager.status !== 'loading' && (
            <Button
              label="WHAT PREMIUM GETS YOU"
              kind="accent"
              icon={ArrowRight}
              onPress={() => setPromoting(true)}
              style={styles.promotion}
            />
          )
        }
      />
      {shown && (
        <SubscriptionInfo
          key={shown.id}
          subscription={shown}
          isMine={isMine}
          appId={appId}
          onClose={() => setShown(null)}
        />
      )}
      {isRedeeming && <RedeemCodeModal onClose={() => setRedeeming(false)} />}
      <GoPremiumUpgrade business={business} showGoPremium={isPromoting} handleShowGoPremium={setPromoting} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row' },
  heading: {
    ...CommonStyles.heeboBold,
    paddingHorizontal: 16,
    paddingTop: 20,
    paddingBottom: 4,
    fontSize: 15,
    color: Colors.GREY_3,
  },
  promotion: { ...CommonStyles.iosShadow, position: 'absolute', bottom: 16, alignSelf: 'center' },
});
