import { type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { AccessibilityInfo, Animated, Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { ModalCard } from '#/components/dialogs/ModalCard';
import { LayerHost } from '#/components/layout/Layers';
import { Reachable } from '#/components/layout/Reachable';
import { useEntrance } from '#/components/layout/useEntrance';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { notices, type Dialog as Question, type Toast } from '#/core/notices/notify';
import { AboveKeyboard } from './AboveKeyboard';

/** Draws the toasts and dialogs of `notify` above the application, on phones and in browsers alike. */
export function NoticeHost({ children }: { children: ReactNode }) {
  const { toast, dialogs, isQuiet } = useSyncExternalStore(notices.subscribe, notices.get, notices.get);
  const question = dialogs.find(({ isUrgent }) => isUrgent || !isQuiet);
  return (
    <>
      <Reachable when={!question} style={styles.application}>
        {children}
      </Reachable>
      <View style={styles.notices}>
        <AboveKeyboard>
          <LayerHost>{question && <QuestionCard key={question.id} question={question} />}</LayerHost>
          <Toasts toast={isQuiet ? null : toast} />
        </AboveKeyboard>
      </View>
    </>
  );
}

/** Keeps toasts above every footer, even that of the cart: they often say what has changed there. */
const ABOVE_FOOTERS = 132;

/** Always mounted, because screen readers only announce changes inside an existing element. */
function Toasts({ toast }: { toast: Toast | null }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View role="status" aria-live="polite" style={[styles.toasts, { bottom: bottom + ABOVE_FOOTERS }]}>
      {toast && <ToastLine key={toast.id} toast={toast} />}
    </View>
  );
}

function QuestionCard({ question }: { question: Question }) {
  const { title, message, buttons, close } = question;
  return (
    <ModalCard visible isAlert label={title} width={0.85} onClose={() => close()}>
      <View style={styles.question}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        {message !== '' && <Text style={styles.message}>{message}</Text>}
        <View style={styles.buttons}>
          {buttons.map(({ label, value, destructive }, index) => (
            <Button
              key={value}
              label={label}
              kind={index === buttons.length - 1 ? 'filled' : 'outline'}
              color={destructive ? Colors.ERROR : undefined}
              onPress={() => close(value)}
            />
          ))}
        </View>
      </View>
    </ModalCard>
  );
}

function ToastLine({ toast: { text } }: { toast: Toast }) {
  const opacity = useEntrance(140);
  useEffect(() => {
    if (Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
  return (
    <Animated.View style={[styles.toast, { opacity }]}>
      <Text style={styles.toastText}>{text}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  application: { flex: 1 },
  notices: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  question: { alignSelf: 'stretch', padding: 4, gap: 12 },
  title: { ...CommonStyles.heeboBold, fontSize: 18 },
  message: { fontSize: 15, lineHeight: 21 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 10, marginTop: 6 },
  toasts: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  toast: {
    maxWidth: '85%',
    backgroundColor: Colors.GREY_3,
    borderRadius: 20,
    paddingVertical: 10,
    paddingHorizontal: 18,
  },
  toastText: { color: Colors.WHITE, textAlign: 'center' },
});
