import { type ReactNode, use, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardTop } from '#/components/layout/useKeyboardTop';
import { SceneShownContext } from '#/core/navigation/back';
import { StripsContext } from './Strips';

/**
 * Ends above the keyboard, because edge-to-edge phones don't shrink the window for it. It limits the height
 * and adds no padding, so that absolutely positioned children, such as dialogs, end there too.
 */
export function AboveKeyboard({ children }: { children: ReactNode }) {
  const insets = useSafeAreaInsets();
  const keyboardTop = useKeyboardTop();
  const top = use(StripsContext);
  const isCut = use(SceneShownContext) && keyboardTop !== undefined;
  const maxHeight = isCut ? keyboardTop - top : undefined;
  const room = useMemo(() => (isCut ? { ...insets, bottom: 0 } : insets), [insets, isCut]);
  return (
    <View style={[styles.box, { maxHeight }]}>
      <SafeAreaInsetsContext value={room}>{children}</SafeAreaInsetsContext>
    </View>
  );
}

const styles = StyleSheet.create({ box: { flex: 1, pointerEvents: 'box-none' } });
