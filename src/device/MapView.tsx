import MapPin from 'lucide-react-native/icons/map-pin';
import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import PhoneMap, { Marker, Polyline } from 'react-native-maps';
import type { MapMarker, MapProps } from './mapProps';

const PIN = 38;
/** In degrees: how much to show around each place. Otherwise the map would zoom in too far on a single one. */
const AROUND = 0.002;
const ROUTE = { strokeColor: '#31BBEF', strokeWidth: 5 };

/** The phone's map. Its code loads on demand, so use it through `PlacesMap`. */
export default function MapView({
  region,
  fit,
  padding,
  markers = [],
  route,
  showsUser = false,
  onReady,
  onMove,
}: MapProps) {
  const map = useRef<PhoneMap>(null);
  const [isReady, setReady] = useState(false);
  const [first] = useState(region);

  useEffect(() => {
    if (isReady && region && region !== first) map.current?.animateToRegion(region);
  }, [isReady, region, first]);

  useEffect(() => {
    if (!isReady || !fit?.length) return;
    const edgePadding = { top: 40, right: 40, bottom: 40, left: 40, ...padding };
    const corners = fit.flatMap(({ latitude, longitude }) =>
      [-AROUND, AROUND].map(by => ({ latitude: latitude + by, longitude: longitude + by })),
    );
    // The layout of this render reaches the native map a frame later. Until then the map has its old size.
    const frame = requestAnimationFrame(() =>
      map.current?.fitToCoordinates(corners, { edgePadding, animated: true }),
    );
    return () => cancelAnimationFrame(frame);
  }, [isReady, fit, padding]);

  return (
    <PhoneMap
      ref={map}
      style={StyleSheet.absoluteFill}
      initialRegion={first}
      rotateEnabled={false}
      toolbarEnabled={false}
      showsUserLocation={showsUser}
      showsMyLocationButton={false}
      onMapReady={() => {
        setReady(true);
        onReady?.();
      }}
      onRegionChangeComplete={onMove}
    >
      {route && <Polyline coordinates={route} {...ROUTE} />}
      {markers.map(marker => (
        <PlaceMarker key={marker.id} {...marker} />
      ))}
    </PhoneMap>
  );
}

function PlaceMarker({ position, label, picture, isOrigin = false, onPress }: MapMarker) {
  const [isDrawn, setDrawn] = useState(!picture);
  return (
    <Marker
      coordinate={position}
      accessibilityLabel={label}
      anchor={{ x: 0.5, y: isOrigin || picture ? 0.5 : 1 }}
      onPress={onPress}
      // Off once the marker is drawn: watching hundreds of markers for changes makes the map stutter.
      tracksViewChanges={!isDrawn}
    >
      {picture ? (
        <Image source={{ uri: picture }} style={styles.picture} onLoadEnd={() => setDrawn(true)} />
      ) : (
        <MapPin size={PIN} color="white" fill={isOrigin ? ROUTE.strokeColor : 'black'} />
      )}
    </Marker>
  );
}

const styles = StyleSheet.create({ picture: { width: 35, height: 35 } });
