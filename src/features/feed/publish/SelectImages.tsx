import Images from 'lucide-react-native/icons/images';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Picture } from '#/components/media/Picture';
import { usePickers } from '#/device/media';
import type { PickedMedia } from '../requests/upload';
import { type ChangeMedia, LARGEST, MediaStrip } from './MediaStrip';

interface Props {
  /** All media of the form: photos and videos. */
  selectedImages: PickedMedia[];
  onChangeSelectedImages: ChangeMedia;
  /** Allows up to five photos at a time instead of one. */
  multipleSelection?: boolean;
  label?: string;
  style?: StyleProp<ViewStyle>;
}

const fit = { width: 1280, height: 720 };

/** Adds photos to a form's media. */
export function SelectImages({
  selectedImages,
  onChangeSelectedImages,
  multipleSelection = false,
  ...strip
}: Props) {
  const { pickPhotos } = usePickers();
  return (
    <MediaStrip
      {...strip}
      icon={Images}
      addLabel="Add photos"
      kind="image"
      media={selectedImages}
      onChange={onChangeSelectedImages}
      pick={() => pickPhotos(multipleSelection ? 5 : 1, { fit, quality: 0.7, largest: LARGEST })}
      failure="There's an error while processing the images"
    >
      {({ uri }, name) => <Picture source={uri} label={name} style={StyleSheet.absoluteFill} />}
    </MediaStrip>
  );
}
