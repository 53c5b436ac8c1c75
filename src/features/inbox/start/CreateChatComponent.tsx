import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { TextInput } from '#/components/fields/TextInput';
import { Header } from '#/components/layout/Header';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { type ChatStartOptions, type ChatTarget, type Draft, useChatStart } from './useChatStart';

interface Props extends Omit<ChatStartOptions, 'onStarted' | 'defaultText'> {
  /** Whom the message goes to. Without a target nothing can be sent. */
  target?: ChatTarget;
  /** What shows them: a business, or who posted something. Pictures are stored names. */
  chatInfo?: {
    name?: string | null;
    image_logo_name?: string | null;
    posterName?: string | null;
    posterImageName?: string | null;
  };
  draft?: Draft;
  onClose: () => void;
}

/** A full screen to write the first message to somebody, which then opens the conversation. */
export function CreateChatComponent({ target, chatInfo, draft, onClose, ...options }: Props) {
  const { business } = useApp();
  const ownText = useState('');
  const [text, setText] = draft ?? ownText;
  const [startChat, isStarting] = useChatStart({
    ...options,
    onStarted() {
      setText('');
      onClose();
    },
  });
  const send = () => target && startChat(target, { text });
  const name = chatInfo?.name || chatInfo?.posterName || '';
  return (
    <ModalScreen visible onClose={onClose} label={`Message to ${name}`} background={Colors.CHAT_GROUND}>
      <Header onBack={onClose}>
        <Picture
          source={chatInfo?.image_logo_name || chatInfo?.posterImageName}
          transformation="c_fill,h_100,w_100"
          subject="profile"
          round={36}
          style={styles.picture}
        />
        <Text role="heading" numberOfLines={1} style={styles.name}>
          {name}
        </Text>
      </Header>
      <View style={styles.space} />
      <View style={styles.row}>
        <Form isReadyToType onSubmit={send}>
          <TextInput
            aria-label="Message"
            placeholder="Aa"
            multiline
            value={text}
            onChangeText={setText}
            style={styles.input}
          />
        </Form>
        <Touchable
          aria-label="Send"
          disabled={!target}
          onPress={send}
          style={[styles.send, { backgroundColor: business.color_main_hex }]}
        >
          <SendHorizontal size={20} color={Colors.WHITE} />
        </Touchable>
      </View>
      <SpinnerOverlay loadingStatus={isStarting} />
    </ModalScreen>
  );
}

const BUTTON = 44;

const styles = StyleSheet.create({
  picture: { borderWidth: 1, borderColor: Colors.WHITE },
  name: { ...CommonStyles.heeboBold, flex: 1, marginLeft: 12, fontSize: 16, color: Colors.WHITE },
  space: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    padding: 8,
    backgroundColor: Colors.GREY_1,
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: BUTTON,
    maxHeight: 130,
    paddingHorizontal: 14,
    paddingVertical: 11,
    borderRadius: 15,
    backgroundColor: Colors.WHITE,
    fontSize: 16,
    lineHeight: 22,
    ...({ fieldSizing: 'content' } as object),
  },
  send: {
    width: BUTTON,
    height: BUTTON,
    borderRadius: BUTTON / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
