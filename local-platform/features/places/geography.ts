/*
 * Holds a small map and answers questions about it: where a house is, which house is nearest, and
 * how to get from one position to another. Streets are not stored but worked out from the middle
 * of a town, as a square grid with the same names in each town. All functions count in plain
 * degrees and hold no changing state, so equal input gives equal results.
 */
import type { Position } from '#/core/formats/places';

/** A simple map: the coast, the towns at their real positions, and a grid of streets in each town. */

type Point = [latitude: number, longitude: number];

/**
 * The keys are the names by which towns are looked up elsewhere, accents included. Their order
 * counts too: where the surroundings of two towns overlap, as with Curepipe and Quatre Bornes,
 * townAt gives the one listed first.
 */
const towns: Record<string, Point> = {
  Windhoek: [-22.5609, 17.0658],
  Swakopmund: [-22.6758, 14.5378],
  'Walvis Bay': [-22.9576, 14.5153],
  Oshakati: [-17.7883, 15.7044],
  Rundu: [-17.9252, 19.7661],
  Otjiwarongo: [-20.4637, 16.6477],
  Keetmanshoop: [-26.5833, 18.1333],
  'Katima Mulilo': [-17.5047, 24.275],
  Tsumeb: [-19.2333, 17.7167],
  Lüderitz: [-26.6481, 15.17],
  Okahandja: [-21.9839, 16.9167],
  Ongwediva: [-17.7833, 15.7867],
  Outjo: [-20.1167, 16.15],
  'Henties Bay': [-22.1167, 14.295],
  'Port Louis': [-20.1689, 57.5052],
  Curepipe: [-20.3163, 57.5166],
  'Quatre Bornes': [-20.2654, 57.4791],
  'Grand Baie': [-20.0262, 57.5852],
  Mahébourg: [-20.4021, 57.69],
  'Flic en Flac': [-20.2744, 57.3761],
  'Cape Town': [-33.93, 18.45],
};

/**
 * Both ends must be keys of the table of towns, as middleOf throws for others. wayBetween does not
 * use this list; it goes straight from one town's middle to the other's.
 */
export const roads: [from: string, to: string][] = [
  ['Windhoek', 'Okahandja'],
  ['Okahandja', 'Swakopmund'],
  ['Swakopmund', 'Walvis Bay'],
  ['Swakopmund', 'Henties Bay'],
  ['Okahandja', 'Otjiwarongo'],
  ['Otjiwarongo', 'Outjo'],
  ['Otjiwarongo', 'Tsumeb'],
  ['Tsumeb', 'Ongwediva'],
  ['Ongwediva', 'Oshakati'],
  ['Tsumeb', 'Rundu'],
  ['Rundu', 'Katima Mulilo'],
  ['Windhoek', 'Keetmanshoop'],
  ['Keetmanshoop', 'Lüderitz'],
  ['Keetmanshoop', 'Cape Town'],
  ['Port Louis', 'Grand Baie'],
  ['Port Louis', 'Quatre Bornes'],
  ['Quatre Bornes', 'Curepipe'],
  ['Quatre Bornes', 'Flic en Flac'],
  ['Curepipe', 'Mahébourg'],
];

/**
 * Within a pair there must be no blank after the comma, because white space, line breaks included,
 * separates the points.
 */
const pointsOf = (text: string) =>
  text
    .trim()
    .split(/\s+/)
    .map(pair => pair.split(',').map(Number) as Point);

/** The sea west and south of the continent, and around the island. */
export const seas = [
  pointsOf(`
    -15,11.9 -17.25,11.75 -18.5,12 -20,13.05 -21,13.6 -22.1,14.27 -22.65,14.52 -22.95,14.49 -23.5,14.48
    -24.5,14.6 -25.5,14.85 -26.62,15.14 -27.5,15.35 -28.6,16.45 -30,17.2 -32.5,18.3 -33.9,18.4 -34.35,18.45
    -34.1,18.8 -34.8,20 -34,24 -40,24 -40,-5 -15,-5
  `),
  pointsOf('-18,55 -18,60 -23,60 -23,55'),
];

/**
 * The outline in order, from the north down the west coast and back up the east. The first point
 * is not repeated at the end.
 */
export const island = pointsOf(`
  -19.99,57.6 -20.01,57.56 -20.09,57.51 -20.15,57.48 -20.19,57.42 -20.27,57.36 -20.35,57.36 -20.45,57.31
  -20.5,57.4 -20.52,57.5 -20.48,57.6 -20.41,57.72 -20.33,57.78 -20.24,57.79 -20.13,57.73 -20.05,57.67
`);

/** Distance between two streets in degrees: about 240 metres. */
const BLOCK = 0.0022;

/** Number of blocks from the middle of a town to each side. */
const BLOCKS = 5;

/**
 * There must be 2 * BLOCKS + 1 = 11 names, here and in the list for the other direction. The sixth
 * then runs through the middle of the town; a twelfth would lie outside the grid.
 */
const alongNames =
  'Independence Avenue,Post Street,Acacia Street,Camelthorn Avenue,Market Lane,River Road,Marula Street,Station Road,Church Street,Harbour Street,Dune Road'.split(
    ',',
  );
const acrossNames =
  'Bakery Lane,Mopane Street,School Road,Garden Street,Baobab Avenue,Palm Road,Bell Street,Oryx Street,Mission Road,Quiver Tree Street,Mill Road'.split(
    ',',
  );

