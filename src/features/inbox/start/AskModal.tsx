import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Dialog } from '#/components/dialogs/Dialog';
import { FooterClose } from '#/components/layout/FooterClose';
import { Layer } from '#/components/layout/Layers';
import { useEntrance } from '#/components/layout/useEntrance';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useApp } from '#/core/appContext';

function greetingAt(hour: number): string {
  if (hour < 12) return 'Good Morning';
  return hour < 18 ? 'Good Afternoon' : 'Good Evening';
}

interface Props {
  input: ReactNode;
  onClose: () => void;
}

/** A question to the assistant, about anything. */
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
  return (
    <Dialog onClose={onClose} label="Ask me" style={{ opacity, backgroundColor: business.color_main_hex }}>
      <View style={[styles.content, { paddingTop: top + 40 }]}>
        <Text role="heading" style={styles.greeting}>
          {`${greetingAt(new Date().getHours())} ${account?.name ?? ''}!`}
        </Text>
        <Text style={styles.title}>Ask Me for</Text>
        <Text style={styles.topics}>
          {
            'Groceries, Accommodation,\nActivities, Products, Services,\nand Business Info, Advice or Assistance.'
          }
        </Text>
        {input}
      </View>
      <FooterClose handleModal={onClose} />
    </Dialog>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, paddingHorizontal: 24, gap: 16, alignItems: 'center' },
  greeting: { fontSize: 18, color: Colors.WHITE, textAlign: 'center' },
  title: { ...CommonStyles.headerDimboWhite, fontSize: 34 },
  topics: { fontSize: 16, lineHeight: 24, color: Colors.WHITE, textAlign: 'center', marginBottom: 16 },
});
