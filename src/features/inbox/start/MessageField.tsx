import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { TextInput } from '#/components/fields/TextInput';
import { IconButton } from '#/components/IconButton';
import { Colors } from '#/components/theme';
import type { Attachment } from '#/features/chat';

export interface MessageFieldProps {
  text: string;
  onText: (text: string) => void;
  isBusy: boolean;
  onSend: (file?: Attachment) => void;
}

/** One line to write, with what sends it. */
export function MessageField({
  text,
  onText,
  isBusy,
  onSend,
  placeholder,
}: MessageFieldProps & { placeholder: string }) {
  return (
    <View style={styles.field}>
      <TextInput
        aria-label="Message"
        placeholder={placeholder}
        value={text}
        onChangeText={onText}
        onSubmitEditing={() => onSend()}
        returnKeyType="send"
        style={styles.input}
      />
      {isBusy ? (
        <ActivityIndicator color={Colors.BLACK} style={styles.busy} />
      ) : (
        <IconButton icon={SendHorizontal} label="Send" disabled={!text} onPress={() => onSend()} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    alignSelf: 'stretch',
    minHeight: 48,
    paddingLeft: 16,
    borderRadius: 24,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.WHITE,
    borderWidth: 1,
    borderColor: Colors.GREY_1,
  },
  input: { flex: 1, minWidth: 0, height: 46, fontSize: 15 },
  busy: { width: 44 },
});
