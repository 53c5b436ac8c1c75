import {
  circleMarker,
  type FitBoundsOptions,
  icon,
  type Map as LeafletMap,
  latLngBounds,
  layerGroup,
  map as makeMap,
  marker as makeMarker,
  polyline,
  tileLayer,
} from 'leaflet';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Position } from '#/core/formats/places';
import { AppConfig } from '#/core/platform/config';
import { useStableValue } from '#/core/useStableValue';
import { watchLocation } from './location';
import type { MapMarker, MapProps, Region } from './mapProps';

/** The styles that Leaflet needs here. Its own stylesheet would load when the application starts. */
const CSS = `
.leaflet-container { overflow: hidden; outline-offset: -2px; }
.leaflet-pane, .leaflet-tile, .leaflet-marker-icon, .leaflet-tile-container, .leaflet-layer,
.leaflet-pane > svg { position: absolute; left: 0; top: 0; }
.leaflet-pane > svg { max-width: none; }
.leaflet-tile, .leaflet-marker-icon { user-select: none; -webkit-user-drag: none; }
.leaflet-tile { visibility: hidden; }
.leaflet-tile-loaded { visibility: inherit; }
.leaflet-tile-pane { z-index: 200; }
.leaflet-overlay-pane { z-index: 400; }
.leaflet-marker-pane { z-index: 600; }
.leaflet-marker-icon, .leaflet-pane > svg path { pointer-events: none; }
.leaflet-marker-icon.leaflet-interactive { pointer-events: auto; cursor: pointer; }
.leaflet-zoom-animated { transform-origin: 0 0; }
.leaflet-zoom-anim .leaflet-zoom-animated { transition: transform 0.25s ease-out; }
.leaflet-grab { cursor: grab; }
.leaflet-drag-target { cursor: grabbing; }
.leaflet-touch-drag.leaflet-touch-zoom { touch-action: none; }
`;

const CLOSEST = 17;
/** In milliseconds: the longest pause between a turn of the mouse wheel and its zoom, and the longest zoom. */
const ZOOM_DELAY = 100;
const ZOOM_DURATION = 1000;
const BLUE = '#31BBEF';

