import { Screen } from '#/components/layout/Screen';
import { Loaded } from '#/components/waiting/Loaded';
import { useReloadOnChange } from '#/core/data/changes';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { getSubscriptionsInfo } from '../slices/subscriptions';
import { SubscriptionInfo } from './SubscriptionInfo';

/** Shows one subscription as a scene. Closing it returns to the previous scene. */
export function SingleSubscription({ id, appId }: { id: number | string; appId: number }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const info = useLoad(() => dispatch(getSubscriptionsInfo(id, token)), id);
  useReloadOnChange(['subscriptions'], info.reload);
  if (info.data)
    return (
      <SubscriptionInfo
        subscription={info.data}
        isMine={false}
        isAlone
        appId={appId}
        onClose={() => router.pop()}
      />
    );
  return (
    <Screen title="Subscription">
      <Loaded record={info}>{() => null}</Loaded>
    </Screen>
  );
}
