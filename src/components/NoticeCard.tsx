import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from './Button';
import { ModalCard } from './ModalCard';
import { Text } from './Text';
import { CommonStyles } from './theme';
import { useScaledSize } from './useScaledSize';

interface Props {
  visible: boolean;
  onClose: () => void;
  heading?: string;
  message?: string;
  /** Which of the two texts speaks loudest. */
  emphasis?: 'heading' | 'message';
  badge: ReactNode;
  badgeColor?: string;
  /** Side by side; by default the one "DONE" button that closes the card. */
  buttons?: ReactNode;
}

/** A short notice under a round badge. It stays until its owner hides it. */
export function NoticeCard({
  visible,
  onClose,
  heading,
  message,
  emphasis = 'message',
  badge,
  badgeColor,
  buttons = <Button label="DONE" onPress={onClose} style={styles.done} />,
}: Props) {
  const scaled = useScaledSize();
  const small = { fontSize: scaled(15) };
  const [headingStyle, messageStyle] =
    emphasis === 'message'
      ? [small, { ...CommonStyles.dimboRegular, fontSize: scaled(26) }]
      : [{ ...CommonStyles.heeboBold, fontSize: scaled(20) }, small];
  return (
    <ModalCard
      visible={visible}
      onClose={onClose}
      label={heading || message}
      badge={badge}
      badgeColor={badgeColor}
    >
      <View style={styles.texts}>
        {Boolean(heading) && <Text style={[styles.text, headingStyle]}>{heading}</Text>}
        {Boolean(message) && <Text style={[styles.text, messageStyle]}>{message}</Text>}
      </View>
      <View style={styles.buttons}>{buttons}</View>
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 8, paddingHorizontal: 4 },
  text: { textAlign: 'center' },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 16 },
  done: { width: 112 },
});
