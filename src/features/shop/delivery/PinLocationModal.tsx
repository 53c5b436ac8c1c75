import MapPin from 'lucide-react-native/icons/map-pin';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Footer } from '#/components/layout/Footer';
import { useFrame } from '#/components/layout/useFrame';
import { LocateButton } from '#/components/media/LocateButton';
import { PlacesMap, type Region } from '#/components/media/PlacesMap';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { Position } from '#/core/formats/places';
import { useSubmit } from '#/core/forms/useSubmit';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { locate } from '#/device/location';
import { getCoordinates } from '../slices/shopProduct';

interface Props {
  /** As the user has typed it. */
  address: string;
  town: string;
  onConfirm: (position: Position) => void;
  onClose: () => void;
}

/** The height of the visible part of the map, in degrees. */
const span = { houses: 0.00222, town: 0.03, country: 8 };

/** The farthest zoom that still shows single streets, in degrees per point of height: about 3 metres. */
const STREET = 0.000025;

/** The user moves the map until the pin in its middle is on the address. Closing the map confirms nothing. */
export function PinLocationModal({ address, town, onConfirm, onClose }: Props) {
  const dispatch = useDispatch();
  const { location } = useApp();
  const { width, height } = useFrame();
  /** `region` is where the app has moved the map, `shown` where it is now: the user may have moved it. */
  const [region, setRegion] = useState<Region | null>(null);
  const [shown, setShown] = useState<Region | null>(null);
  const [isKnown, setKnown] = useState(true);

  const show = ({ latitude, longitude }: Position, degrees: number) => {
    const area = { latitude, longitude, latitudeDelta: degrees, longitudeDelta: (degrees * width) / height };
    setRegion(area);
    setShown(area);
  };

  /** Shows the user's last known location. */
  const showHere = () => {
    const here = { latitude: Number(location.lat), longitude: Number(location.lng) };
    // Until the user was located once, the location is a default whose coordinates are strings.
    show(here, typeof location.lat === 'string' ? span.country : span.town);
  };

  /** The search failed. `useLoad` isn't told, because its automatic retry would hide the map. */
  const [hasFailed, setFailed] = useState(false);
  const search = useLoad(async () => {
    const outcome = await dispatch(getCoordinates(address));
    const place = outcome.kind === 'ok' ? outcome.data : null;
    setKnown(place !== null);
    setFailed(outcome.kind !== 'ok');
    if (place) show(place, span.houses);
    // Even if the search fails, the user can move the map to the address.
    else if (outcome.kind !== 'ok') showHere();
    else {
      const found = await dispatch(getCoordinates(town));
      if (found.kind === 'ok' && found.data) show(found.data, span.town);
      else showHere();
    }
    return { kind: 'ok', data: place };
  }, address);

  const [focus, isLocating] = useSubmit(async () => {
    const located = await locate();
    if (located.kind === 'refused') return notify.toast('Location permission denied');
    if (located.kind !== 'ok') return notify.toast("Your location can't be found.");
    setKnown(true);
    show({ latitude: located.position.lat, longitude: located.position.lng }, span.houses);
  });

  const isSearching = search.status !== 'ready';
  /** Whether the map is zoomed in far enough to place the pin exactly. */
  const isClose = shown !== null && shown.latitudeDelta < height * STREET;
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Pin Address"
      footer={
        !isSearching && (
          <Footer>
            <Button
              label="USE THIS LOCATION"
              kind="primary"
              disabled={!isClose}
              onPress={() => shown && onConfirm(shown)}
            />
            {!isKnown && !hasFailed && <Text style={styles.caption}>The map doesn't know this address.</Text>}
            {!isKnown && hasFailed && <Button label="TRY AGAIN" kind="outline" onPress={search.reload} />}
            <Text aria-live="polite" style={styles.caption}>
              {isClose || !shown
                ? 'Drag the map around to pin your address.'
                : 'Zoom in until you see the street.'}
            </Text>
            <Text style={styles.caption}>Tap the focus button to pin-point your location.</Text>
          </Footer>
        )
      }
    >
      {isSearching || !region ? (
        <Loader />
      ) : (
        <>
          <PlacesMap region={region} showsUser onMove={setShown} />
          <View style={styles.pin}>
            <MapPin size={PIN} color={Colors.ERROR} fill={Colors.WHITE} />
          </View>
          <LocateButton disabled={isLocating} onPress={focus} style={styles.focus} />
        </>
      )}
    </ModalScreen>
  );
}

const PIN = 55;

const styles = StyleSheet.create({
  // The tip of the pin is in the middle of the map.
  pin: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: '50%',
    height: PIN,
    marginBottom: -PIN / 12,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  focus: { right: 16, bottom: 16 },
  caption: { fontSize: 13, textAlign: 'center', color: Colors.GREY_3 },
});
