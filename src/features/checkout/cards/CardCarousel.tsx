import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { useFrame } from '#/components/layout/useFrame';
import type { SavedCard, WalletAccount } from '../records';
import { AccountFace } from './AccountCards';
import { SavedCardFace } from './SavedCards';

interface Props {
  accounts: WalletAccount[];
  cards: SavedCard[];
  onAdd: () => void;
}

/** Shows one card per page; the last page has the button to add another card. */
export function CardCarousel({ accounts, cards, onAdd }: Props) {
  return (
    <ScrollView horizontal pagingEnabled showsHorizontalScrollIndicator={false} style={styles.carousel}>
      {accounts.map(account => (
        <Page key={account.id}>
          <AccountFace account={account} />
        </Page>
      ))}
      {cards.map(card => (
        <Page key={card.GlobalIdentifier}>
          <SavedCardFace card={card} />
        </Page>
      ))}
      <Page>
        <Button label="ADD A CARD" kind="outline" icon={Plus} onPress={onAdd} />
      </Page>
    </ScrollView>
  );
}

function Page({ children }: { children: ReactNode }) {
  const { width } = useFrame();
  return <View style={[styles.page, { width }]}>{children}</View>;
}

const styles = StyleSheet.create({
  carousel: { flexGrow: 0, flexShrink: 0 },
  page: { alignItems: 'center', justifyContent: 'center' },
});
