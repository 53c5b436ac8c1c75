import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native';
import type { createNativeStackNavigator } from '@react-navigation/native-stack';
import { type ComponentProps, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

type CreateNavigator = typeof createNativeStackNavigator;

const QUICK_TAPS = 300;

/** Scenes in a stack. The phones' navigator would bring code for bars and buttons that no scene uses. */
function SceneNavigator(props: ComponentProps<ReturnType<CreateNavigator>['Navigator']>) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  const shown = state.routes[state.index]?.key;
  const [settled, setSettled] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(() => setSettled(shown), QUICK_TAPS);
    return () => clearTimeout(timer);
  }, [shown]);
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
      {/* The second of two quick taps would choose something in the scene that has just appeared. */}
      {shown !== settled && <View style={styles.scene} />}
    </View>,
  );
}

export const createSceneNavigator = createNavigatorFactory(SceneNavigator) as CreateNavigator;

const styles = StyleSheet.create({
  stack: { flex: 1 },
  scene: StyleSheet.absoluteFill,
  covered: { display: 'none' },
});
