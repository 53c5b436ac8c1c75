import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ButtonProps } from '../Button';
import { Logo } from '../Logo';
import { ButtonRow } from '../layout/ButtonRow';
import { useScaledSize } from '../layout/useScaledSize';
import { Text } from '../Text';
import { CommonStyles } from '../theme';
import { ModalCard } from './ModalCard';

interface Props {
  visible: boolean;
  onClose: () => void;
  heading?: string;
  /** The name of the thing that the notice is about. */
  subject?: string;
  message?: string;
  /** Which of the two texts is larger. */
  emphasis?: 'heading' | 'message';
  /** By default the platform's logo. */
  badge?: ReactNode;
  badgeColor?: string;
  /** What "DONE" does, if it does more than close the card. */
  onDone?: () => void;
  /** By default a single "DONE" button. */
  buttons?: ButtonProps[];
}

/** A short notice under a round badge. It stays until the caller hides it. */
export function NoticeCard({
  visible,
  onClose,
  heading,
  subject,
  message,
  emphasis = 'message',
  badge,
  badgeColor,
  onDone = onClose,
  buttons = [{ label: 'DONE', onPress: onDone, style: styles.done }],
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
      isAlert
      onClose={onClose}
      label={heading || message}
      badge={badge ?? <Logo name="velmo" width={44} height={48} />}
      badgeColor={badgeColor}
    >
      <View style={styles.texts}>
        {Boolean(heading) && <Text style={[styles.text, headingStyle]}>{heading}</Text>}
        {Boolean(subject) && <Text style={[styles.text, styles.subject]}>{subject}</Text>}
        {Boolean(message) && <Text style={[styles.text, messageStyle]}>{message}</Text>}
      </View>
      <ButtonRow buttons={buttons} />
    </ModalCard>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 8, paddingHorizontal: 4 },
  text: { textAlign: 'center' },
  subject: { ...CommonStyles.heeboBold, fontSize: 16 },
  done: { maxWidth: 112 },
});
