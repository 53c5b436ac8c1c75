import { Screen } from '#/components/layout/Screen';
import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import { useReloadOnChange } from '#/core/changes';
import { router } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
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
