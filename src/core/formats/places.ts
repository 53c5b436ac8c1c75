import { createApi, type PlatformResponse } from '../platform/api';
import { AppConfig } from '../platform/config';
import { path } from '../platform/path';
import { listOf, numberOf, textOf } from '../platform/read';

/**
 * Requests to the maps web services, which never get the user's token. Responses have the services' own
 * format: operations read them in `pick`, with the functions below.
 */

export interface Position {
  latitude: number;
  longitude: number;
}

/** A place in the format of both the geocoding and the place search. */
export interface FoundPlace {
  name?: string;
  formatted_address: string;
  geometry: { location: { lat: number; lng: number } };
}

const maps = createApi(AppConfig.MAPS_URL);
const key = { key: AppConfig.GOOGLE_MAPS_API_KEY };
const geocode = path`/maps/api/geocode/json`;

export const places = {
  /** Finds the position of an address. */
  byAddress: (address: string): Promise<PlatformResponse> => maps.get(geocode, null, { address, ...key }),

  /** Finds the address at "latitude,longitude". */
  at: (latlng: string): Promise<PlatformResponse> => maps.get(geocode, null, { latlng, ...key }),

  /** Finds places whose name or address matches a text. */
  byText: (input: string): Promise<PlatformResponse> =>
    maps.get(path`/maps/api/place/findplacefromtext/json`, null, {
      input,
      inputtype: 'textquery',
      fields: 'formatted_address,name,geometry',
      ...key,
    }),

  /** Finds the way to drive from one place to another. */
  route: (from: Position, to: Position): Promise<PlatformResponse> =>
    maps.get(path`/maps/api/directions/json`, null, {
      origin: latlngOf(from),
      destination: latlngOf(to),
      ...key,
    }),
};

/** A position in the format of the maps web services. */
export const latlngOf = ({ latitude, longitude }: Position): string => `${latitude},${longitude}`;

export const positionOf = ({ geometry: { location } }: FoundPlace): Position => ({
  latitude: numberOf(location.lat),
  longitude: numberOf(location.lng),
});

/** Reads a position that the platform sends as numbers or texts; null if it is missing or invalid. */
export function readPosition(latitude: unknown, longitude: unknown): Position | null {
  if (textOf(latitude).trim() === '' || textOf(longitude).trim() === '') return null;
  const position = { latitude: Number(latitude), longitude: Number(longitude) };
  return Number.isFinite(position.latitude) && Number.isFinite(position.longitude) ? position : null;
}

/** Decodes a line of the directions service: the differences between its points, with 5 bits per letter. */
export function decodeLine(line: string): Position[] {
  const points: Position[] = [];
  const sums = [0, 0];
  let value = 0;
  let bits = 0;
  let axis = 0;
  for (const letter of line) {
    const chunk = letter.charCodeAt(0) - 63;
    value += (chunk & 31) * 2 ** bits;
    bits += 5;
    if (chunk & 32) continue;
    sums[axis] = (sums[axis] as number) + (value % 2 ? -(value + 1) / 2 : value / 2);
    if (axis) points.push({ latitude: (sums[0] as number) / 1e5, longitude: (sums[1] as number) / 1e5 });
    axis = 1 - axis;
    value = 0;
    bits = 0;
  }
  return points;
}

interface Directions {
  routes?: { overview_polyline: { points: string } }[];
}

/** The line of the best route; empty when there is none. */
export function routeOf({ routes }: Directions): Position[] {
  const [best] = listOf(routes);
  return best ? decodeLine(best.overview_polyline.points) : [];
}
