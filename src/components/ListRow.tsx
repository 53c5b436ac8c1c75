import type { ReactNode } from 'react';
import { Pressable, type PressableProps, StyleSheet, View } from 'react-native';
import { Text } from './Text';
import { Colors, CommonStyles } from './theme';

interface Props extends Pick<PressableProps, 'role' | 'aria-checked'> {
  title: string;
  /** A second line. */
  detail?: string | null;
  /** Before the texts: a picture, a mark. */
  start?: ReactNode;
  /** After the texts: a mark, a small button. */
  end?: ReactNode;
  /** Absent when only what stands in the row can be pressed. */
  onPress?: () => void;
}

/** One entry of a list. */
export function ListRow({ title, detail, start, end, onPress, role = 'button', ...state }: Props) {
  const content = (
    <>
      {start}
      <View style={styles.texts}>
        <Text style={[styles.title, Boolean(detail) && styles.strong]}>{title}</Text>
        {Boolean(detail) && (
          <Text numberOfLines={1} style={styles.detail}>
            {detail}
          </Text>
        )}
      </View>
      {end}
    </>
  );
  if (!onPress)
    return (
      <View role="listitem" aria-label={title} style={styles.row}>
        {content}
      </View>
    );
  return (
    <Pressable
      role={role}
      {...state}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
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
  pressed: { backgroundColor: Colors.APP_BACKGROUND_LIGHT },
  texts: { flex: 1 },
  title: { fontSize: 15, lineHeight: 21 },
  strong: CommonStyles.heeboMedium,
  detail: { fontSize: 13, lineHeight: 19, color: Colors.GREY_3 },
});
