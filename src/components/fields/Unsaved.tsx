import { use, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Draft } from '#/core/forms/draft';
import { Button } from '../Button';
import { SavingContext } from '../layout/FooterButton';
import { Text } from '../Text';
import { Colors } from '../theme';

interface Props {
  form: Pick<Draft<object>, 'isChanged' | 'clear'>;
  style?: StyleProp<ViewStyle>;
}

/** Shown above a form that opens with changes from an earlier visit: tells the user that they aren't saved. */
export function Unsaved({ form, style }: Props) {
  const isSaving = use(SavingContext);
  const [hasOldChanges, setHasOldChanges] = useState(form.isChanged);
  // Stays hidden from here on: later changes are those that the user is typing.
  if (hasOldChanges && !form.isChanged) setHasOldChanges(false);
  if (!hasOldChanges) return null;
  return (
    <View role="status" style={[styles.strip, style]}>
      <Text style={styles.text}>Your last changes aren't saved yet.</Text>
      <Button
        kind="plain"
        small
        label="UNDO"
        aria-label="Undo the changes"
        disabled={isSaving}
        onPress={form.clear}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 12,
    borderRadius: 10,
    backgroundColor: Colors.GREY_1,
  },
  text: { flex: 1, fontSize: 14, lineHeight: 20 },
});
