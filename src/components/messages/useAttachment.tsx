import Camera from 'lucide-react-native/icons/camera';
import Image from 'lucide-react-native/icons/image';
import Paperclip from 'lucide-react-native/icons/paperclip';
import { type ReactNode, useState } from 'react';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import type { Attachment } from '#/device/files';
import { type Picked, usePickers } from '#/device/media';
import { ActionSheet } from '../dialogs/ActionSheet';

/** In bytes. A file is sent as base64 text, and a small phone has to hold several copies in memory. */
const LARGEST = 15 * 1024 * 1024;

const fit = { width: 300, height: 400 };

/**
 * Lets the user attach a photo, a picture from the library or a document. `open` shows `sheet`, the menu for that,
 * which the caller has to render.
 */
export function useAttachment(onPicked: (file: Attachment) => void): { open: () => void; sheet: ReactNode } {
  const [isOpen, setOpen] = useState(false);
  const { pickPhoto, takePhoto, pickDocument } = usePickers();

  const [pick] = useSubmit(async (picking: () => Promise<Picked>, failure: string) => {
    const picked = await picking();
    if (picked.kind === 'failed') return notify.alert('Error', failure);
    if (picked.kind === 'refused')
      return notify.alert('Info', 'Please allow the app to use the camera under app permissions.');
    if (picked.kind !== 'ok') return;
    const { uri, name, size } = picked.data;
    if (size > LARGEST) return notify.toast('This file is too large. It may have up to 15 MB.');
    onPicked({ uri, name });
  });

  const actions = [
    {
      label: 'Camera',
      icon: Camera,
      onPress: () => pick(() => takePhoto({ fit }), "There's an error while processing the image"),
    },
    {
      label: 'Media',
      icon: Image,
      onPress: () => pick(() => pickPhoto({ fit }), "There's an error while processing the image/video"),
    },
    {
      label: 'Documents',
      icon: Paperclip,
      onPress: () => pick(pickDocument, "This file can't be opened."),
    },
  ];
  return {
    open: () => setOpen(true),
    sheet: <ActionSheet visible={isOpen} label="Attach" actions={actions} onClose={() => setOpen(false)} />,
  };
}
