import { beforeAll, test } from '@jest/globals';
import { screen } from '@testing-library/react-native';
import { expectPeace, open, pause, press, start } from './app';
import { rememberSelma } from './platform';

beforeAll(rememberSelma);

test('a listing, its purchase and the filters fit on a phone', async () => {
  await start('main');
  await open('marketPlace', { selectedMarketplaceType: 9 });
  // The listings appear once the header has been laid out.
  await expectPeace('the raffles');
  await press('Search');
  await expectPeace('the search');
  await press('End the search');
  await press('Open Weekend at the sea for two');
  await screen.findByText('Terms & Conditions');
  await expectPeace('a raffle');
  await press('Buy');
  await expectPeace('the tickets');
  await press('CANCEL');
  await press('Back');
  await press('FILTERS');
  await expectPeace('the filters');
});

test('the forms of listings fit on a phone', async () => {
  await start('main');
  for (const kind of [2, 3, 1, 5, 9]) {
    await open('marketPlace', { selectedMarketplaceType: kind });
    await pause(100);
    await expectPeace('the marketplace');
    await press('Create a listing');
    await screen.findByText('ADD TOWN');
    await expectPeace(`the form of marketplace ${kind}`);
    await press('Back');
  }
});
