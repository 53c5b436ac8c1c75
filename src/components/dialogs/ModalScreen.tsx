import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Header } from '../layout/Header';
import { Layer } from '../layout/Layers';
import { useEntrance } from '../layout/useEntrance';
import { useFrame } from '../layout/useFrame';
import { Colors } from '../theme';
import { Dialog } from './Dialog';

interface Props {
  visible: boolean;
  /** "Back" in all its forms. */
  onClose: () => void;
  /** With a title the modal gets the application's header with its back arrow. */
  title?: string;
  /** In one colour. */
  plain?: boolean;
  /** On the header's right. */
  action?: ReactNode;
  /** For screen readers; by default the title. */
  label?: string;
  background?: string;
  children: ReactNode;
}

/** A full-screen modal that slides up. Its content starts afresh at each opening. */
export function ModalScreen({ visible, ...props }: Props) {
  return visible ? (
    <Layer>
      <Sheet {...props} />
    </Layer>
  ) : null;
}

function Sheet({
  onClose,
  title,
  plain,
  action,
  label = title,
  background = Colors.WHITE,
  children,
}: Omit<Props, 'visible'>) {
  const { height } = useFrame();
  const { bottom } = useSafeAreaInsets();
  const entrance = useEntrance();
  const translateY = entrance.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  return (
    <Dialog
      onClose={onClose}
      label={label}
      style={{ backgroundColor: background, paddingBottom: bottom, transform: [{ translateY }] }}
    >
      {title !== undefined && <Header title={title} plain={plain} onBack={onClose} action={action} />}
      <View style={styles.content}>{children}</View>
    </Dialog>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
