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
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import type { Position } from '#/core/places';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { useSubmit } from '#/core/useSubmit';
import { locate } from '#/device/location';
import { getCoordinates } from '../slices/shopProduct';

interface Props {
  /** As it was typed. */
  address: string;
  town: string;
  onConfirm: (position: Position) => void;
  onClose: () => void;
}

/** What the map shows from its upper edge to the lower one, in degrees. */
const span = { houses: 0.00222, town: 0.03, country: 8 };

/** The same for each point of the frame's height, where single streets can still be told: 100 metres are 36 points. */
const STREET = 0.000025;

/** Lets the user move the map until the pin in its middle stands on the address. Leaving it confirms nothing. */
export function PinLocationModal({ address, town, onConfirm, onClose }: Props) {
  const dispatch = useDispatch();
  const { location } = useApp();
  const { width, height } = useFrame();
  /** Where the map is led to, and where it has come to rest. */
  const [region, setRegion] = useState<Region | null>(null);
  const [shown, setShown] = useState<Region | null>(null);
  const [isKnown, setKnown] = useState(true);

  const show = ({ latitude, longitude }: Position, degrees: number) => {
    const led = { latitude, longitude, latitudeDelta: degrees, longitudeDelta: (degrees * width) / height };
    setRegion(led);
    setShown(led);
  };

  /** Where the user was last. */
  const showHere = () => {
    const here = { latitude: Number(location.lat), longitude: Number(location.lng) };
    // A text is the position that everybody has before the first fix.
    show(here, typeof location.lat === 'string' ? span.country : span.town);
  };

  /** Nobody could be asked. That is no failure: by itself another search would take the map away from the user. */
  const [isLost, setLost] = useState(false);
  const search = useLoad(async () => {
    const outcome = await dispatch(getCoordinates(address));
    const place = outcome.kind === 'ok' ? outcome.data : null;
    setKnown(place !== null);
    setLost(outcome.kind !== 'ok');
    if (place) show(place, span.houses);
    // The map can be moved there by hand also while nobody can be asked.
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
  /** From further away the pin would stand on just any place. */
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
            {!isKnown && !isLost && <Text style={styles.caption}>The map doesn't know this address.</Text>}
            {!isKnown && isLost && <Button label="TRY AGAIN" kind="outline" onPress={search.reload} />}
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
  // Its point stands on the middle of the map.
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
