import { Layer } from '../layout/Layers';
import { Screen, type ScreenProps } from '../layout/Screen';
import { useEntrance } from '../layout/useEntrance';
import { useFrame } from '../layout/useFrame';
import { Dialog } from './Dialog';

interface Props extends Omit<ScreenProps, 'header' | 'onBack'> {
  visible: boolean;
  /** Called by every way back: the header's arrow, the phone's back button, Escape. */
  onClose: () => void;
  /** For screen readers; by default the title. Without a title the modal has no header. */
  label?: string;
}

/** A full-screen modal that slides up. Its content is mounted again each time it opens. */
export function ModalScreen({ visible, ...props }: Props) {
  return visible ? (
    <Layer>
      <Sheet {...props} />
    </Layer>
  ) : null;
}

function Sheet({ onClose, label, ...screen }: Omit<Props, 'visible'>) {
  const { height } = useFrame();
  const entrance = useEntrance();
  const translateY = entrance.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  return (
    <Dialog onClose={onClose} label={label ?? screen.title} style={{ transform: [{ translateY }] }}>
      <Screen {...screen} header={screen.title === undefined ? null : undefined} onBack={onClose} />
    </Dialog>
  );
}
