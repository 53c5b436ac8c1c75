import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native';
import type { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

type CreateNavigator = typeof createNativeStackNavigator;

/** Scenes in a stack. The phones' navigator would bring code for bars and buttons that no scene uses. */
function SceneNavigator(props: ComponentProps<ReturnType<CreateNavigator>['Navigator']>) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  return render(
    <View style={styles.stack}>
      {state.routes.map(({ key }, index) => {
        const isCovered = index !== state.index;
        return (
          <View key={key} aria-hidden={isCovered} style={[styles.scene, isCovered && styles.covered]}>
            {descriptors[key]?.render()}
          </View>
        );
      })}
    </View>,
  );
}

export const createSceneNavigator = createNavigatorFactory(SceneNavigator) as CreateNavigator;

const styles = StyleSheet.create({
  stack: { flex: 1 },
  scene: StyleSheet.absoluteFill,
  covered: { display: 'none' },
});
