import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { MediaViewer } from '#/components/media/MediaViewer';
import { Picture } from '#/components/media/Picture';
import { UnsentPhoto } from '#/components/media/UnsentPhoto';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { notify } from '#/core/notices/notify';
import { dataAddress, usePickers } from '#/device/media';
import { Detail } from './Detail';

const MOST = 3;

interface Props {
  title: string;
  /** Undefined until they are loaded; null if they can't be read. */
  photos?: string[] | null;
  /** Only given for the user's own photos, which can be changed. */
  own?: {
    add: (photo: string) => void;
    remove: (photo: string) => void;
    /** Photos that aren't uploaded yet. */
    unsent: string[];
    forget: (photo: string) => void;
    /** Whether an upload is under way. */
    isAdding: boolean;
  };
}

/** The photos of the patient or of the consultant. */
export function Photos({ title, photos, own }: Props) {
  const { pickPhoto } = usePickers();
  const [shown, setShown] = useState<number>();

  async function add() {
    if (!own || !photos) return;
    if (photos.length + own.unsent.length >= MOST) {
      return notify.alert('Info', `You're only allowed to upload up to ${MOST} images`);
    }
    const picked = await pickPhoto({ fit: { width: 300, height: 300 }, format: 'png', base64: true });
    if (picked.kind === 'failed') notify.toast('Something went wrong, please try again');
    if (picked.kind === 'ok') own.add(dataAddress(picked.data));
  }

  return (
    <Detail
      title={title}
      text={photos && (photos.length || own?.unsent.length ? undefined : '')}
      action={own && photos && <IconButton icon={Plus} label={`Add to ${title}`} onPress={add} />}
    >
      {photos?.map((photo, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two photos may be the same
        <View key={index}>
          <Touchable aria-label={`${title} ${index + 1}`} onPress={() => setShown(index)}>
            <Picture source={photo} fit="contain" subject="listing" style={styles.photo} />
          </Touchable>
          {own && (
            <IconButton
              icon={X}
              label={`Remove ${title} ${index + 1}`}
              onPress={() => own.remove(photo)}
              style={styles.remove}
            />
          )}
        </View>
      ))}
      {own?.unsent.map(photo => (
        <View key={photo}>
          <Picture source={photo} fit="contain" label="Unsent photo" style={styles.photo} />
          {!own.isAdding && <UnsentPhoto onRetry={() => own.add(photo)} onRemove={() => own.forget(photo)} />}
        </View>
      ))}
      <MediaViewer
        visible={shown !== undefined}
        onClose={() => setShown(undefined)}
        media={(photos ?? []).map(source => ({ type: 'IMAGE', source }))}
        start={shown}
      />
    </Detail>
  );
}

const styles = StyleSheet.create({
  photo: { width: '100%', height: 200, marginVertical: 4, borderRadius: 10, backgroundColor: Colors.GREY_1 },
  remove: { position: 'absolute', top: 10, right: 6, borderRadius: 22, backgroundColor: Colors.WHITE },
});
