import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { MessageInput } from '#/components/messages/MessageInput';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import type { Outcome } from '#/core/data/operation';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { Person } from '../post/Person';

interface Props {
  title: string;
  /** The key under which unsent text is kept. */
  draft: string;
  send: (text: string) => Promise<Outcome<unknown>>;
  onClose: () => void;
  children: ReactNode;
}

const nothing = { text: '' };

/** A modal with a list of comments and an input to write one. */
export function Discussion({ title, draft, send, onClose, children }: Props) {
  const { values, change } = useDraft(draft, nothing);
  const { text } = values;
  const list = useRef<ScrollView>(null);
  /** The last text was sent, and nothing has been typed since. */
  const hasSent = useRef(false);
  const isStillOpen = useStillOpen();
  const [submit, isSending] = useSubmit(async () => {
    if (!text) {
      // On a double tap the first tap has already sent the text, so an empty field is no mistake.
      if (!hasSent.current) notify.alert('Please enter a comment');
      return;
    }
    const outcome = await send(text);
    if (outcome.kind !== 'ok') return;
    hasSent.current = true;
    // Keep what the user has typed while the request was running.
    change(current => ({
      text: current.text.startsWith(text) ? current.text.slice(text.length).trim() : current.text,
    }));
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

/** A component of its own, because the safe area insets are only known inside the modal. */
function Composer({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.composer, { paddingBottom: 8 + bottom }]}>{children}</View>;
}

interface RemarkProps {
  image?: string | null;
  name: string;
  text: string;
  /** A reply: indented, with a smaller picture. */
  isBelow?: boolean;
  /** Shows a long name in full instead of cutting it off after one line. */
  isNameWhole?: boolean;
  children?: ReactNode;
}

/** One comment or reply with its author. */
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
