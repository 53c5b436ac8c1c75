import { Animated, StyleSheet } from 'react-native';
import { Loader } from '../waiting/Loader';
import { useEntrance } from './useEntrance';

/** The spinner while the code of a scene or tab loads. It fades in late, because most load faster than that. */
export function Arriving() {
  const opacity = useEntrance(200, 300);
  return (
    <Animated.View testID="arriving" style={[styles.place, { opacity }]}>
      <Loader />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ place: { flex: 1, justifyContent: 'center' } });
