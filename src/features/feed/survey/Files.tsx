import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { IconButton } from '#/components/IconButton';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { type Picked, type PickedFile, usePickers } from '#/device/media';

/** In bytes. A file is sent as base64 text, and a small phone has to hold several copies in memory. */
const LARGEST = 15 * 1024 * 1024;

const listed = async (picking: Promise<Picked>): Promise<Picked<PickedFile[]>> => {
  const picked = await picking;
  return picked.kind === 'ok' ? { ...picked, data: [picked.data] } : picked;
};

interface Props {
  /** "IMAGE", "VIDEO" or "FILE". */
  type: string;
  files: PickedFile[];
  onChange: (change: (files?: PickedFile[]) => PickedFile[]) => void;
}

/** The answer to a question that asks for files. */
export function Files({ type, files, onChange }: Props) {
  const { pickPhotos, pickVideo, pickDocument } = usePickers();
  const pick = (): Promise<Picked<PickedFile[]>> => {
    if (type === 'IMAGE') return pickPhotos(0);
    return listed(type === 'VIDEO' ? pickVideo({ isSmaller: true }) : pickDocument());
  };
  const [add, isPicking] = useSubmit(async () => {
    const picked = await pick();
    if (picked.kind === 'cancelled' && type === 'FILE') notify.alert('User canceled the document picker');
    if (picked.kind === 'failed') notify.alert('Error', "This file can't be opened.");
    if (picked.kind !== 'ok') return;
    const small = picked.data.filter(({ size }) => size <= LARGEST);
    if (small.length < picked.data.length) notify.toast('This file is too large. It may have up to 15 MB.');
    onChange((current = []) => [...current, ...small]);
  });
  return (
    <View>
      {files.map(file => (
        <View key={file.uri} style={styles.file}>
          <Text numberOfLines={1} style={styles.name}>
            {file.name}
          </Text>
          <IconButton
            icon={Trash2}
            label={`Remove ${file.name}`}
            color={Colors.GREY_3}
            onPress={() => onChange((current = []) => current.filter(other => other !== file))}
          />
        </View>
      ))}
      {!files.length && <Text style={styles.none}>No file uploaded</Text>}
      <Button label="ADD ANOTHER FILE" kind="outline" busy={isPicking} onPress={add} style={styles.add} />
    </View>
  );
}

const styles = StyleSheet.create({
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  name: { flex: 1, fontSize: 14 },
  none: { paddingVertical: 8, fontSize: 14, color: Colors.GREY_3 },
  add: { alignSelf: 'flex-start', marginTop: 8 },
});
