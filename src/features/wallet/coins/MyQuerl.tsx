import { LinearGradient } from 'expo-linear-gradient';
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Coins from 'lucide-react-native/icons/coins';
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { formatPrice } from '#/core/formats/money';
import { formatDate } from '#/core/formats/serverTime';
import { useApp } from '#/core/user/appContext';
import { useBalance } from '#/features/accounts';
import type { QuerlTransaction } from '../records';
import { getQuerlsTransactionHistory } from '../slices/querlReward';

const PAGE_SIZE = 10;

/** The user's coin balance and transactions. */
export function MyQuerl() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, page => dispatch(getQuerlsTransactionHistory(token, PAGE_SIZE, page)));
  useReloadOnChange(['history'], pager.refresh);
  return (
    <>
      <BalanceBar />
      <PagedList
        pager={pager}
        canRefresh={false}
        empty="No transaction history found"
        renderRow={transaction => <TransactionRow transaction={transaction} />}
      />
    </>
  );
}

function BalanceBar() {
  const { business } = useApp();
  const { balance, hasFailed, reload } = useBalance();
  const readFirst = useEffectEvent(reload);
  useEffect(() => readFirst(), []);
  return (
    <LinearGradient
      colors={[Colors.GREY_4, Colors.FOOTER]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.bar}
    >
      {balance === null && !hasFailed ? (
        <ActivityIndicator size="large" color={business.color_main_hex} />
      ) : (
        <>
          <Coins size={26} color={Colors.ACCENT} />
          <Text style={styles.balance}>{`My Querl$: ${balance === null ? '–' : formatPrice(balance)}`}</Text>
          {hasFailed && <Button label="TRY AGAIN" kind="outline" small onPress={reload} />}
        </>
      )}
    </LinearGradient>
  );
}

function TransactionRow({ transaction }: { transaction: QuerlTransaction }) {
  const { type, description, created_at, amount } = transaction;
  const isDeposit = type === 'DEPOSIT';
  const Arrow = isDeposit ? ArrowUp : ArrowDown;
  return (
    <ListRow
      title={description}
      detail={formatDate(created_at, 'D MMM YYYY hh:mm:ss')}
      start={<Arrow size={24} color={isDeposit ? '#1D7F4B' : Colors.ERROR} />}
      end={amount !== null && <Text style={styles.amount}>{`${formatPrice(amount)} Querls$`}</Text>}
    />
  );
}

const styles = StyleSheet.create({
  bar: {
    alignSelf: 'center',
    minWidth: '70%',
    maxWidth: '94%',
    minHeight: 56,
    marginVertical: 10,
    paddingHorizontal: 20,
    paddingVertical: 8,
    borderRadius: 28,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
  balance: { ...CommonStyles.heeboMedium, fontSize: 17, color: Colors.WHITE },
  amount: { ...CommonStyles.heeboMedium, fontSize: 14 },
});
