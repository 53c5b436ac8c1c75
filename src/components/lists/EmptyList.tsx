import Inbox from 'lucide-react-native/icons/inbox';
import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { Colors } from '../theme';

/** In place of a list that is a part of a page. */
export function EmptyList({ text }: { text?: string }) {
  return <Text style={styles.text}>{text}</Text>;
}

/** In place of a list that fills the page. */
export const EmptyPage = ({ text }: { text: string }) => (
  <View style={styles.page}>
    <Inbox size={48} color={Colors.GREY_2} strokeWidth={1} />
    <EmptyList text={text} />
  </View>
);

const styles = StyleSheet.create({
  text: { width: '100%', marginTop: 20, fontSize: 15, textAlign: 'center' },
  page: { alignItems: 'center', paddingTop: 64, paddingBottom: 16 },
});
