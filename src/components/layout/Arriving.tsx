import { Animated, StyleSheet } from 'react-native';
import { Loader } from '../waiting/Loader';
import { useEntrance } from './useEntrance';

/** The placeholder while the code of a scene or tab loads. It fades in late, as most load before that. */
export function Arriving() {
  const opacity = useEntrance(200, 300);
  return (
    <Animated.View testID="arriving" style={[styles.place, { opacity }]}>
      <Loader />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ place: { flex: 1, justifyContent: 'center' } });
