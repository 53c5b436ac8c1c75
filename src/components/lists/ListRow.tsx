import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, type ButtonProps } from '../Button';
import { TapArea } from '../TapArea';
import { Text } from '../Text';
import { Touchable, type TouchableProps } from '../Touchable';
import { Colors, CommonStyles } from '../theme';

interface Props extends Pick<TouchableProps, 'role' | 'aria-checked'> {
  title: string;
  /** A second line below the title. */
  detail?: string | null;
  /** Drawn below the two lines. */
  children?: ReactNode;
  /** Marks an entry that the user hasn't seen yet. */
  isNew?: boolean;
  /** Before the texts: a picture, a mark. */
  start?: ReactNode;
  /** After the texts: a mark, a small button. */
  end?: ReactNode;
  /** The row's only action: a tap anywhere on the row does the same as its button. */
  button?: Pick<ButtonProps, 'label' | 'aria-label' | 'onPress'>;
  /** Absent if only the controls inside the row can be pressed. */
  onPress?: () => void;
}

export function ListRow({
  title,
  detail,
  isNew = false,
  children,
  start,
  end,
  button,
  onPress,
  ...choice
}: Props) {
  const content = (
    <>
      {start}
      <View style={styles.texts}>
        <Text style={[styles.title, Boolean(detail) && styles.strong, isNew && styles.new]}>{title}</Text>
        {Boolean(detail) && (
          <Text numberOfLines={1} style={styles.detail}>
            {detail}
          </Text>
        )}
        {children}
      </View>
      {end}
    </>
  );
  if (button)
    return (
      <View role="listitem" aria-label={title}>
        <TapArea onPress={button.onPress} style={styles.row}>
          {content}
          <Button {...button} kind="primary" />
        </TapArea>
      </View>
    );
  if (!onPress)
    return (
      <View role="listitem" aria-label={title} style={styles.row}>
        {content}
      </View>
    );
  return (
    <Touchable {...choice} onPress={onPress} style={styles.row}>
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  texts: { flex: 1 },
  title: { fontSize: 15, lineHeight: 21 },
  strong: CommonStyles.heeboMedium,
  new: CommonStyles.heeboBold,
  detail: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 },
});
