import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { createContext, type ReactNode, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { notices, type Strip } from '#/core/notices/notify';

/** The height of all strips. The application begins below them. */
export const StripsContext = createContext(0);

/**
 * Shows strips at the top for a missing connection and for unfinished work. They push the application and its
 * dialogs down instead of covering them.
 */
export function BelowStrips({ isConnected, children }: { isConnected: boolean; children: ReactNode }) {
  const insets = useSafeAreaInsets();
  const { strip } = useSyncExternalStore(notices.subscribe, notices.get, notices.get);
  const isAlone = isConnected && !strip;
  const [height, setHeight] = useState(0);
  return (
    <View style={styles.application}>
      <View
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[!isAlone && { paddingTop: insets.top }, isConnected ? styles.waiting : styles.offline]}
      >
        {!isConnected && (
          <View role="alert" aria-live="polite">
            <Text style={styles.text}>No Internet Connection</Text>
          </View>
        )}
        <View role="status" aria-live="polite" style={styles.waiting}>
          {strip && <WaitingStrip strip={strip} />}
        </View>
      </View>
      <SafeAreaInsetsContext value={isAlone ? insets : { ...insets, top: 0 }}>
        <StripsContext value={height}>
          <View style={styles.application}>{children}</View>
        </StripsContext>
      </SafeAreaInsetsContext>
    </View>
  );
}

function WaitingStrip({ strip: { text, onPress } }: { strip: Strip }) {
  return (
    <Touchable disabled={!onPress} onPress={onPress} style={styles.strip}>
      <Text style={styles.what}>{text}</Text>
      {onPress && <ChevronRight size={20} color={Colors.BLACK} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  application: { flex: 1, overflow: 'hidden' },
  // Both colours are bright enough for the phone's dark clock above them.
  offline: { backgroundColor: '#E94033' },
  waiting: { backgroundColor: Colors.ACCENT },
  strip: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 16,
  },
  text: { color: Colors.WHITE, lineHeight: 30, textAlign: 'center' },
  what: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 15, lineHeight: 20 },
});
