import { StyleSheet, View } from 'react-native';
import { TickMark } from '#/components/fields/TickMark';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';

interface Props {
  hasAccepted: boolean;
  onChange: (hasAccepted: boolean) => void;
  onRead: () => void;
}

export function AcceptTerms({ hasAccepted, onChange, onRead }: Props) {
  const toggle = () => onChange(!hasAccepted);
  return (
    <View style={styles.row}>
      <Touchable aria-hidden tabIndex={-1} onPress={toggle} style={styles.words}>
        <Text>{'I accept the '}</Text>
      </Touchable>
      <Touchable role="link" onPress={onRead} style={styles.link}>
        <Text style={styles.linkText}>Terms and Conditions</Text>
      </Touchable>
      <Touchable
        role="checkbox"
        aria-label="I accept the terms and conditions"
        aria-checked={hasAccepted}
        onPress={toggle}
        style={styles.box}
      >
        <TickMark isOn={hasAccepted} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20 },
  words: { minHeight: 44, justifyContent: 'center' },
  link: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  linkText: { color: Colors.PRIMARY_COLOR, textDecorationLine: 'underline' },
  // As far as the link: all that is blank belongs to it.
  box: {
    flexGrow: 1,
    minWidth: 44,
    height: 44,
    paddingRight: 10,
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
});
