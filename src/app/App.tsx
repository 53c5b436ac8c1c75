import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { CodeUpdate } from './CodeUpdate';
import './fonts';
import { Root } from './Root';

export function App() {
  return (
    <SafeAreaProvider>
      <View style={styles.screen}>
        <Root />
        <CodeUpdate />
      </View>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
