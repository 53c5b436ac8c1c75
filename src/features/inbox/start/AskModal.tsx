import BedDouble from 'lucide-react-native/icons/bed-double';
import Info from 'lucide-react-native/icons/info';
import Palmtree from 'lucide-react-native/icons/palmtree';
import ShoppingBasket from 'lucide-react-native/icons/shopping-basket';
import Wrench from 'lucide-react-native/icons/wrench';
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Dialog } from '#/components/dialogs/Dialog';
import { FooterClose } from '#/components/layout/FooterClose';
import { Layer } from '#/components/layout/Layers';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { useEntrance } from '#/components/layout/useEntrance';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/user/appContext';

/** `hour` is in the device's local time. */
function greetingAt(hour: number): string {
  if (hour < 12) return 'Good Morning';
  return hour < 18 ? 'Good Afternoon' : 'Good Evening';
}

const topics = [ShoppingBasket, BedDouble, Palmtree, Wrench, Info];

interface Props {
  input: ReactNode;
  onClose: () => void;
}

/** A full-screen dialog to ask the assistant anything. */
export function AskModal(props: Props) {
  return (
    <Layer>
      <Ask {...props} />
    </Layer>
  );
}

function Ask({ input, onClose }: Props) {
  const { account, business } = useApp();
  const { top } = useSafeAreaInsets();
  const opacity = useEntrance();
  const isTyping = useKeyboardShown();
  const [greeting] = useState(() => greetingAt(new Date().getHours()));
  return (
    <Dialog onClose={onClose} label="Ask me" style={{ opacity, backgroundColor: business.color_main_hex }}>
      <StatusIcons on={business.color_main_hex} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingTop: top + 40 }]}
      >
        <Text role="heading" style={styles.greeting}>
          {`${greeting} ${account?.name ?? ''}!`}
        </Text>
        <Text style={styles.title}>Ask Me for</Text>
        <Text style={styles.topics}>
          {'Groceries, Accommodation,\nActivities, Products, Services,\nBusiness Info, Advice or Assistance.'}
        </Text>
        {!isTyping && (
          <View aria-hidden style={styles.pictures}>
            {topics.map((Topic, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the icons never change
              <View key={index} style={styles.picture}>
                <Topic size={24} color={Colors.WHITE} strokeWidth={1.5} />
              </View>
            ))}
          </View>
        )}
        {input}
      </ScrollView>
      <FooterClose handleModal={onClose} />
    </Dialog>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: 24, paddingHorizontal: 12, gap: 16, alignItems: 'center' },
  greeting: { fontSize: 18, color: Colors.WHITE, textAlign: 'center' },
  title: { ...CommonStyles.headerDimboWhite, fontSize: 34 },
  topics: { fontSize: 16, lineHeight: 24, color: Colors.WHITE, textAlign: 'center' },
  pictures: { flexDirection: 'row', gap: 10, marginVertical: 12 },
  picture: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffffff26',
  },
});
