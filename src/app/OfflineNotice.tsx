import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';

export function OfflineNotice() {
  const { top } = useSafeAreaInsets();
  return (
    <View role="alert" aria-live="assertive" style={[styles.strip, { top }]}>
      <Text style={styles.text}>No Internet Connection</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#E94033',
    pointerEvents: 'none',
  },
  text: { color: Colors.WHITE },
});
