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
  /** The address of the file, or a picture's name on the delivery network. */
  source: string;
}

export interface ViewerPages {
  media: ViewerMedia[];
  /** The index of the first page to show. */
  start?: number;
  /** Videos start by themselves when they come into view. */
  isPlaying?: boolean;
}

interface Props extends ViewerPages {
  visible: boolean;
  onClose: () => void;
}

const loadPages = () => import('./MediaPages');

/** Loads the viewer's code ahead, so that pictures on the screen also open without a network. */
export const prepareViewer = (): Promise<void> => loadAhead(loadPages);

/** Shows pictures, videos and voice notes full-screen. The code of the pages loads at the first opening. */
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

/** A component of its own, because the safe area insets are only known inside the modal. */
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
