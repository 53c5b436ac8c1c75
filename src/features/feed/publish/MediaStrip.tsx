import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Field } from '#/components/fields/Field';
import type { Icon } from '#/components/IconButton';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { useLatest } from '#/core/useLatest';
import { useSubmit } from '#/core/useSubmit';
import type { Picked, PickedFile } from '#/device/media';
import type { PickedMedia } from '../requests/upload';

/** What a photo and a video may have when they are as small as they get. */
export const LARGEST = 4_000_000;

interface Props {
  label?: string;
  icon: Icon;
  /** For screen readers. */
  addLabel: string;
  kind: PickedMedia['resource_type'];
  /** Photos and videos together, in the order in which they were picked. */
  media: PickedMedia[];
  onChange: (media: PickedMedia[]) => void;
  pick: () => Promise<Picked<PickedFile[]>>;
  /** Told when a file can't be read. */
  failure: string;
  style?: StyleProp<ViewStyle>;
  /** What has been picked. */
  children: ReactNode;
}

/** A row of what was picked, with a button that adds to it. */
export function MediaStrip({ label, icon: Badge, addLabel, kind, media, pick, failure, ...props }: Props) {
  const { onChange, style, children } = props;
  const color = { backgroundColor: useApp().business.color_main_hex };
  // The other strip may have added something while these were prepared.
  const latest = useLatest(media);
  const [add, isPicking] = useSubmit(async () => {
    const picked = await pick();
    if (picked.kind === 'failed') notify.alert('Error', failure);
    if (picked.kind === 'tooLarge') notify.alert('Error', 'File is too big!');
    if (picked.kind !== 'ok') return;
    onChange([...latest.current, ...picked.data.map(file => ({ ...file, resource_type: kind }))]);
  });
  return (
    <Field label={label} style={style}>
      <View style={styles.row}>
        <View style={[styles.badge, color]}>
          <Badge size={20} color={Colors.WHITE} />
        </View>
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
          {children}
          {isPicking ? (
            <View role="progressbar" aria-label="Preparing" style={styles.add}>
              <ActivityIndicator color={color.backgroundColor} />
            </View>
          ) : (
            <Touchable aria-label={addLabel} onPress={add} style={styles.add}>
              <View style={[styles.plus, color]}>
                <Plus size={20} color={Colors.WHITE} />
              </View>
            </Touchable>
          )}
        </ScrollView>
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  badge: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  strip: { alignItems: 'center', gap: 6 },
  add: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  plus: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
