import LocateFixed from 'lucide-react-native/icons/locate-fixed';
import MapPin from 'lucide-react-native/icons/map-pin';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { IconButton } from '#/components/IconButton';
import { Footer } from '#/components/layout/Footer';
import { useFrame } from '#/components/layout/useFrame';
import { PlacesMap, type Region } from '#/components/media/PlacesMap';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useApp } from '#/core/appContext';
import type { Position } from '#/core/places';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { useSubmit } from '#/core/useSubmit';
import { locate } from '#/device/location';
import { getCoordinates } from '../slices/shopProduct';

interface Props {
  /** As it was typed. */
  address: string;
  onConfirm: (position: Position) => void;
  onClose: () => void;
}

/** In degrees: a few houses, and a town with what is around it. */
const NEAR = 0.00222;
const FAR = 0.2;

/** Lets the user move the map until the pin in its middle stands on the address. Leaving it confirms nothing. */
export function PinLocationModal({ address, onConfirm, onClose }: Props) {
  const dispatch = useDispatch();
  const { location } = useApp();
  const { width, height } = useFrame();
  /** Where the map is led to, and where it has come to rest. */
  const [region, setRegion] = useState<Region | null>(null);
  const [middle, setMiddle] = useState<Position | null>(null);

  const show = ({ latitude, longitude }: Position, span: number) => {
    setRegion({ latitude, longitude, latitudeDelta: span, longitudeDelta: (span * width) / height });
    setMiddle({ latitude, longitude });
  };

  const search = useLoad(async () => {
    const outcome = await dispatch(getCoordinates(address));
    // An unknown address is looked for from where the user was last.
    const here = { latitude: Number(location.lat), longitude: Number(location.lng) };
    if (outcome.kind === 'ok') show(outcome.data ?? here, outcome.data ? NEAR : FAR);
    return outcome;
  }, address);

  const [focus, isLocating] = useSubmit(async () => {
    const located = await locate();
    if (located.kind === 'ok')
      show({ latitude: located.position.lat, longitude: located.position.lng }, NEAR);
  });

  const isSearching = search.status === 'loading';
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
              disabled={!middle}
              onPress={() => middle && onConfirm(middle)}
            />
            <Text style={styles.caption}>Drag the map around to pin your address.</Text>
            <Text style={styles.caption}>Tap the focus button to pin-point your location.</Text>
          </Footer>
        )
      }
    >
      {isSearching && <Loader />}
      {search.status === 'failed' && !region && <TryAgain onPress={search.reload} style={styles.failure} />}
      {region && <PlacesMap region={region} showsUser onMove={setMiddle} />}
      {!isSearching && (
        <>
          {region && (
            <View style={styles.pin}>
              <MapPin size={PIN} color={Colors.ERROR} fill={Colors.WHITE} />
            </View>
          )}
          <IconButton
            icon={LocateFixed}
            label="Show where I am"
            size={26}
            disabled={isLocating}
            onPress={focus}
            style={styles.focus}
          />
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
  focus: {
    ...CommonStyles.iosShadow,
    position: 'absolute',
    right: 16,
    bottom: 16,
    width: 52,
    height: 52,
    borderRadius: 26,
    backgroundColor: Colors.WHITE,
  },
  failure: { marginTop: 40 },
  caption: { fontSize: 13, textAlign: 'center', color: Colors.GREY_3 },
});
