import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';

interface Props {
  title: string;
  /** Beside the title. */
  action?: ReactNode;
  /** An empty text is shown as "None". Null means that the text can't be read. */
  text?: string | null;
  children?: ReactNode;
}

/** One detail of an appointment, below its title. */
export const Detail = ({ title, action, text, children }: Props) => (
  <View style={styles.detail}>
    <View style={styles.head}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {action && <View style={styles.action}>{action}</View>}
    </View>
    {text !== undefined && (
      <Text style={styles.text}>{text === null ? "This can't be shown." : text || 'None'}</Text>
    )}
    {children}
  </View>
);

const styles = StyleSheet.create({
  detail: { gap: 4 },
  // In front of the text that follows, which would otherwise cover the lower part of the button.
  head: { zIndex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 14, lineHeight: 20, color: Colors.GREY_3 },
  /** Lets the button's large touch area overlap its surroundings, so that the layout stays compact. */
  action: { marginVertical: -12, marginRight: -10 },
  text: { fontSize: 16, lineHeight: 23 },
});
