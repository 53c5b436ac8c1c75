import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { FooterClose } from '#/components/layout/FooterClose';
import { useFrame } from '#/components/layout/useFrame';
import { PlacesMap } from '#/components/media/PlacesMap';
import { links, openUrlOrAlert } from '#/core/navigation/links';

interface Props {
  latitude: number | string;
  longitude: number | string;
  onClose: () => void;
}

/** The height of the visible part of the map, in degrees. */
const SPAN = 0.00522;

/** A map with a single business, and a button for directions in the phone's map app. */
export function BusinessMapModal({ latitude, longitude, onClose }: Props) {
  const { width, height } = useFrame();
  const [{ region, markers }] = useState(() => {
    const position = { latitude: Number(latitude), longitude: Number(longitude) };
    return {
      region: { ...position, latitudeDelta: SPAN, longitudeDelta: (SPAN * width) / height },
      markers: [{ id: 'business', label: 'Shop', position }],
    };
  });
  const openDirection = () => openUrlOrAlert(links.map(latitude, longitude), 'sorry invalid url');
  return (
    <ModalScreen visible onClose={onClose} title="Shop" footer={<FooterClose handleModal={onClose} />}>
      <PlacesMap region={region} markers={markers} />
      <Button
        label="Open Direction in Google Maps"
        kind="outline"
        onPress={openDirection}
        style={styles.direction}
      />
    </ModalScreen>
  );
}

const styles = StyleSheet.create({ direction: { position: 'absolute', right: 12, bottom: 28 } });
