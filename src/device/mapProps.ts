import type { Position } from '#/core/formats/places';

/** What a map shows: its middle and how many degrees it spans. */
export interface Region extends Position {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapMarker {
  id: string | number;
  position: Position;
  /** The name of the place, also for screen readers. */
  label: string;
  /** The full address of a picture in place of the pin. */
  picture?: string;
  /** Marks a start or a person's position, in another colour than a destination. */
  isOrigin?: boolean;
  onPress?: () => void;
}

export interface MapProps {
  /**
   * The first region to show. After that the map stays where the user has moved it, unless it gets a new object, even
   * one with equal values. So keep the object in a state.
   */
  region?: Region;
  /** Use instead of `region`: the map shows all of these places, and moves again when they change. */
  fit?: Position[];
  /** How much of the map is covered at its edges. The places in `fit` stay clear of it. */
  padding?: { top?: number; right?: number; bottom?: number; left?: number };
  markers?: MapMarker[];
  /** Draws a line through these places. */
  route?: Position[];
  /** Shows a dot at the user's position, if they allow it. */
  showsUser?: boolean;
  onReady?: () => void;
  /** Called each time the map has stopped at another region. */
  onMove?: (region: Region) => void;
}
