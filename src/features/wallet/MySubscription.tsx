// No scene shows this list, only the gallery.
import Repeat from 'lucide-react-native/icons/repeat';
import { StyleSheet, View } from 'react-native';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { defineOperation } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { router } from '#/core/navigation/router';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import type { Paginator } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import type { UserSubscription } from './records';

const getMySubscriptions = defineOperation({
  type: 'GET_MY_SUBSCRIPTIONS',
  request: (token: Token) => api.get(path`/api/subscription/user/get`, token),
  accept: ({ body }) => Boolean(body?.data),
  pick: ({ data }: { data: Paginator<UserSubscription> }) => wholeList(data.data),
  notice: () => notify.toast(ERROR_MESSAGE),
  unauthorized: 'refuse',
});

export function MySubscription() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, () => dispatch(getMySubscriptions(token)));
  useReloadOnChange(['subscriptions'], pager.refresh);
  return (
    <PagedList
      pager={pager}
      empty="No subscription found"
      renderRow={subscription => <SubscriptionRow subscription={subscription} />}
    />
  );
}

function SubscriptionRow({ subscription }: { subscription: UserSubscription }) {
  const { selectedCountry } = useApp();
  const { name, business_name, description, image_name, amount, duration, type } = subscription;
  return (
    <Touchable
      aria-label={name}
      onPress={() => router.open('SubscriptionDetails', { data: subscription })}
      style={styles.row}
    >
      <Picture source={image_name} transformation="c_fill,h_300,w_300" style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.detail}>{`from ${business_name}`}</Text>
        <Text style={styles.detail}>{description}</Text>
        <Text>{`${selectedCountry?.currency_symbol ?? ''} ${amount} per ${duration}days`}</Text>
      </View>
      {type !== 'ONCE_OFF' && <Repeat size={20} color={Colors.PRIMARY_COLOR} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  picture: { width: 72, height: 72, borderRadius: 10 },
  texts: { flex: 1, gap: 2 },
  name: { ...CommonStyles.heeboMedium, fontSize: 15 },
  detail: { fontSize: 13, lineHeight: 18, color: Colors.GREY_3 },
});
