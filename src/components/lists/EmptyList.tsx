import { StyleSheet } from 'react-native';
import { Text } from '../Text';

export function EmptyList({ text }: { text?: string }) {
  return <Text style={styles.text}>{text}</Text>;
}

const styles = StyleSheet.create({
  text: { width: '100%', marginTop: 20, fontSize: 15, textAlign: 'center' },
});
