import Paperclip from 'lucide-react-native/icons/paperclip';
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { useRef } from 'react';
import { ActivityIndicator, Platform, StyleSheet, type TextInputKeyPressEvent, View } from 'react-native';
import { handleTimer } from '#/core/forms/checks';
import { useApp } from '#/core/user/appContext';
import type { Attachment } from '#/device/files';
import { hasHardwareKeyboard, isReturn } from '#/device/keyboard';
import { useVoiceNote } from '#/device/useVoiceNote';
import { TextInput, type TextInputRef } from '../fields/TextInput';
import { IconButton } from '../IconButton';
import { Touchable } from '../Touchable';
import { Colors } from '../theme';
import { useAttachment } from './useAttachment';
import { VoiceButton } from './VoiceButton';
import { VoiceRecording } from './VoiceRecording';

export interface MessageInputProps {
  text: string;
  onText: (text: string) => void;
  /** Called with a file that was picked or recorded, or without one to send only the text. */
  onSend: (file?: Attachment) => void;
  /** By default true if there is a text, and always with `isTextOnly`. */
  canSend?: boolean;
  placeholder?: string;
  /** Grows with the text up to a few lines. */
  multiline?: boolean;
  /** Focuses the field from the start, on devices with a hardware keyboard. */
  isReadyToType?: boolean;
  /** Without buttons for files and voice notes. */
  isTextOnly?: boolean;
  /** The file name of a voice note, as it is sent to the platform. */
  noteName?: string;
  /** False where voice notes don't work yet: the button says so. */
  hasVoiceNotes?: boolean;
  /** The colour of the round button; by default the business colour. */
  color?: string;
  /** True while a message is being sent: nothing else can be sent then. */
  isBusy?: boolean;
}

/** The row to write a message in. Sends a text, a file, or a voice note recorded while its button is held. */
export function MessageInput({
  text,
  onText,
  onSend,
  isReadyToType = false,
  isTextOnly = false,
  canSend: isComplete,
  placeholder = 'Aa',
  multiline = false,
  noteName = 'voicenote.mp3',
  hasVoiceNotes = true,
  color: buttonColor,
  isBusy = false,
}: MessageInputProps) {
  const { business } = useApp();
  const canSend = isComplete ?? (isTextOnly || text !== '');
  const note = useVoiceNote(uri => onSend({ uri, name: noteName }));
  const color = { backgroundColor: buttonColor ?? business.color_main_hex };

  const input = useRef<TextInputRef>(null);
  const send = () => {
    // The focused "Send" button disappears with the text, so the field gets the focus.
    if (Platform.OS === 'web') input.current?.focus();
    onSend();
  };
  const { open, sheet } = useAttachment(file => {
    // The user may type next. An on-screen keyboard would cover the file that was just sent.
    if (hasHardwareKeyboard) input.current?.focus();
    onSend(file);
  });

  /** On a hardware keyboard Return sends, and Shift+Return starts a new line. */
  const sendByReturn = (event: TextInputKeyPressEvent) => {
    if (!isReturn(event)) return;
    event.preventDefault();
    if (canSend && !isBusy) onSend();
  };

  return (
    <View style={styles.row}>
      <View style={[styles.box, isTextOnly && styles.textOnly]}>
        {note.isRecording ? (
          <VoiceRecording time={handleTimer(note.seconds)} />
        ) : (
          <>
            <TextInput
              ref={input}
              aria-label="Message"
              autoFocus={isReadyToType && hasHardwareKeyboard}
              placeholder={placeholder}
              value={text}
              onChangeText={onText}
              multiline={multiline}
              {...(multiline
                ? {
                    // On phones `rows` would also limit the height, so the field couldn't grow.
                    rows: Platform.OS === 'web' ? 1 : undefined,
                    onKeyPress: hasHardwareKeyboard ? sendByReturn : undefined,
                  }
                : {
                    returnKeyType: 'send',
                    submitBehavior: 'submit',
                    onSubmitEditing: () => canSend && !isBusy && onSend(),
                  })}
              style={[styles.input, multiline && styles.lines]}
            />
            {!isTextOnly && (
              <IconButton
                icon={Paperclip}
                label="Attach"
                size={20}
                color={Colors.GREY_3}
                disabled={isBusy}
                onPress={open}
              />
            )}
          </>
        )}
      </View>
      {isBusy ? (
        <View role="progressbar" aria-label="Sending" style={[styles.button, color]}>
          <ActivityIndicator color={Colors.WHITE} />
        </View>
      ) : canSend ? (
        <Touchable aria-label="Send" onPress={send} style={[styles.button, color]}>
          <SendHorizontal size={20} color={Colors.WHITE} />
        </Touchable>
      ) : (
        <VoiceButton note={hasVoiceNotes ? note : undefined} style={[styles.button, color]} />
      )}
      {sheet}
    </View>
  );
}

const BUTTON = 44;

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  box: {
    flex: 1,
    minHeight: BUTTON,
    paddingLeft: 14,
    borderRadius: 15,
    flexDirection: 'row',
    alignItems: 'flex-end',
    backgroundColor: Colors.WHITE,
    boxShadow: `inset 0px 0px 0px 1px ${Colors.GREY_1}`,
  },
  textOnly: { paddingRight: 14 },
  // With a smaller font, browsers on phones zoom in when the field gets the focus.
  input: { flex: 1, minWidth: 0, height: BUTTON, fontSize: 16 },
  lines: {
    height: 'auto',
    minHeight: BUTTON,
    maxHeight: 130,
    paddingVertical: 11,
    lineHeight: 22,
    ...({ fieldSizing: 'content' } as object),
  },
  button: {
    width: BUTTON,
    height: BUTTON,
    borderRadius: BUTTON / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
