import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import './fonts';
import { Root } from './Root';

export function App() {
  return (
    <SafeAreaProvider>
      <View style={styles.screen}>
        <Root />
      </View>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