const pin = (color: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="${color}" stroke="white" stroke-width="1.2"><path d="M20 10c0 5-5.5 10.2-7.4 11.8a1 1 0 0 1-1.2 0C9.5 20.2 4 15 4 10a8 8 0 0 1 16 0"/><circle cx="12" cy="10" r="3" fill="white"/></svg>`,
  )}`;

const pins = {
  goal: icon({ iconUrl: pin('black'), iconSize: [38, 38], iconAnchor: [19, 35] }),
  origin: icon({ iconUrl: pin(BLUE), iconSize: [38, 38], iconAnchor: [19, 35] }),
};

const pointOf = ({ latitude, longitude }: Position): [number, number] => [latitude, longitude];

const boundsOf = ({ latitude, longitude, latitudeDelta, longitudeDelta }: Region) =>
  latLngBounds(
    [latitude - latitudeDelta / 2, longitude - longitudeDelta / 2],
    [latitude + latitudeDelta / 2, longitude + longitudeDelta / 2],
  );

function regionOf(map: LeafletMap): Region {
  const { lat, lng } = map.getCenter();
  const bounds = map.getBounds();
  return {
    latitude: lat,
    longitude: lng,
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
  };
}

function markerOf({ position, label, picture, isOrigin, onPress }: MapMarker, press: () => void) {
  const marker = makeMarker(pointOf(position), {
    icon: picture ? icon({ iconUrl: picture, iconSize: [35, 35] }) : isOrigin ? pins.origin : pins.goal,
    alt: label,
    title: label,
    interactive: Boolean(onPress),
    keyboard: Boolean(onPress),
  });
  if (onPress) {
    marker.on('click', press);
    marker.on('keydown', ({ originalEvent }) => {
      if (['Enter', ' '].includes(originalEvent.key)) press();
    });
  }
  return marker;
}

/** The browser's map. Its code loads on demand, so use it through `PlacesMap`. */
export default function MapView({
  region,
  fit,
  padding,
  markers,
  route,
  showsUser = false,
  onReady,
  onMove,
}: MapProps) {
  const place = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<LeafletMap>();
  const reportReady = useEffectEvent(() => onReady?.());
  const reportMove = useEffectEvent((made: LeafletMap) => onMove?.(regionOf(made)));

  useEffect(() => {
    const element = place.current as HTMLDivElement;
    const made = makeMap(element, { attributionControl: false, zoomControl: false, maxZoom: 19 });
    made.fitWorld();
    if (AppConfig.TILES_URL) tileLayer(AppConfig.TILES_URL, { maxZoom: 19 }).addTo(made);
    const follow = () => reportMove(made);
    made.on('moveend', follow);
    setMap(made);
    // The map's size changes, for example when a scene slides in or a keyboard opens.
    const sizes = new ResizeObserver(() => made.invalidateSize());
    sizes.observe(element);
    return () => {
      sizes.disconnect();
      made.off('moveend', follow);
      // Leaflet's timers for a running zoom fail once the map is removed, so wait until they are over. The animation
      // frame in between covers slow devices, where the zoom starts late.
      setTimeout(
        () => requestAnimationFrame(() => setTimeout(() => made.remove(), ZOOM_DURATION)),
        ZOOM_DELAY,
      );
    };
  }, []);

  useEffect(() => {
    if (map && region) map.fitBounds(boundsOf(region), { animate: false });
  }, [map, region]);

  const fitIn = useEffectEvent((made: LeafletMap, places: Position[]) => {
    const { top = 40, right = 40, bottom = 40, left = 40 } = padding ?? {};
    const room: FitBoundsOptions = { paddingTopLeft: [left, top], paddingBottomRight: [right, bottom] };
    // The layout around the map may just have changed the map's size.
    made.invalidateSize({ pan: false });
    made.fitBounds(latLngBounds(places.map(pointOf)), { ...room, maxZoom: CLOSEST, animate: false });
  });
  useEffect(() => {
    if (!map || !fit?.length) return;
    const show = () => fitIn(map, fit);
    show();
    // Fits again when the map's size changes, for example after a keyboard closes, until the user touches the map.
    map.on('resize', show);
    const stopFitting = () => void map.off('resize', show);
    const element = map.getContainer();
    const userEvents = ['pointerdown', 'wheel', 'keydown'];
    for (const event of userEvents) element.addEventListener(event, stopFitting);
    return () => {
      stopFitting();
      for (const event of userEvents) element.removeEventListener(event, stopFitting);
    };
  }, [map, fit]);

  // Equal markers aren't drawn again: otherwise the one that was just pressed would lose the focus.
  const drawn = useStableValue(markers);
  const press = useEffectEvent((id: MapMarker['id']) =>
    markers?.find(marker => marker.id === id)?.onPress?.(),
  );
  useEffect(() => {
    if (!map) return;
    const layer = layerGroup(drawn?.map(marker => markerOf(marker, () => press(marker.id)))).addTo(map);
    return () => {
      layer.remove();
    };
  }, [map, drawn]);

  useEffect(() => {
    if (!map || !route?.length) return;
    const line = polyline(route.map(pointOf), { color: BLUE, weight: 5 }).addTo(map);
    return () => {
      line.remove();
    };
  }, [map, route]);

  useEffect(() => {
    if (!map || !showsUser) return;
    const dot = circleMarker([0, 0], { radius: 8, color: 'white', fillColor: BLUE, fillOpacity: 1 });
    const stop = watchLocation(located => {
      if (located.kind === 'ok') dot.setLatLng([located.position.lat, located.position.lng]).addTo(map);
    });
    return () => {
      stop();
      dot.remove();
    };
  }, [map, showsUser]);

  useEffect(() => {
    if (map) reportReady();
  }, [map]);

  // `isolation` keeps Leaflet's layers, with a z-index of up to 600, below everything that covers the map.
  return (
    <>
      <style href="map" precedence="default">
        {CSS}
      </style>
      <div ref={place} style={{ position: 'absolute', inset: 0, isolation: 'isolate' }} />
    </>
  );
}
