import type { Region } from '#/components/media/PlacesMap';
import { type Position, readPosition } from '#/core/formats/places';
import type { DirectoryBusiness } from '../records';

export const placeOf = ({ latitude, longitude }: DirectoryBusiness): Position | null =>
  readPosition(latitude, longitude);

/** The map region with the streets around a place. */
export const around = (position: Position): Region => ({
  ...position,
  latitudeDelta: 0.0922,
  longitudeDelta: 0.0421,
});

/** The whole country, for a map without markers. */
export const COUNTRY: Region = { latitude: -22.6, longitude: 17.1, latitudeDelta: 12, longitudeDelta: 10 };
