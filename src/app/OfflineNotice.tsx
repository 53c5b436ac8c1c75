import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';

/** Without a connection a strip says so. It pushes the application down and covers nothing of it. */
export function BelowOfflineNotice({ isConnected, children }: { isConnected: boolean; children: ReactNode }) {
  const insets = useSafeAreaInsets();
  return (
    <View style={styles.application}>
      {!isConnected && (
        <View role="alert" aria-live="polite" style={[styles.strip, { paddingTop: insets.top }]}>
          <Text style={styles.text}>No Internet Connection</Text>
        </View>
      )}
      <SafeAreaInsetsContext value={isConnected ? insets : { ...insets, top: 0 }}>
        <View style={styles.application}>{children}</View>
      </SafeAreaInsetsContext>
    </View>
  );
}

const styles = StyleSheet.create({
  application: { flex: 1 },
  strip: { backgroundColor: '#E94033' },
  text: { color: Colors.WHITE, lineHeight: 30, textAlign: 'center' },
});
