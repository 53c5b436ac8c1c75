import { beforeAll, expect, jest, test } from '@jest/globals';
import { Keyboard } from 'react-native';
import { sceneSamples } from '../journeys/sceneSamples';
import { expectNoProblems, open, press, start } from './app';
import { storeSignIn } from './platform';

beforeAll(storeSignIn);

test('all tabs of a business, the map and the tags fit on a phone', async () => {
  await start('main');
  await open('listingDetails', sceneSamples.listingDetails);
  for (const tab of ['Experiences', 'Loyalty', 'Grab Vouchers', 'Gift Vouchers', 'Products', 'Menu']) {
    await press(tab, 'tab');
    await expectNoProblems(tab);
  }
  await open('listing', sceneSamples.listing);
  await press('Search');
  // The search field still exists below the map, so the keyboard has to be closed.
  const lower = jest.spyOn(Keyboard, 'dismiss');
  await press('Show the map');
  expect(lower).toHaveBeenCalled();
  await expectNoProblems('the map');
  await press('Show the list');
  // The rows appear once the header has been laid out.
  await expectNoProblems('the list');
  await press('Keyword tags');
  await expectNoProblems('the tags');
});
