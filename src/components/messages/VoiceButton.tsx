import Mic from 'lucide-react-native/icons/mic';
import { useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { notify } from '#/core/notify';
import { tellToHold, type VoiceNote } from '#/device/useVoiceNote';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';

interface Props {
  /** Absent where there are no voice notes yet. */
  note?: VoiceNote;
  style: StyleProp<ViewStyle>;
}

/** A finger that slips still holds the button, and on phones nothing that scrolls around it takes the finger over. */
const grip = { pressRetentionOffset: 1000, cancelable: false, blockNativeResponder: true };

/** Records while it is held, by a finger, the mouse or the space bar. */
export function VoiceButton({ note, style }: Props) {
  /** A key that is let go counts as a tap in browsers. */
  const wasHeld = useRef(false);
  const hold = () => {
    if (!note || wasHeld.current) return;
    wasHeld.current = true;
    note.hold();
  };
  const byKey = {
    onKeyDown: ({ nativeEvent }: { nativeEvent: KeyboardEvent }) => nativeEvent.repeat && hold(),
  };
  const tell = () => (note ? tellToHold() : notify.toast('This feature will be active soon.'));
  return (
    <Touchable
      aria-label="Hold to record"
      onPressIn={() => {
        wasHeld.current = false;
      }}
      onLongPress={hold}
      onPressOut={note?.release}
      onPress={() => !wasHeld.current && tell()}
      {...grip}
      {...byKey}
      style={[CommonStyles.toHold, style]}
    >
      <Mic size={22} color={Colors.WHITE} />
    </Touchable>
  );
}
