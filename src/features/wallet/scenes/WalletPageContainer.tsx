import Coins from 'lucide-react-native/icons/coins';
import CreditCard from 'lucide-react-native/icons/credit-card';
import History from 'lucide-react-native/icons/history';
import Stamp from 'lucide-react-native/icons/stamp';
import Ticket from 'lucide-react-native/icons/ticket';
import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Icon } from '#/components/IconButton';
import { Arriving } from '#/components/layout/Arriving';
import { PillTabs } from '#/components/layout/PillTabs';
import { Screen } from '#/components/layout/Screen';
import { Later } from '#/components/waiting/Later';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useRetryOnReconnect } from '#/core/data/useRetryOnReconnect';
import type { SceneParams } from '#/core/navigation/router';
import { scenes } from '#/core/navigation/scenes';
import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';

interface WalletTab {
  name: string;
  icon: Icon;
  load: () => Promise<{ default: ComponentType }>;
}

const vouchers: WalletTab = { name: 'Vouchers', icon: Ticket, load: scenes.myVouchers };
const loyalties: WalletTab = {
  name: 'Loyalties',
  icon: Stamp,
  load: () => import('../MineLoyaltyContainer'),
};
const mauritianTabs = [vouchers, loyalties];
const allTabs: WalletTab[] = [
  { name: 'Cards', icon: CreditCard, load: scenes.paymentMethods },
  vouchers,
  loyalties,
  { name: 'Querl$', icon: Coins, load: scenes.querlReward },
  { name: 'History', icon: History, load: scenes.transactionHistory },
];

/** The wallet: cards, vouchers, stamp cards, coins and payments, each on its own tab. */
export default function WalletPageContainer({ showQuerlsTransaction = 0 }: SceneParams['walletPage']) {
  const app = useApp();
  // Fixed when the scene opens: the tabs must not change when the country becomes known later.
  const [tabs] = useState(isInMauritius(app) ? mauritianTabs : allTabs);
  const [selected, setSelected] = useState(tabs[showQuerlsTransaction] ?? tabs[0]);
  /** The code of a tab couldn't be loaded, as in a browser without a connection. */
  const [hasFailed, setFailed] = useState(false);
  const tryAgain = () => setFailed(false);
  useRetryOnReconnect(hasFailed, tryAgain);
  const select = (tab: WalletTab) => {
    setSelected(tab);
    setFailed(false);
  };
  return (
    <Screen title="Wallet" plain onBack={null}>
      <PillTabs tabs={tabs} selected={selected} onSelect={select} />
      <View style={styles.content}>
        {hasFailed && <TryAgain onPress={tryAgain} />}
        {selected && !hasFailed && (
          <Later
            key={selected.name}
            load={selected.load}
            placeholder={<Arriving />}
            onFailure={() => setFailed(true)}
          >
            {({ default: Content }) => <Content />}
          </Later>
        )}
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
