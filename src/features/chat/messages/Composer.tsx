import { useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MessageInput } from '#/components/messages/MessageInput';
import { Colors } from '#/components/theme';
import { useReturn } from '#/core/navigation/useReturn';
import type { Conversation } from '../Conversation';

/** Voice notes always get this file name, whatever their real format is. */
const NOTE = Platform.OS === 'android' ? 'velmofile.mp3' : 'velmofile.aac';

interface Props {
  conversation: Conversation;
  /** Called when the message is already shown. */
  onSent?: () => void;
}

/** The input for new messages. It keeps the typed text until the user comes back. */
export function Composer({ conversation, onSent }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState(conversation.draft);
  // The text may have been sent or changed in a scene on top that showed the same conversation.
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
