import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { useFrame } from '#/components/layout/useFrame';
import { PlacesMap } from '#/components/media/PlacesMap';
import { Colors } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { latlngOf, type Position, readPosition } from '#/core/formats/places';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { locate } from '#/device/location';
import { getRoute } from '../slices/listing';
import { OutsideBar } from './OutsideBar';

interface Props {
  name: string;
  to: Position;
  onClose: () => void;
}

const LOCATION_TIMEOUT = 6000;

/** The route to a business from the user's position, or from the last known one. */
export function RouteMap({ name, to, onClose }: Props) {
  const { location } = useApp();
  const start = useLoad(async () => {
    const located = await locate({ timeout: LOCATION_TIMEOUT });
    const { lat, lng } = located.kind === 'ok' ? located.position : location;
    return { kind: 'ok', data: readPosition(lat, lng) ?? to };
  });
  return (
    <View style={styles.place}>
      <Loaded record={start}>{from => <Route name={name} from={from} to={to} />}</Loaded>
      <OutsideBar position={to} label="Close the route" onClose={onClose} />
    </View>
  );
}

function Route({ name, from, to }: { name: string; from: Position; to: Position }) {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  const { width, height } = useFrame();
  const loadedRoute = useLoad(
    async () => {
      const outcome = await dispatch(getRoute(from, to));
      const hasFailed = outcome.kind === 'refused' || outcome.kind === 'failed';
      if (isStillHere() && hasFailed) notify.alert(outcome.message, '');
      if (isStillHere() && outcome.kind === 'ok' && !outcome.data.length)
        notify.alert('Error', 'Direction is not available.');
      return outcome;
    },
    `${latlngOf(from)} ${latlngOf(to)}`,
  );
  const route = loadedRoute.data ?? [];
  const padding = { left: width / 10, right: width / 10, top: height / 8, bottom: height / 6 };
  return (
    <>
      <PlacesMap
        fit={[from, to, ...route]}
        padding={padding}
        route={route}
        markers={[
          { id: 'from', label: 'You', position: from, isOrigin: true },
          { id: 'to', label: name, position: to },
        ]}
      />
      {loadedRoute.status === 'failed' && (
        <View style={styles.again}>
          <Button label="TRY AGAIN" onPress={loadedRoute.reload} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // The colour of an empty map. On the scene's background the spinner would be invisible.
  place: { flex: 1, backgroundColor: Colors.GREY_1 },
  again: { position: 'absolute', top: 16, left: 0, right: 0, alignItems: 'center' },
});
