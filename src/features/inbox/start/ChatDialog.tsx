import Paperclip from 'lucide-react-native/icons/paperclip';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { Form } from '#/components/fields/Form';
import { IconButton } from '#/components/IconButton';
import { MessageInput } from '#/components/messages/MessageInput';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import type { Attachment } from '#/device/files';
import { AskModal } from './AskModal';
import { BusinessChatDialog } from './BusinessChatDialog';
import { type ChatStartOptions, useFirstMessage } from './useChatStart';

export interface AskedBusiness {
  name?: string;
  /** A file name on the media server, or a full URL. */
  picture?: string | null;
}

interface Props extends Pick<ChatStartOptions, 'showFailure' | 'pause'> {
  channel: number;
  business?: AskedBusiness;
  onClose: () => void;
}

/** Asks for the first message: on a full screen for the assistant, in a card for a business. */
export function ChatDialog({ channel, business, onClose, ...options }: Props) {
  /** The file of a failed attempt: sent with the next attempt, or dropped when the dialog closes. */
  const [file, setFile] = useState<Attachment | null>(null);
  const message = useFirstMessage({ channel }, { ...options, defaultText: 'Hello', onStarted: onClose });
  const { text, isOnItsWay } = message;

  const send = (picked = file) => {
    setFile(picked);
    message.send(picked);
  };

  const input = (
    <View style={styles.input}>
      {file && <PickedFile name={file.name} isBusy={isOnItsWay} onRemove={() => setFile(null)} />}
      {/* No autofocus for the assistant, so that the keyboard doesn't cover its greeting. */}
      <Form isReadyToType={Boolean(business)} onSubmit={send}>
        <MessageInput
          text={text}
          onText={message.setText}
          onSend={send}
          canSend={text !== '' || file !== null}
          placeholder={business ? 'Type your message...' : 'JUST ASK ME ANYTHING'}
          color={business ? undefined : Colors.BLACK}
          hasVoiceNotes={Platform.OS !== 'ios'}
          isBusy={isOnItsWay}
        />
      </Form>
    </View>
  );
  return business ? (
    <BusinessChatDialog business={business} channel={channel} input={input} onClose={onClose} />
  ) : (
    <AskModal input={input} onClose={onClose} />
  );
}

function PickedFile({ name, isBusy, onRemove }: { name: string; isBusy: boolean; onRemove: () => void }) {
  return (
    <View style={styles.file}>
      <Paperclip size={16} color={Colors.GREY_3} />
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <IconButton icon={X} size={18} label={`Remove ${name}`} disabled={isBusy} onPress={onRemove} />
    </View>
  );
}

const styles = StyleSheet.create({
  input: { alignSelf: 'stretch', gap: 8 },
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 14,
    borderRadius: 15,
    backgroundColor: Colors.GREY_1,
  },
  name: { flex: 1, fontSize: 14 },
});
