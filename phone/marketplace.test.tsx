import { beforeAll, test } from '@jest/globals';
import { screen } from '@testing-library/react-native';
import { expectNoProblems, open, pause, press, start } from './app';
import { storeSignIn } from './platform';

beforeAll(storeSignIn);

test('a listing, its purchase and the filters fit on a phone', async () => {
  await start('main');
  await open('marketPlace', { selectedMarketplaceType: 9 });
  // The listings appear once the header has been laid out.
  await expectNoProblems('the raffles');
  await press('Search');
  await expectNoProblems('the search');
  await press('End the search');
  await press('Open Weekend at the sea for two');
  await screen.findByText('Terms & Conditions');
  await expectNoProblems('a raffle');
  await press('Buy');
  await expectNoProblems('the tickets');
  await press('CANCEL');
  await press('Back');
  await press('FILTERS');
  await expectNoProblems('the filters');
});

test('the forms of listings fit on a phone', async () => {
  await start('main');
  for (const kind of [2, 3, 1, 5, 9]) {
    await open('marketPlace', { selectedMarketplaceType: kind });
    await pause(100);
    await expectNoProblems('the marketplace');
    await press('Create a listing');
    await screen.findByText('ADD TOWN');
    await expectNoProblems(`the form of marketplace ${kind}`);
    await press('Back');
  }
});
