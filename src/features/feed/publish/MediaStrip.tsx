import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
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
import { wrapForMouse } from '#/components/layout/wrapForMouse';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { forgetFile } from '#/device/files';
import type { Picked, PickedFile } from '#/device/media';
import type { PickedMedia } from '../requests/upload';

/** The size limit in bytes for a photo or a video after compression. */
export const LARGEST = 4_000_000;

/** Gets a function of the current media: files load slowly, and the form may change in the meantime. */
export type ChangeMedia = (change: (media: PickedMedia[]) => PickedMedia[]) => void;

const kinds = {
  image: { name: 'Photo', waiting: 'PREPARING YOUR PHOTOS...' },
  video: { name: 'Video', waiting: 'PREPARING YOUR VIDEO...' },
};

/** The label of the submit button while photos or videos are still being prepared. */
export function waitingFor(media: PickedMedia[]): string | undefined {
  const missing = media.find(({ file }) => !file);
  return missing && kinds[missing.resource_type].waiting;
}

let lastId = 0;
const createId = () => String(++lastId);

interface Props {
  label?: string;
  icon: Icon;
  /** For screen readers. */
  addLabel: string;
  kind: PickedMedia['resource_type'];
  /** Photos and videos together, in the order in which they were picked. */
  media: PickedMedia[];
  onChange: ChangeMedia;
  pick: () => Promise<Picked<PickedFile[]>>;
  /** The error message if a file can't be read. */
  failure: string;
  style?: StyleProp<ViewStyle>;
  /** Renders the preview of a picked file. */
  children: (file: PickedFile, name: string) => ReactNode;
}

/** A row of picked photos or videos with a button to add more. */
export function MediaStrip({ label, icon: Badge, addLabel, kind, media, pick, failure, ...props }: Props) {
  const { onChange, style, children } = props;
  const color = { backgroundColor: useApp().business.color_main_hex };

  const [add, isPicking] = useSubmit(async () => {
    // A placeholder keeps the position in the row, even if files that are picked later are ready first.
    const place: PickedMedia = { id: createId(), resource_type: kind };
    onChange(current => [...current, place]);
    const picked = await pick();
    const files = picked.kind === 'ok' ? picked.data : [];
    const added = files.map(file => ({ ...place, id: createId(), file }));
    onChange(current => current.flatMap(item => (item.id === place.id ? added : item)));
    if (picked.kind === 'failed') notify.alert('Error', failure);
    if (picked.kind === 'tooLarge') notify.alert('Error', 'File is too big!');
    if (picked.kind === 'ok' && picked.leftOut)
      notify.alert(`You can add ${files.length} at a time`, 'The others were not added.');
  });

  return (
    <Field label={label} style={style}>
      <View style={styles.row}>
        <Badge size={24} color={color.backgroundColor} />
        <ScrollView
          horizontal
          keyboardShouldPersistTaps="handled"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={[styles.strip, wrapForMouse]}
        >
          {media
            .filter(({ resource_type }) => resource_type === kind)
            .map(({ id, file }, index) => {
              const name = `${kinds[kind].name} ${index + 1}`;
              return (
                <View key={id} style={styles.picked}>
                  <View style={styles.tile}>
                    {file ? (
                      children(file, name)
                    ) : (
                      <View role="progressbar" aria-label="Preparing">
                        <ActivityIndicator color={color.backgroundColor} />
                      </View>
                    )}
                  </View>
                  <Touchable
                    aria-label={`Remove ${name}`}
                    onPress={() => {
                      onChange(current => current.filter(item => item.id !== id));
                      if (file) forgetFile(file.uri);
                    }}
                    style={styles.remove}
                  >
                    <View style={styles.cross}>
                      <X size={14} color={Colors.WHITE} />
                    </View>
                  </Touchable>
                </View>
              );
            })}
          {!isPicking && (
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

/** How far the remove button extends beyond a photo's corner, so that a tap on the photo doesn't hit it. */
const BEYOND = 12;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  strip: { alignItems: 'center', alignContent: 'center' },
  picked: { paddingVertical: BEYOND, paddingRight: BEYOND },
  tile: {
    width: 64,
    height: 64,
    borderRadius: 6,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.GREY_1,
  },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  cross: { padding: 3, borderRadius: 10, backgroundColor: Colors.BACKDROP },
  add: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  plus: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
