import { useSyncExternalStore } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { useEntrance } from '#/components/useEntrance';
import { useBack } from '#/core/back';
import { type Dialog, notices, type Toast } from '#/core/notify';

/** Draws every toast and dialog, on phones and in browsers alike. */
export function NoticeHost() {
  const { toast, dialogs } = useSyncExternalStore(notices.subscribe, notices.get, notices.get);
  const [dialog] = dialogs;
  return (
    <>
      {dialog && <DialogCard key={dialog.id} dialog={dialog} />}
      {toast && <ToastLine key={toast.id} toast={toast} />}
    </>
  );
}

function DialogCard({ dialog }: { dialog: Dialog }) {
  const { title, message, buttons, close } = dialog;
  const opacity = useEntrance(140);
  useBack(() => close());
  return (
    <Animated.View role="alertdialog" aria-modal aria-label={title} style={[styles.backdrop, { opacity }]}>
      <View style={styles.card}>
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
              style={destructive && styles.destructive}
              onPress={() => close(value)}
            />
          ))}
        </View>
      </View>
    </Animated.View>
  );
}

function ToastLine({ toast }: { toast: Toast }) {
  const { bottom } = useSafeAreaInsets();
  const opacity = useEntrance(140);
  return (
    <Animated.View role="status" style={[styles.toast, { opacity, bottom: bottom + 70 }]}>
      <Text style={styles.toastText}>{toast.text}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    ...StyleSheet.absoluteFill,
    backgroundColor: Colors.BACKDROP,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 30,
  },
  card: {
    width: '100%',
    maxWidth: 340,
    backgroundColor: Colors.WHITE,
    borderRadius: 12,
    padding: 20,
    gap: 12,
  },
  title: { ...CommonStyles.heeboBold, fontSize: 18 },
  message: { fontSize: 15, lineHeight: 21 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 10, marginTop: 6 },
  destructive: { backgroundColor: Colors.ERROR },
  toast: {
    position: 'absolute',
    alignSelf: 'center',
    maxWidth: '85%',
    backgroundColor: Colors.GREY_3,
    borderRadius: 20,
    paddingVertical: 10,
    paddingHorizontal: 18,
    pointerEvents: 'none',
  },
  toastText: { color: Colors.WHITE, textAlign: 'center' },
});
