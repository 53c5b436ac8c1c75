import { StyleSheet, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { useFrame } from '#/components/layout/useFrame';
import { Colors } from '#/components/theme';
import { CodeUpdate } from './CodeUpdate';
import './fonts';
import { Root } from './Root';
import { TapShield } from './TapShield';

export function App() {
  const { width } = useFrame();
  return (
    // Without `initialMetrics` phones would render nothing until the safe area is measured.
    <SafeAreaProvider initialMetrics={initialWindowMetrics} style={styles.window}>
      <View style={[styles.frame, { width }]}>
        <Root />
        <CodeUpdate />
      </View>
      <TapShield />
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', backgroundColor: Colors.GROUND },
  frame: { flex: 1, overflow: 'hidden', boxShadow: `0px 0px 24px ${Colors.BACKDROP}` },
});
