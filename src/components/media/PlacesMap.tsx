import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MapProps } from '#/device/mapProps';
import { Colors } from '../theme';
import { Later } from '../waiting/Later';
import { Loader } from '../waiting/Loader';
import { TryAgain } from '../waiting/TryAgain';

export type { MapMarker, MapProps, Region } from '#/device/mapProps';

const loadMap = () => import('#/device/MapView');

/**
 * The one map: a region or points to fit, markers, a route, the user's own place. It fills its parent. Hand
 * over the same `region`, `fit`, `markers` and `route` as long as nothing in them has changed.
 */
export function PlacesMap(props: MapProps) {
  const [hasFailed, setFailed] = useState(false);
  return (
    <View style={styles.place}>
      {hasFailed ? (
        <TryAgain onPress={() => setFailed(false)} />
      ) : (
        <Later load={loadMap} onFailure={() => setFailed(true)} placeholder={<Loader />}>
          {({ default: MapView }) => <MapView {...props} />}
        </Later>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'center', overflow: 'hidden', backgroundColor: Colors.GREY_1 },
});
