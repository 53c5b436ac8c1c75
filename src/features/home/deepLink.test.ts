import { expect, test } from 'vitest';
import { parseDeepLink } from './deepLink';

test.each([
  ['quenzo://vouchers/77', { vouchers: true, value_id: '77' }],
  ['quenzo://feed/id/12', { feedPage: 1, value_id: 'id/12', feedID: '12' }],
  ['quenzo://merchants', { merchants: true, value_id: undefined }],
  ['quenzo://switch/4', { switchPage: true, value_id: '4' }],
  // "buy" is looked for before "shopeats".
  ['quenzo://shopeats/buy/3', { buy: true, value_id: '3' }],
  ['quenzo://home/x', {}],
  ['vouchers/77', undefined],
])('parses %s', (url, params) => {
  expect(parseDeepLink(url)).toEqual(params);
});
