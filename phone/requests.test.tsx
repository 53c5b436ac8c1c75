import { beforeAll, test } from '@jest/globals';
import { fireEvent, screen } from '@testing-library/react-native';
import { expectPeace, open, press, start } from './app';
import { rememberSelma } from './platform';

beforeAll(rememberSelma);

test('a request and a cab fit on a phone', async () => {
  await start('main');
  await open('quoteBidVelmo', {});
  await press('Bids', 'tab');
  await press('Catering', 'tab');
  await expectPeace('a bid');
  await press(/^SELECT BUSINESS/);
  await expectPeace('the businesses');

  await open('cabVelmo', {});
  fireEvent.changeText(screen.getByPlaceholderText(/^Where/), 'Stadium, Windhoek');
  await press(/^Stadium, Windhoek/);
  await screen.findByText('REQUEST CAB');
  await expectPeace('the summary');
});
