import Mic from 'lucide-react-native/icons/mic';
import { useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { notify } from '#/core/notices/notify';
import { showHoldHint, type VoiceNote } from '#/device/useVoiceNote';
import { Touchable } from '../Touchable';
import { Colors, CommonStyles } from '../theme';

interface Props {
  /** Absent where voice notes don't work yet. */
  note?: VoiceNote;
  style: StyleProp<ViewStyle>;
}

/** Keeps the button pressed when the finger slips off, and stops scroll views on phones from taking the touch. */
const grip = { pressRetentionOffset: 1000, cancelable: false, blockNativeResponder: true };

/** Records while the user holds the button with a finger, the mouse or the space bar. */
export function VoiceButton({ note, style }: Props) {
  /** Browsers also call `onPress` when a held key is released, which then isn't a tap. */
  const wasHeld = useRef(false);
  const hold = () => {
    if (!note || wasHeld.current) return;
    wasHeld.current = true;
    note.hold();
  };
  const byKey = {
    onKeyDown: ({ nativeEvent }: { nativeEvent: KeyboardEvent }) => nativeEvent.repeat && hold(),
  };
  const tell = () => (note ? showHoldHint() : notify.toast('This feature will be active soon.'));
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
