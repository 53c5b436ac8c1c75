import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ModalScreen } from '../dialogs/ModalScreen';
import { IconButton } from '../IconButton';
import { Colors } from '../theme';
import { Later, loadAhead } from '../waiting/Later';
import { Loader } from '../waiting/Loader';

export interface ViewerMedia {
  type: 'IMAGE' | 'VIDEO' | 'AUDIO';
  /** The address of a video or a voice note; of a picture also its name on the delivery network. */
  source: string;
}

export interface ViewerPages {
  media: ViewerMedia[];
  /** The position of what is seen first. */
  start?: number;
  /** A video plays as soon as it is seen. */
  isPlaying?: boolean;
}

interface Props extends ViewerPages {
  visible: boolean;
  onClose: () => void;
}

const loadPages = () => import('./MediaPages');

/** Where pictures are on the screen already: they open without a network, too. */
export const prepareViewer = (): Promise<void> => loadAhead(loadPages);

/** Pictures, videos and voice notes over the full screen. What enlarges and plays them comes with the first. */
export function MediaViewer({ visible, onClose, ...pages }: Props) {
  const [layout, setLayout] = useState<LayoutRectangle>();
  return (
    <ModalScreen visible={visible} onClose={onClose} label="Gallery" background={Colors.BLACK}>
      <View style={styles.pages} onLayout={({ nativeEvent }) => setLayout(nativeEvent.layout)}>
        <Later load={loadPages} onFailure={onClose} placeholder={<Loader color={Colors.WHITE} />}>
          {({ MediaPages }) =>
            layout && <MediaPages {...pages} width={layout.width} height={layout.height} />
          }
        </Later>
      </View>
      <Close onPress={onClose} />
    </ModalScreen>
  );
}

/** Only in the viewer itself the room at the device's edges is known. */
function Close({ onPress }: { onPress: () => void }) {
  const { top } = useSafeAreaInsets();
  return (
    <IconButton
      icon={X}
      label="Close"
      size={32}
      color={Colors.WHITE}
      onPress={onPress}
      style={[styles.close, { top: top + 4 }]}
    />
  );
}

const styles = StyleSheet.create({
  pages: { flex: 1, justifyContent: 'center' },
  close: { position: 'absolute', left: 4 },
});
