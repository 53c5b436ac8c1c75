import { StyleSheet, View } from 'react-native';
import { Button, type ButtonProps } from '../Button';

/** Buttons side by side, each as wide as the others: below a question, or at the end of a card. */
export function ButtonRow({ buttons }: { buttons: ButtonProps[] }) {
  return (
    <View style={styles.row}>
      {buttons.map(button => (
        <Button key={button.label} {...button} style={[styles.button, button.style]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'center', gap: 12, marginTop: 16 },
  button: { flex: 1, paddingHorizontal: 4 },
});
