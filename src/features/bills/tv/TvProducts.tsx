import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { List } from '#/components/lists/List';
import { RefreshControl } from '#/components/lists/RefreshControl';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import type { Found } from '../kit/AccountScreen';
import { SelectedAccount } from '../kit/SelectedAccount';
import type { DstvAccount, DstvAccountItem } from '../records';
import { TopUpAmount } from './TopUpAmount';
import { TvProduct } from './TvProduct';

/** The products that a satellite TV customer can pay for, one at a time. */
export function TvProducts({ account, number, refresh, isRefreshing, onChange }: Found<DstvAccount>) {
  const [chosen, setChosen] = useState<DstvAccountItem | null>(null);
  const [isAsking, setAsking] = useState(false);
  // After a refresh the selected product may be gone or have another price, so the user has to select again.
  const product = account.accounts.find(item => item === chosen);
  return (
    <Screen
      title="DStv"
      plain
      isBusy={isRefreshing}
      footer={
        <FooterButton label="CONTINUE TO CHECKOUT" disabled={!product} onPress={() => setAsking(true)} />
      }
    >
      <List
        data={account.accounts}
        keyOf={item => account.accounts.indexOf(item)}
        extraData={product}
        contentContainerStyle={styles.list}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
        ListHeaderComponent={
          <View style={styles.head}>
            <SelectedAccount name={account.name} number={account.customerno} onChange={onChange} />
            <Text style={styles.heading}>Selected a product to pay</Text>
          </View>
        }
        renderRow={item => (
          <TvProduct item={item} isChosen={item === product} onPress={() => setChosen(item)} />
        )}
      />
      {isAsking && product && (
        <TopUpAmount product={product} accountNumber={number} onClose={() => setAsking(false)} />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  list: { padding: 20 },
  head: { gap: 24, marginBottom: 12 },
  heading: { ...CommonStyles.heeboBold, fontSize: 12 },
});
