import FileText from 'lucide-react-native/icons/file-text';
import FileIcon from 'lucide-react-native/icons/paperclip';
import { type ComponentProps, type ReactNode, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { icons } from '#/components/artwork/icons';
import type { Icon } from '#/components/IconButton';
import { LinkedText } from '#/components/LinkedText';
import { useFrame } from '#/components/layout/useFrame';
import { AudioPlayer } from '#/components/media/AudioPlayer';
import type { ViewerMedia } from '#/components/media/MediaViewer';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors } from '#/components/theme';
import { notify } from '#/core/notices/notify';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { copyText } from '#/device/clipboard';
import { VoucherCard } from '#/features/wallet/widgets';
import { fileUrl, openPdf, saveOther, shownName } from '../files';
import type { ChatVoucher } from '../records';
import { type Entry, voucherOf } from '../storedMessages';

export interface Openers {
  /** Shows a picture or a video on the full screen. */
  onView: (media: ViewerMedia) => void;
  onVoucher: (voucher: ChatVoucher) => void;
}

interface Props extends Openers {
  entry: Entry;
}

/** The content of a message: a file, a voucher or a text. */
export function MessageContent({ entry: { message, file }, onView, onVoucher }: Props) {
  const name = message.file_name ?? '';
  switch (message.file_type) {
    case 'IMAGE': {
      const source = file?.uri ?? name;
      return (
        <Frame
          label="Picture"
          source={source}
          transformation="w_auto,q_auto"
          subject="listing"
          onPress={() => onView({ type: 'IMAGE', source })}
        />
      );
    }
    case 'VIDEO': {
      const PlayIcon = icons.videoPlay;
      return (
        <Frame
          label="Video"
          source={file ? undefined : posterOf(name)}
          onPress={() => onView({ type: 'VIDEO', source: file?.uri ?? fileUrl('VIDEO', name) })}
        >
          <PlayIcon size={60} color={Colors.WHITE} strokeWidth={1.5} />
        </Frame>
      );
    }
    case 'AUDIO':
      return (
        <View style={styles.bubble}>
          <AudioPlayer audioSource={file?.uri ?? fileUrl('AUDIO', name)} />
        </View>
      );
    case 'PDF':
      return <FileRow icon={FileText} name={name} verb="Open" onPress={() => openPdf(name)} isHere={!file} />;
    case 'FILE':
      return (
        <FileRow icon={FileIcon} name={name} verb="Save" onPress={() => saveOther(name)} isHere={!file} />
      );
    default: {
      const voucher = voucherOf(message);
      if (!voucher) return <TextBubble text={message.message} />;
      const offer = { ...voucher, discount: voucher.discount_percentage };
      return (
        <View style={styles.voucher}>
          <VoucherCard item={offer} onOpen={() => onVoucher(voucher)} />
        </View>
      );
    }
  }
}

/** What is beside a frame: the author, and the margins of the row. */
const BESIDE = 116;
const HEIGHT = 150;

interface FrameProps extends Pick<ComponentProps<typeof Picture>, 'source' | 'transformation' | 'subject'> {
  label: string;
  onPress: () => void;
  /** Drawn on the picture. */
  children?: ReactNode;
}

/**
 * A picture in a frame of its shape. All frames have the same height, so nothing jumps when a picture has loaded. The
 * ends of a very long picture are cut off until the user opens it.
 */
function Frame({ label, onPress, children, ...picture }: FrameProps) {
  const [shape, setShape] = useState(4 / 3);
  const width = Math.min(HEIGHT * shape, useFrame().width - BESIDE);
  return (
    <Touchable aria-label={label} onPress={onPress} style={[styles.frame, { width }]}>
      <Picture {...picture} onLoad={setShape} style={styles.filled} />
      {children}
    </Touchable>
  );
}

const posterOf = (name: string) => cdnUrl(name.replace(/\.\w+$/, ''), { kind: 'video', extension: '.jpg' });

interface FileRowProps {
  icon: Icon;
  name: string;
  /** The action of a tap, for screen readers. */
  verb: string;
  /** False until the platform can deliver the file. */
  isHere: boolean;
  onPress: () => void;
}

function FileRow({ icon: Drawing, name, verb, isHere, onPress }: FileRowProps) {
  const text = shownName(name);
  return (
    <Touchable
      aria-label={`${verb} ${text}`}
      disabled={!isHere}
      onPress={onPress}
      style={[styles.bubble, styles.file]}
    >
      <View style={styles.fileIcon}>
        <Drawing size={24} color={Colors.GREY_3} />
      </View>
      <Text numberOfLines={1} style={styles.fileName}>
        {text}
      </Text>
    </Touchable>
  );
}

async function copy(text: string) {
  if (await copyText(text)) notify.toast('Copied');
}

/** On phones a long press copies the whole text. In browsers the user can select any part of it. */
function TextBubble({ text }: { text: string }) {
  return (
    <Touchable
      role="article"
      tabIndex={-1}
      onLongPress={() => copy(text)}
      style={[styles.bubble, styles.text]}
    >
      <LinkedText text={text} selectable={Platform.OS === 'web'} style={styles.words} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bubble: { maxWidth: '100%', borderRadius: 15, backgroundColor: Colors.WHITE },
  text: { paddingVertical: 12, paddingHorizontal: 14, cursor: 'auto' },
  words: { fontSize: 15, lineHeight: 21 },
  frame: {
    height: HEIGHT,
    minWidth: 44,
    borderRadius: 15,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.WHITE,
  },
  filled: { ...StyleSheet.absoluteFill, backgroundColor: 'transparent' },
  // Makes up for the margins of `VoucherCard`, which are meant for lists.
  voucher: { alignSelf: 'stretch', marginHorizontal: -16, marginTop: -10 },
  file: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 14 },
  fileIcon: { flexShrink: 0 },
  fileName: { flexShrink: 1, fontSize: 14 },
});
