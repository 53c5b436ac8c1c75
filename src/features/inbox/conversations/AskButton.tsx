import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Dialog } from '#/components/dialogs/Dialog';
import { Logo } from '#/components/Logo';
import { Layer } from '#/components/layout/Layers';
import { useEntrance } from '#/components/layout/useEntrance';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { showFailure } from '#/core/data/showFailure';
import { useApp } from '#/core/user/appContext';
import { ChatStart } from '../start/ChatStart';

interface Props {
  /** Milliseconds between closing the dialog and opening the conversation. */
  pause: number;
}

/** A round button that floats over the conversations, to write to the business whose home is shown. */
export function AskButton({ pause }: Props) {
  const { business, navigationInfo } = useApp();
  const [shown, setShown] = useState<'menu' | 'dialog' | null>(null);
  const { business_id: id, business_name: name, business_image: picture } = navigationInfo ?? {};
  const close = () => setShown(null);
  return (
    <>
      <Touchable
        aria-label="New conversation"
        onPress={() => setShown('menu')}
        style={[styles.button, styles.corner, { backgroundColor: business.color_main_hex }]}
      >
        <Plus size={28} color={Colors.WHITE} />
      </Touchable>
      {shown === 'menu' && (
        <Layer>
          <Menu name={name} picture={picture} onAsk={() => setShown('dialog')} onClose={close} />
        </Layer>
      )}
      {shown === 'dialog' && (
        <ChatStart
          business={{ id: id ?? business.id, name, picture }}
          showFailure={showFailure}
          pause={pause}
          onFailure={() => setShown('menu')}
          onClose={close}
        />
      )}
    </>
  );
}

interface MenuProps {
  name?: string;
  picture?: string;
  onAsk: () => void;
  onClose: () => void;
}

function Menu({ name, picture, onAsk, onClose }: MenuProps) {
  const { business } = useApp();
  const { bottom } = useSafeAreaInsets();
  const opacity = useEntrance(160);
  const color = { backgroundColor: business.color_main_hex };
  return (
    <Dialog
      onClose={onClose}
      label="New conversation"
      style={[styles.menu, { opacity, paddingBottom: ABOVE_TABS + bottom }]}
    >
      <Touchable aria-hidden tabIndex={-1} onPress={onClose} style={StyleSheet.absoluteFill} />
      {Boolean(name) && (
        <Touchable onPress={onAsk} style={[styles.ask, color]}>
          <Text numberOfLines={2} style={styles.label}>{`Ask ${name}`}</Text>
          <Picture
            source={picture}
            transformation="w_auto"
            fallback={<Logo name="velmo" width={24} height={24} />}
            round={36}
            style={styles.picture}
          />
        </Touchable>
      )}
      <Touchable aria-label="Close" onPress={onClose} style={[styles.button, styles.close]}>
        <X size={28} color={Colors.BLACK} />
      </Touchable>
    </Dialog>
  );
}

const BUTTON = 50;
/** The menu also covers the tab bar: this offset puts its close button over the button that opened it. */
const ABOVE_TABS = 70;

const styles = StyleSheet.create({
  button: {
    ...CommonStyles.iosShadow,
    width: BUTTON,
    height: BUTTON,
    borderRadius: BUTTON / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  corner: { position: 'absolute', right: 10, bottom: 10 },
  menu: {
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    gap: 14,
    padding: 10,
    backgroundColor: Colors.BACKDROP,
  },
  ask: {
    maxWidth: '85%',
    minHeight: 48,
    paddingLeft: 18,
    paddingRight: 6,
    borderRadius: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  label: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15, color: Colors.WHITE },
  picture: { backgroundColor: Colors.WHITE },
  close: { backgroundColor: Colors.WHITE },
});
