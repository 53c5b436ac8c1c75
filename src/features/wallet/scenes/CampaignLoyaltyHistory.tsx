import { StyleSheet, View } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { formatDate } from '#/core/formats/serverTime';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { Money } from '../campaigns/Money';
import { getLoyaltyHistory } from '../campaigns/requests';
import type { TieredLoyaltyTransaction } from '../records';

/** What the user has spent in a campaign. */
export default function CampaignLoyaltyHistory({ tieredLoyaltyId }: SceneParams['CampaignLoyaltyHistory']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(
    1,
    page => dispatch(getLoyaltyHistory(tieredLoyaltyId, page, token)),
    tieredLoyaltyId,
  );
  useReloadOnChange(['loyalty'], pager.refresh);
  return (
    <Screen title="Transaction history" plain background={Colors.LIST_GROUND}>
      <PagedList
        pager={pager}
        empty="No transaction history found"
        renderRow={transaction => <TransactionCard transaction={transaction} />}
      />
    </Screen>
  );
}

function TransactionCard({ transaction }: { transaction: TieredLoyaltyTransaction }) {
  const { business, amount, description, created_at } = transaction;
  return (
    <View role="listitem" style={styles.card}>
      <View style={styles.line}>
        <Text style={styles.business}>{business.name}</Text>
        <Money amount={amount} />
      </View>
      <Text>{description}</Text>
      <Text style={styles.day}>{formatDate(created_at, 'DD/MM/YY')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CommonStyles.iosShadow,
    marginHorizontal: 16,
    marginTop: 12,
    padding: 14,
    gap: 4,
    borderRadius: 12,
    backgroundColor: Colors.WHITE,
  },
  line: { flexDirection: 'row', gap: 12 },
  business: { ...CommonStyles.heeboMedium, flex: 1, fontSize: 15 },
  day: { fontSize: 13, color: Colors.GREY_3 },
});
