import Camera from 'lucide-react-native/icons/camera';
import Image from 'lucide-react-native/icons/image';
import { useState } from 'react';
import { ActionSheet } from '#/components/dialogs/ActionSheet';
import { notify } from '#/core/notices/notify';
import { dataAddress, type PhotoOptions, type Picked, usePickers } from '#/device/media';

/** The picture is sent inside the request body, so it has to be small. */
const small: PhotoOptions = {
  fit: { width: 200, height: 200 },
  format: 'png',
  base64: true,
  largestFile: 40_000_000,
};

const problems = {
  failed: ['Error', "There's an error while processing the images"],
  tooLarge: ['Error', 'File is too big!'],
  refused: ['Info', 'Please allow the app to use the camera under app permissions.'],
} as const;

/** Lets the user take or choose a picture, and returns a small version of it as a data URL. */
export function usePictureChoice(onChoose: (picture: { name: string; url: string }) => void) {
  const { pickPhoto, takePhoto } = usePickers();
  const [isOpen, setOpen] = useState(false);
  const choose = async (picking: Promise<Picked>) => {
    const picked = await picking;
    if (picked.kind === 'cancelled') return;
    if (picked.kind !== 'ok') {
      const [title, message] = problems[picked.kind];
      return notify.alert(title, message);
    }
    onChoose({ name: picked.data.name, url: dataAddress(picked.data) });
  };
  const actions = [
    { label: 'Camera', icon: Camera, onPress: () => choose(takePhoto(small)) },
    { label: 'Library', icon: Image, onPress: () => choose(pickPhoto(small)) },
  ];
  return {
    open: () => setOpen(true),
    sheet: (
      <ActionSheet visible={isOpen} label="Select Image" actions={actions} onClose={() => setOpen(false)} />
    ),
  };
}
