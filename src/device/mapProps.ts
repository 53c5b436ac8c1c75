import type { Position } from '#/core/places';

/** What a map shows: its middle and how many degrees it spans. */
export interface Region extends Position {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapMarker {
  id: string | number;
  position: Position;
  /** Says what stands there. */
  label: string;
  /** The full address of a picture in place of the pin. */
  picture?: string;
  /** Where somebody is or sets out, in place of somewhere to go. */
  isOrigin?: boolean;
  onPress?: () => void;
}

export interface MapProps {
  /**
   * Where the map begins. Another one moves it there, even an equal one: it belongs into a state. What the user does
   * with the map stays otherwise.
   */
  region?: Region;
  /** In place of a region: the map shows all of these, and again when they change. */
  fit?: Position[];
  /** What lies over the edges of the map and is kept free of the points to fit. */
  padding?: { top?: number; right?: number; bottom?: number; left?: number };
  markers?: MapMarker[];
  /** A line from place to place. */
  route?: Position[];
  /** A dot where the user is, if the device may tell. */
  showsUser?: boolean;
  onReady?: () => void;
  /** Each time the map has come to rest somewhere else. */
  onMove?: (region: Region) => void;
}
