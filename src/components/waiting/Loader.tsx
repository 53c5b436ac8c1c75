import { ActivityIndicator, StyleSheet } from 'react-native';
import { useApp } from '#/core/user/appContext';

/** The spinner in place of content that is loading. */
export function Loader({ color }: { color?: string }) {
  const { business } = useApp();
  return <ActivityIndicator size="large" color={color ?? business.color_main_hex} style={styles.loader} />;
}

const styles = StyleSheet.create({ loader: { padding: 20, alignSelf: 'center' } });
