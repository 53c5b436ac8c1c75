import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { SceneContext } from '#/core/back';
import { Text } from '../Text';
import { Colors } from '../theme';
import { Header } from './Header';

/** Stands in for a scene that isn't built yet. */
export function PlaceholderScene() {
  const scene = use(SceneContext);
  return (
    <View style={styles.scene}>
      <Header title={scene?.key} />
      <View style={styles.body}>
        <Text>{`"${scene?.key}" is not built yet.`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { flex: 1, backgroundColor: Colors.APP_BACKGROUND_LIGHT },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 30 },
});
