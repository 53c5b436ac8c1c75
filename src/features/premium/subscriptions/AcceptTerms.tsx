import { StyleSheet } from 'react-native';
import { TickMark } from '#/components/fields/TickMark';
import { TapArea } from '#/components/TapArea';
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
    <TapArea onPress={toggle} style={styles.row}>
      <Text>{'I accept the '}</Text>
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
    </TapArea>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20 },
  link: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  linkText: { color: Colors.PRIMARY_COLOR, textDecorationLine: 'underline' },
  box: { width: 44, height: 44, marginLeft: 'auto', alignItems: 'center', justifyContent: 'center' },
});
