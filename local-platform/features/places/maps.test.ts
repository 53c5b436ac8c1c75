/*
 * Checks the map requests from outside, as a client with a key but without a user would make them,
 * and reads the answers with the application's own positionOf and routeOf.
 */
import { expect, test } from 'vitest';
import { positionOf, routeOf } from '#/core/formats/places';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const { get } = caller(new Platform(features));

test('an address gives the position of a house, and this position gives the address', async () => {
  // Eros belongs to no street or town of the map, so the search has to ignore it.
  const { body } = await get('/maps/api/geocode/json?key=k&address=12+Acacia+Street+Eros+Windhoek');
  const [house] = body.results;
  expect(house.formatted_address).toBe('12 Acacia Street, Windhoek');
  const { latitude, longitude } = positionOf(house);
  const back = await get(`/maps/api/geocode/json?key=k&latlng=${latitude},${longitude}`);
  // House 12 is not at a crossing, where two streets have a house at the same position and the way
  // back could name the other one.
  expect(back.body.results[0].formatted_address).toBe('12 Acacia Street, Windhoek');
});

test('an unknown address has no position', async () => {
  // The town is known but the street is not, and the town alone must not count as a match.
  const { body } = await get('/maps/api/geocode/json?key=k&address=Nowhere+Lane+Windhoek');
  expect(body).toMatchObject({ results: [], status: 'ZERO_RESULTS' });
});

test('a route follows the streets, and there is none across the sea', async () => {
  const ask = (to: string) =>
    get(`/maps/api/directions/json?key=k&origin=-22.5609,17.0658&destination=${to}`);
  // The goal is a crossing three blocks north and two east of the middle, so both ends fit the
  // grid.
  const way = routeOf((await ask('-22.5543,17.0702')).body);
  expect(way.at(0)).toEqual({ latitude: -22.5609, longitude: 17.0658 });
  expect(way.at(-1)).toEqual({ latitude: -22.5543, longitude: 17.0702 });
  // Windhoek to Port Louis: the answer has no routes, which routeOf turns into an empty list.
  expect(routeOf((await ask('-20.1689,57.5052')).body)).toEqual([]);
});
