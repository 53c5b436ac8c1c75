import { useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MessageInput } from '#/components/messages/MessageInput';
import { Colors } from '#/components/theme';
import { useReturn } from '#/core/useReturn';
import type { Conversation } from '../Conversation';

/** What the platform calls every voice note, whatever it was recorded as. */
const NOTE = Platform.OS === 'android' ? 'velmofile.mp3' : 'velmofile.aac';

interface Props {
  conversation: Conversation;
  /** The message shows already. */
  onSent?: () => void;
}

/** Writes to the conversation. What was typed is there again when the user comes back. */
export function Composer({ conversation, onSent }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState(conversation.draft);
  // The same conversation may have been open above, and the text have been sent there.
  useReturn(() => setText(conversation.draft));
  const write = (draft: string) => {
    conversation.keepDraft(draft);
    setText(draft);
  };
  return (
    <View style={[styles.composer, { paddingBottom: 8 + bottom }]}>
      <MessageInput
        multiline
        isReadyToType
        noteName={NOTE}
        text={text}
        onText={write}
        onSend={file => {
          conversation.send(file ? '' : text, file);
          if (!file) write('');
          onSent?.();
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ composer: { padding: 8, backgroundColor: Colors.GREY_1 } });
