import { use } from 'react';
import { StyleSheet } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { formatDate } from '#/core/formats/serverTime';
import { SceneContext } from '#/core/navigation/back';
import { useApp } from '#/core/user/appContext';
import type { CardTransaction } from '../records';
import { firstPage, getTransactionHistory } from '../slices/transactionHistory';

/** The user's card payments. As a tab of the wallet it has no header. */
export default function TransactionHistoryContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const isScene = use(SceneContext)?.key === 'transactionHistory';
  const pager = usePager(firstPage, url => dispatch(getTransactionHistory(token, url)));
  useReloadOnChange(['history'], pager.refresh);
  return (
    <Screen title="Transaction history" plain header={isScene ? undefined : null}>
      <PagedList
        pager={pager}
        empty="No transactions found"
        renderRow={transaction => <TransactionRow transaction={transaction} />}
      />
    </Screen>
  );
}

function TransactionRow({ transaction }: { transaction: CardTransaction }) {
  const { selectedCountry } = useApp();
  const { description, date, amount } = transaction;
  return (
    <ListRow
      title={description}
      detail={formatDate(date, 'DD MMMM YYYY • hh:mm A')}
      end={<Text style={styles.amount}>{`-${selectedCountry?.currency_symbol ?? ''} ${amount}`}</Text>}
    />
  );
}

const styles = StyleSheet.create({
  amount: { ...CommonStyles.heeboMedium, fontSize: 15, color: Colors.ERROR },
});
