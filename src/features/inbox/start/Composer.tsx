import { StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { Header } from '#/components/layout/Header';
import { Picture } from '#/components/media/Picture';
import { MessageInput } from '#/components/messages/MessageInput';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { type ChatStartOptions, type ChatTarget, useFirstMessage } from './useChatStart';

export interface ComposerProps extends Omit<ChatStartOptions, 'onStarted' | 'defaultText'> {
  /** The recipient. Without one nothing can be sent. */
  target?: ChatTarget;
  /** Name and picture of the recipient: a business, or the author of a post. Pictures are file names. */
  chatInfo?: {
    name?: string | null;
    image_logo_name?: string | null;
    posterName?: string | null;
    posterImageName?: string | null;
  };
  onClose: () => void;
}

/** A full screen to write the first message to somebody. */
export function Composer({ target, chatInfo, onClose, ...options }: ComposerProps) {
  const { text, setText, send, isOnItsWay } = useFirstMessage(target, { ...options, onStarted: onClose });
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
      {/* The spinner covers only the body: the header's back button works while the message is sent. */}
      <View style={styles.body}>
        <View style={styles.row}>
          <Form isReadyToType onSubmit={send}>
            <MessageInput multiline isTextOnly text={text} onText={setText} onSend={() => send()} />
          </Form>
        </View>
        <SpinnerOverlay loadingStatus={isOnItsWay} />
      </View>
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  picture: { borderWidth: 2, borderColor: Colors.WHITE, backgroundColor: Colors.GREY_1 },
  name: { ...CommonStyles.heeboBold, flex: 1, marginLeft: 10, fontSize: 17 },
  body: { flex: 1, justifyContent: 'flex-end' },
  row: { padding: 8, backgroundColor: Colors.GREY_1 },
});
