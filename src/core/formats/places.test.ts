import { expect, test, vi } from 'vitest';
import { decodeLine, places, readPosition } from './places';

test('a search for an address has no header that causes a CORS preflight request', async () => {
  const fetch = vi.fn(async (_url: string, _request: RequestInit) => Response.json({ results: [] }));
  vi.stubGlobal('fetch', fetch);
  await places.byAddress('12 Acacia Street');
  vi.unstubAllGlobals();
  expect(fetch.mock.lastCall?.[1].headers).toEqual({
    accept: 'application/json',
    'content-type': 'application/x-www-form-urlencoded',
  });
});

test('decodes the line of a route', () => {
  expect(decodeLine('_p~iF~ps|U_ulLnnqC_mqNvxq`@')).toEqual([
    { latitude: 38.5, longitude: -120.2 },
    { latitude: 40.7, longitude: -120.95 },
    { latitude: 43.252, longitude: -126.453 },
  ]);
  expect(decodeLine('')).toEqual([]);
});

test.each([
  ['-22.56', '17.08', { latitude: -22.56, longitude: 17.08 }],
  [0, 0, { latitude: 0, longitude: 0 }],
  [null, '17.08', null],
  ['', '', null],
  ['here', 'there', null],
])('reads the position %o, %o', (latitude, longitude, position) => {
  expect(readPosition(latitude, longitude)).toEqual(position);
});
