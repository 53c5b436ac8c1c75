import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { MessageInput } from '#/components/messages/MessageInput';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useDraft } from '#/core/draft';
import { notify } from '#/core/notify';
import type { Outcome } from '#/core/operation';
import { useStillOpen } from '#/core/useStillHere';
import { useSubmit } from '#/core/useSubmit';
import { Person } from '../post/Person';

interface Props {
  title: string;
  /** Under which the text is kept until it was taken. */
  draft: string;
  send: (text: string) => Promise<Outcome<unknown>>;
  onClose: () => void;
  children: ReactNode;
}

const nothing = { text: '' };

/** What was said, and the row to say something. */
export function Discussion({ title, draft, send, onClose, children }: Props) {
  const { values, change } = useDraft(draft, nothing);
  const { text } = values;
  const list = useRef<ScrollView>(null);
  /** And nothing has been written since. */
  const hasSent = useRef(false);
  const isStillOpen = useStillOpen();
  const [submit, isSending] = useSubmit(async () => {
    if (!text) {
      // The second tap of a double tap has sent all that there was.
      if (!hasSent.current) notify.alert('Please enter a comment');
      return;
    }
    const outcome = await send(text);
    if (outcome.kind !== 'ok') return;
    hasSent.current = true;
    // What was written meanwhile stays.
    change(held => ({ text: held.text.startsWith(text) ? held.text.slice(text.length).trim() : held.text }));
    if (!isStillOpen()) notify.toast('Your comment has been sent.');
  }, draft);
  const write = (written: string) => {
    hasSent.current = false;
    change({ text: written });
  };
  const showNew = () => {
    if (hasSent.current) list.current?.scrollToEnd();
  };
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title={title}
      footer={
        <Composer>
          <MessageInput
            multiline
            isTextOnly
            placeholder="Write a comment..."
            text={text}
            onText={write}
            onSend={submit}
            isBusy={isSending}
          />
        </Composer>
      }
    >
      <ScrollView
        ref={list}
        contentContainerStyle={styles.list}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={showNew}
      >
        {children}
      </ScrollView>
    </ModalScreen>
  );
}

/** Only in the modal itself the room at the device's edge is known. */
function Composer({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.composer, { paddingBottom: 8 + bottom }]}>{children}</View>;
}

interface RemarkProps {
  image?: string | null;
  name: string;
  text: string;
  /** Stands below another one. */
  isBelow?: boolean;
  /** A reply's author is told in full. */
  isNameWhole?: boolean;
  children?: ReactNode;
}

/** What somebody has said. */
export function Remark({ image, name, text, isBelow = false, isNameWhole = false, children }: RemarkProps) {
  return (
    <View role="listitem" aria-label={`${name}: ${text}`} style={[styles.remark, isBelow && styles.below]}>
      <Person image={image} size={isBelow ? 28 : 36} />
      <View style={styles.texts}>
        <Text numberOfLines={isNameWhole ? undefined : 1} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.text}>{text}</Text>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { padding: 8, backgroundColor: Colors.GROUND },
  list: { flexGrow: 1, paddingVertical: 10 },
  remark: { flexDirection: 'row', gap: 10, paddingHorizontal: 12, paddingVertical: 6 },
  below: { marginLeft: 40 },
  texts: { flex: 1 },
  name: { ...CommonStyles.heeboBold, fontSize: 14 },
  text: { fontSize: 14, lineHeight: 20 },
});
