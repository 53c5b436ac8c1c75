import { useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { noteTap } from '#/core/navigation/taps';
import { useStableValue } from '#/core/useStableValue';
import type { MapProps } from '#/device/mapProps';
import { Colors } from '../theme';
import { Later } from '../waiting/Later';
import { Loader } from '../waiting/Loader';
import { TryAgain } from '../waiting/TryAgain';

export type { MapMarker, MapProps, Region } from '#/device/mapProps';

const loadMap = () => import('#/device/MapView');

/** Markers aren't `Touchable`, so their taps are noted here: a double tap must not press what has just opened. */
function noteTouch({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): boolean {
  noteTap({ x: pageX, y: pageY });
  return false;
}

/** The map for all features, as large as its parent. */
export function PlacesMap({ fit, ...props }: MapProps) {
  const [hasFailed, setFailed] = useState(false);
  // Callers create a new array with each load or filter. While it holds the same places, the map must not move.
  const places = useStableValue(fit);
  return (
    <View style={styles.place} onStartShouldSetResponderCapture={noteTouch}>
      {hasFailed ? (
        <TryAgain onPress={() => setFailed(false)} />
      ) : (
        <Later load={loadMap} onFailure={() => setFailed(true)} placeholder={<Loader />}>
          {({ default: MapView }) => <MapView {...props} fit={places} />}
        </Later>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'center', overflow: 'hidden', backgroundColor: Colors.GREY_1 },
});
