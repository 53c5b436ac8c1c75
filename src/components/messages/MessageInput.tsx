import Paperclip from 'lucide-react-native/icons/paperclip';
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { useRef } from 'react';
import { ActivityIndicator, Platform, StyleSheet, type TextInputKeyPressEvent, View } from 'react-native';
import { useApp } from '#/core/appContext';
import { handleTimer } from '#/core/checks';
import type { Attachment } from '#/device/files';
import { hasKeyboard, isReturn } from '#/device/keyboard';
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
  /** A file was picked or recorded, and goes along; without one it is the text alone. */
  onSend: (file?: Attachment) => void;
  /** By default where there is a text. */
  canSend?: boolean;
  placeholder?: string;
  /** Grows with the text up to a few lines. */
  multiline?: boolean;
  /** Writing is what the user came for: with a real keyboard the row has the focus from the start. */
  isReadyToType?: boolean;
  /** Files and voice notes can't go along. */
  isTextOnly?: boolean;
  /** What the platform is told that a voice note is called. */
  noteName?: string;
  /** Where there are none yet, the button says so. */
  hasVoiceNotes?: boolean;
  /** Of the round button; by default the business colour. */
  color?: string;
  /** The message is on its way: nothing more can be sent. */
  isBusy?: boolean;
}

/** The row to write in: it sends a text, a file, or a voice note for as long as its button is held. */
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

  /** The button goes together with the text: in browsers the focus would be lost, and typing with it. */
  const input = useRef<TextInputRef>(null);
  const send = () => {
    if (Platform.OS === 'web') input.current?.focus();
    onSend();
  };
  const { open, sheet } = useAttachment(file => {
    // Words follow a file. On the screen a keyboard would cover it.
    if (hasKeyboard) input.current?.focus();
    onSend(file);
  });

  /** With a keyboard, Return sends and goes to a new line only with Shift. On a phone's there is the button. */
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
              autoFocus={isReadyToType && hasKeyboard}
              placeholder={placeholder}
              value={text}
              onChangeText={onText}
              multiline={multiline}
              {...(multiline
                ? {
                    // Phones would never show more of them.
                    rows: Platform.OS === 'web' ? 1 : undefined,
                    onKeyPress: hasKeyboard ? sendByReturn : undefined,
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
  // Smaller, browsers on phones would zoom in on it.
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
