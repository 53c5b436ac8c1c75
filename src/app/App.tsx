import { StyleSheet, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { CodeUpdate } from './CodeUpdate';
import './fonts';
import { Root } from './Root';

export function App() {
  return (
    // Known from the start on phones: nothing would be drawn until they were measured.
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <View style={styles.screen}>
        <Root />
        <CodeUpdate />
      </View>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
