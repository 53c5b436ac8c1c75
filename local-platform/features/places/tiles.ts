/*
 * Draws one square map tile as SVG text. The tile's zoom and indexes give a projector, which turns
 * positions into pixels for every shape and label. Towns too far away are dropped first, then
 * shapes are written from back to front. The zoom decides the detail: main roads from 6, streets
 * from 13, and street names instead of town names from 15.
 */
import type { Position } from '#/core/formats/places';
import { island, middleOf, positionOf, roads, seas, streetsOf, townNames } from './geography';

const SIZE = 256;

interface Tile {
  zoom: number;
  x: number;
  y: number;
}

/** Converts a position into pixels on the tile. */
const projector = ({ zoom, x, y }: Tile) => {
  // The world doubles in width with each zoom level. At zoom 1 it is 512 pixels wide, so longitude
  // 0 lies at 256, which is pixel 0 of the tile with x = 1.
  const world = SIZE * 2 ** zoom;
  return ({ latitude, longitude }: Position) => {
    const angle = (latitude * Math.PI) / 180;
    // This is the Web Mercator projection, as a share of the world's height from the top. The
    // equator gives log(1) = 0 and so 0.5. Latitudes beyond about 85 degrees fall outside the
    // range from 0 to 1.
    const height = (1 - Math.log(Math.tan(angle) + 1 / Math.cos(angle)) / Math.PI) / 2;
    return { x: ((longitude + 180) / 360) * world - x * SIZE, y: height * world - y * SIZE };
  };
};

/** Draws one tile of the map as SVG. Lines that cross its edge continue on the next tile. */
export function drawTile(tile: Tile): string {
  const { zoom } = tile;
  const project = projector(tile);
  const path = (points: Position[]) =>
    points
      .map(project)
      .map(({ x, y }) => `${x.toFixed(1)} ${y.toFixed(1)}`)
      .join('L');
  const line = (points: Position[], width: number, color: string) =>
    `<path d="M${path(points)}" fill="none" stroke="${color}" stroke-width="${width}"/>`;
  const area = (points: Position[], color: string) => `<path d="M${path(points)}Z" fill="${color}"/>`;
  const text = (at: Position, name: string, size: number, angle = 0) => {
    const { x, y } = project(at);
    // Labels anchored somewhat outside the tile are still drawn, since their text may reach into
    // it.
    if (Math.abs(x) > 600 || Math.abs(y) > 600) return '';
    return `<text x="${x.toFixed(1)}" y="${y.toFixed(1)}" font-size="${size}" transform="rotate(${angle} ${x.toFixed(1)} ${y.toFixed(1)})">${name}</text>`;
  };
  const isNear = (town: string) => {
    const { x, y } = project(middleOf(town));
    // Streets spread over more pixels as the zoom grows, so the reach grows too: 550 pixels at
    // zoom 12, 1000 at 14 and 2800 at 16.
    const reach = (2 ** zoom / 2 ** 14) * 600 + 400;
    return Math.abs(x) < reach && Math.abs(y) < reach;
  };

  const shown = townNames.filter(isNear);
  const streets = zoom >= 13 ? shown.flatMap(streetsOf) : [];
  const streetWidth = Math.max(2, (zoom - 12) * 3);
  const blocks = [-3.5, 0.5, 4.5];
  // SVG paints in document order: the island must follow the seas, and names must follow streets.
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" viewBox="0 0 ${SIZE} ${SIZE}" font-family="sans-serif" text-anchor="middle" fill="#4a4a4a">`,
    `<rect width="${SIZE}" height="${SIZE}" fill="#f1ece2"/>`,
    ...seas.map(sea => area(sea.map(positionOf), '#a9d3e4')),
    area(island.map(positionOf), '#f1ece2'),
    ...(zoom >= 6 ? roads.map(road => line(road.map(middleOf), zoom > 12 ? 8 : 2.5, '#f0b46a')) : []),
    ...(zoom >= 13 ? [] : shown.map(town => dot(project(middleOf(town))))),
    ...streets.map(({ from, to }) => line([from, to], streetWidth, '#ffffff')),
    ...(zoom >= 15
      ? streets.flatMap(({ name, from, to }) => {
          // Equal longitudes mean a street that runs north to south, so its name is turned by 90
          // degrees.
          const isAcross = from.longitude === to.longitude;
          // At this zoom the names of crossing streets would overlap.
          if (isAcross && zoom === 15) return [];
          return blocks.map(block => {
            // The three blocks put the name at 0.15, 0.55 and 0.95 of the street's length.
            const part = 0.5 + block / 10;
            const at = {
              latitude: from.latitude + (to.latitude - from.latitude) * part,
              longitude: from.longitude + (to.longitude - from.longitude) * part,
            };
            return text(at, name, 10, isAcross ? 90 : 0);
          });
        })
      : []),
    ...(zoom >= 6 && zoom < 15 ? shown.map(town => text(middleOf(town), town, 13)) : []),
    '</svg>',
  ].join('\n');
}

/**
 * The dot sits 6 pixels below the town's middle, because the baseline of the name is at the middle
 * itself.
 */
const dot = ({ x, y }: { x: number; y: number }) =>
  `<circle cx="${x.toFixed(1)}" cy="${(y + 6).toFixed(1)}" r="3" fill="#7a6f5d"/>`;
