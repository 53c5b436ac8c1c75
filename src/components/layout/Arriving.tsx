import { Animated, StyleSheet } from 'react-native';
import { Loader } from '../waiting/Loader';
import { useEntrance } from './useEntrance';

/** In the place of a scene or a tab whose code is on its way. Most are there before anybody could see this. */
export function Arriving() {
  const opacity = useEntrance(200, 300);
  return (
    <Animated.View testID="arriving" style={[styles.place, { opacity }]}>
      <Loader />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ place: { flex: 1, justifyContent: 'center' } });