export interface Street {
  name: string;
  town: string;
  /** Positions of the first and the last house. */
  from: Position;
  to: Position;
}

export const positionOf = ([latitude, longitude]: Point): Position => ({ latitude, longitude });

/**
 * Keeps the order of the table, which decides the order of search results too.
 */
export const townNames = Object.keys(towns);

export function middleOf(town: string): Position {
  const middle = towns[town];
  if (!middle) throw new Error(`There is no town ${town}`);
  return positionOf(middle);
}

/**
 * The first group of streets runs from west to east and is listed from north to south. The second
 * runs from north to south and is listed from west to east. Index 0 has the offset -5 * 0.0022 =
 * -0.011, so subtracting it from the latitude puts the first street at the northern edge.
 */
export function streetsOf(town: string): Street[] {
  const { latitude, longitude } = middleOf(town);
  const reach = BLOCKS * BLOCK;
  const offset = (index: number) => (index - BLOCKS) * BLOCK;
  return [
    ...alongNames.map((name, index) => ({
      name,
      town,
      from: { latitude: latitude - offset(index), longitude: longitude - reach },
      to: { latitude: latitude - offset(index), longitude: longitude + reach },
    })),
    ...acrossNames.map((name, index) => ({
      name,
      town,
      from: { latitude: latitude + reach, longitude: longitude + offset(index) },
      to: { latitude: latitude - reach, longitude: longitude + offset(index) },
    })),
  ];
}

/**
 * A street is 0.022 degrees long, so 20 houses make a block and crossings fall on numbers that 20
 * divides.
 */
const HOUSES = 200;

/** The position of a house on the line of its street. */
export function houseAt({ from, to }: Street, number: number): Position {
  // House 12 lies at 0.06 of the way, house 100 in the middle. Numbers above 200 are held at the
  // end of the street.
  const part = Math.min(number, HOUSES) / HOUSES;
  return {
    latitude: from.latitude + (to.latitude - from.latitude) * part,
    longitude: from.longitude + (to.longitude - from.longitude) * part,
  };
}

/** A house in a town, for sample businesses. The same index always gives the same house. */
export function somewhereIn(town: string, index: number): Position & { address: string } {
  const streets = streetsOf(town);
  // The list has 22 streets, and 7 shares no divisor with 22, so successive indexes go through all
  // the streets before one returns. House numbers run from 1 to 199 in the same manner. A negative
  // index would give a negative remainder and no street.
  const street = streets[(index * 7) % streets.length] as Street;
  const number = 1 + ((index * 37) % (HOUSES - 1));
  return { ...houseAt(street, number), address: `${number} ${street.name}` };
}

/**
 * Compares plain degrees and does not shrink longitudes towards the poles. That is enough to find
 * what is nearest or to test a radius.
 */
const distance = (one: Position, other: Position) =>
  Math.hypot(one.latitude - other.latitude, one.longitude - other.longitude);

/** The town around a position, if there is one. */
const townAt = (position: Position): string | undefined =>
  townNames.find(town => distance(middleOf(town), position) < BLOCK * BLOCKS * 4);

/** The house that is nearest to a position. */
export function nearestHouse(position: Position): { street: Street; number: number } | undefined {
  // A town reaches 0.0022 * 5 * 4 = 0.044 degrees from its middle, four times as far as its
  // streets. Positions farther out have no house.
  const town = townAt(position);
  if (!town) return;
  const houses = streetsOf(town).flatMap(street =>
    Array.from({ length: HOUSES }, (_, index) => ({ street, number: index + 1 })),
  );
  const away = ({ street, number }: (typeof houses)[number]) => distance(houseAt(street, number), position);
  // Goes through all 22 * 200 = 4400 houses of the town. With equal distances the earlier one
  // stays, so at a crossing the house in the street from west to east wins.
  return houses.reduce((nearest, house) => (away(house) < away(nearest) ? house : nearest));
}

const crossingNear = ({ latitude, longitude }: Position, town: string): Position => {
  const middle = middleOf(town);
  // Rounds to whole blocks counted from the town's middle. The result is not held within the five
  // blocks of streets, so a position at the edge of a town gets a crossing beyond the grid.
  const onGrid = (value: number, origin: number) => origin + Math.round((value - origin) / BLOCK) * BLOCK;
  return {
    latitude: onGrid(latitude, middle.latitude),
    longitude: onGrid(longitude, middle.longitude),
  };
};

/** A route along the streets or from town to town. There is none across the sea. */
export function wayBetween(from: Position, to: Position): Position[] | undefined {
  // The island's towns lie near longitude 57 and the others below 25, so 50 tells them apart.
  const isOnIsland = ({ longitude }: Position) => longitude > 50;
  const [start, end] = [townAt(from), townAt(to)];
  if (!start || !end || isOnIsland(from) !== isOnIsland(to)) return;
  const [first, last] = [crossingNear(from, start), crossingNear(to, end)];
  // Within a town one corner is enough: along the latitude of the first crossing, then along the
  // longitude of the last.
  const bends =
    start === end
      ? [{ latitude: first.latitude, longitude: last.longitude }]
      : [middleOf(start), middleOf(end)];
  // Neighbouring points may be equal, for instance when the start is itself a crossing. Users of
  // the route have to accept steps of length zero.
  return [from, first, ...bends, last, to];
}
