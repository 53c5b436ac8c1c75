import { type ReactNode, use, useMemo } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { SceneShownContext } from '#/core/back';

/** Ends where the keyboard begins: phones that draw to their edges don't make the window smaller for it. */
export function AboveKeyboard({ children }: { children: ReactNode }) {
  const insets = useSafeAreaInsets();
  const isTyping = useKeyboardShown();
  const room = useMemo(() => (isTyping ? { ...insets, bottom: 0 } : insets), [insets, isTyping]);
  return (
    <KeyboardAvoidingView behavior="padding" enabled={use(SceneShownContext)} style={styles.room}>
      <SafeAreaInsetsContext value={room}>{children}</SafeAreaInsetsContext>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ room: { flex: 1, pointerEvents: 'box-none' } });
