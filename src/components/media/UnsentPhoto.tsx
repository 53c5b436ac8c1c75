import { StyleSheet, View } from 'react-native';
import { Button } from '../Button';
import { Text } from '../Text';

interface Props {
  onRetry: () => void;
  onRemove: () => void;
}

/** Below a photo that didn't get through: it is kept until it does, or its user takes it back. */
export const UnsentPhoto = ({ onRetry, onRemove }: Props) => (
  <View role="alert" aria-live="polite" style={styles.notice}>
    <Text style={styles.text}>This photo isn't saved yet.</Text>
    <Button kind="plain" small label="TRY AGAIN" onPress={onRetry} />
    <Button kind="plain" small label="REMOVE" onPress={onRemove} />
  </View>
);

const styles = StyleSheet.create({
  notice: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 14, lineHeight: 20 },
});
