import { useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { noteTap } from '#/core/taps';
import { useSame } from '#/core/useSame';
import type { MapProps } from '#/device/mapProps';
import { Colors } from '../theme';
import { Later } from '../waiting/Later';
import { Loader } from '../waiting/Loader';
import { TryAgain } from '../waiting/TryAgain';

export type { MapMarker, MapProps, Region } from '#/device/mapProps';

const loadMap = () => import('#/device/MapView');

/** Markers are the map's own: a second tap on one would press what the first has opened. */
function noteTouch({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): boolean {
  noteTap({ x: pageX, y: pageY });
  return false;
}

/** The one map: a region or points to fit, markers, a route, the user's own place. It fills its parent. */
export function PlacesMap({ fit, ...props }: MapProps) {
  const [hasFailed, setFailed] = useState(false);
  // Lists are read and narrowed anew: the map stays where the user has moved it as long as they hold the same places.
  const places = useSame(fit);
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
