/*
 * Answers map requests for addresses, places, routes and tiles from the small map in the geography
 * module. Handlers check the key where one is needed, turn the query into positions or words, ask
 * the map and wrap what they find in the expected format. Finding nothing is an ordinary answer
 * with the status ZERO_RESULTS, while a missing key or an unreadable position throws a refusal.
 */
import type { FoundPlace, Position } from '#/core/formats/places';
import type { Feature } from '../../platform';
import type { PlatformRequest } from '../../request';
import { refuse, withoutSuccessField } from '../../responses';
import { houseAt, middleOf, nearestHouse, streetsOf, townNames, wayBetween } from './geography';
import { drawTile } from './tiles';

/**
 * The number moves a landmark diagonally from the town's middle: 2 is two blocks north and two
 * west, -3 three blocks south and three east.
 */
const landmarks: [name: string, block: number][] = [
  ['Central Hospital', 2],
  ['Railway Station', -3],
  ['Open Market', 1],
  ['Airport', 4],
  ['Stadium', -4],
];

const placeAt = (
  { latitude, longitude }: Position,
  formatted_address: string,
  name?: string,
): FoundPlace => ({
  ...(name && { name }),
  formatted_address,
  geometry: { location: { lat: latitude, lng: longitude } },
});

/**
 * Built once at load: 21 towns with 5 landmarks and 22 streets each make 567 places. The name
 * includes the town, so that a search can name both. The 0.0022 repeats the size of a block in the
 * geography module and has to change along with it.
 */
const everywhere: FoundPlace[] = townNames.flatMap(town => {
  const { latitude, longitude } = middleOf(town);
  return [
    ...landmarks.map(([name, block]) =>
      placeAt(
        { latitude: latitude + block * 0.0022, longitude: longitude - block * 0.0022 },
        town,
        `${name}, ${town}`,
      ),
    ),
    ...streetsOf(town).map(street => placeAt(houseAt(street, 100), town, `${street.name}, ${town}`)),
  ];
});

const positionIn = (text: string): Position => {
  const [latitude = Number.NaN, longitude = Number.NaN] = text.split(',').map(Number);
  // The sum is NaN if either part is, so one test covers both. A text without a comma is refused
  // too, because the missing longitude defaults to NaN.
  if (Number.isNaN(latitude + longitude)) throw refuse(400, 'INVALID_REQUEST');
  return { latitude, longitude };
};

/** Finds the houses for an address that contains a street and a town. A town alone gives its middle. */
function housesAt(address: string): FoundPlace[] {
  const text = address.replaceAll('+', ' ').trim().toLowerCase();
  // Only a text that is nothing but a town gives its middle. With more words in it, a street has
  // to match as well.
  const town = townNames.find(name => name.toLowerCase() === text);
  if (town) return [placeAt(middleOf(town), town)];
  const isNamed = (name: string) => text.includes(name.toLowerCase());
  // The first run of digits counts as the house number; without one it is 100, the middle of the
  // street. A number above 200 stays in the address, although houseAt places it at the end of the
  // street.
  const number = Number(text.match(/\d+/)?.[0] ?? 100);
  return townNames
    .filter(isNamed)
    .flatMap(streetsOf)
    .filter(({ name }) => isNamed(name))
    .map(street => placeAt(houseAt(street, number), `${number} ${street.name}, ${street.town}`));
}

function houseNear(position: Position): FoundPlace[] {
  const found = nearestHouse(position);
  if (!found) return [];
  const { street, number } = found;
  // Returns the position that was asked for, not that of the house; just the address comes from
  // the nearest house.
  return [placeAt(position, `${number} ${street.name}, ${street.town}`)];
}

/** Encodes a route in the polyline format: differences between points, five bits per letter. */
function encodeLine(points: Position[]): string {
  const letters = (difference: number) => {
    // Puts the sign into the lowest bit: 1 becomes 2 and -1 becomes 1.
    let rest = difference < 0 ? -difference * 2 - 1 : difference * 2;
    let text = '';
    // Writes the lowest five bits first; the extra 32 says that more letters follow. A difference
    // of 660 becomes 1320, which gives the remainders 8, 9 and 1 and so the text gh@.
    for (; rest >= 32; rest = Math.floor(rest / 32)) text += String.fromCharCode((rest % 32) + 32 + 63);
    return text + String.fromCharCode(rest + 63);
  };
  // Rounding comes before the differences are taken. Rounding the differences instead would let
  // small errors add up along the route.
  const whole = points.map(({ latitude, longitude }) =>
    [latitude, longitude].map(value => Math.round(value * 1e5)),
  );
  return whole
    .map((point, index) =>
      point.map((value, axis) => letters(value - (whole[index - 1]?.[axis] ?? 0))).join(''),
    )
    .join('');
}

const statusOf = (found: unknown[]) => (found.length ? 'OK' : 'ZERO_RESULTS');

function checkKey(request: PlatformRequest) {
  if (!request.query.key) throw refuse(403, 'REQUEST_DENIED');
}

/** Replaces the maps API of another company, and uses the same format. Requests need a key, but no user. */
export const maps: Feature = platform => {
  platform.get('/maps/api/geocode/json', { auth: false }, request => {
    checkKey(request);
    const { latlng, address = '' } = request.query;
    // With both parameters present, latlng wins and the address is ignored.
    const results = latlng ? houseNear(positionIn(latlng)) : housesAt(address);
    return withoutSuccessField({ results, status: statusOf(results) });
  });

  platform.get('/maps/api/place/findplacefromtext/json', { auth: false }, request => {
    checkKey(request);
    const words = (request.query.input ?? '')
      .toLowerCase()
      .split(/[\s,]+/)
      .filter(Boolean);
    // The test for no words is needed because every is true for an empty list, and the first eight
    // places would come back. Each word must be in the name: "stadium rundu" finds one place,
    // while "airport" fits all 21 towns and is cut to eight.
    const candidates = words.length
      ? everywhere
          .filter(({ name = '' }) => words.every(word => name.toLowerCase().includes(word)))
          .slice(0, 8)
      : [];
    return withoutSuccessField({ candidates, status: statusOf(candidates) });
  });

  platform.get('/maps/api/directions/json', { auth: false }, request => {
    checkKey(request);
    const way = wayBetween(positionIn(request.text('origin')), positionIn(request.text('destination')));
    // wayBetween gives undefined across the sea or away from the towns, which becomes an empty
    // list and so ZERO_RESULTS.
    const routes = way ? [{ overview_polyline: { points: encodeLine(way) } }] : [];
    return withoutSuccessField({ routes, status: statusOf(routes) });
  });

  // Needs no key, unlike the requests above, and returns a finished Response with an SVG instead
  // of data. Clients may keep a tile for an hour, so a change in the drawing can take that long to
  // show.
  platform.get('/tiles/:z/:x/:y', { auth: false }, request => {
    const [zoom, x, y] = [request.number('z'), request.number('x'), request.number('y')];
    return new Response(drawTile({ zoom, x, y }), {
      headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' },
    });
  });
};
