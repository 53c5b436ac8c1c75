import type { Region } from '#/components/media/PlacesMap';
import { type Position, readPosition } from '#/core/places';
import type { DirectoryBusiness } from '../records';

export const placeOf = ({ latitude, longitude }: DirectoryBusiness): Position | null =>
  readPosition(latitude, longitude);

/** The streets around a place. */
export const around = (position: Position): Region => ({
  ...position,
  latitudeDelta: 0.0922,
  longitudeDelta: 0.0421,
});

/** Seen where there is nothing to look at: the whole country. */
export const COUNTRY: Region = { latitude: -22.6, longitude: 17.1, latitudeDelta: 12, longitudeDelta: 10 };
