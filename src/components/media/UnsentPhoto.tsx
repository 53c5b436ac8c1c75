import { StyleSheet, View } from 'react-native';
import { Button } from '../Button';
import { Text } from '../Text';

interface Props {
  onRetry: () => void;
  onRemove: () => void;
}

/** Shown below a photo whose upload has failed. The photo is kept until it is uploaded or the user removes it. */
export const UnsentPhoto = ({ onRetry, onRemove }: Props) => (
  <View role="alert" aria-live="polite" style={styles.notice}>
    <Text style={styles.text}>This photo isn't saved yet.</Text>
    <View style={styles.buttons}>
      <Button kind="plain" small label="TRY AGAIN" onPress={onRetry} />
      <Button kind="plain" small label="REMOVE" onPress={onRemove} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  notice: { alignItems: 'center', paddingTop: 6 },
  text: { fontSize: 14, lineHeight: 20 },
  buttons: { flexDirection: 'row', gap: 12 },
});
