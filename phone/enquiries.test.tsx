import { beforeAll, expect, test } from '@jest/globals';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { expectNoProblems, open, press, start } from './app';
import { camera, lowerKeyboard, raiseKeyboard } from './device';
import { storeSignIn } from './platform';

beforeAll(storeSignIn);

test('a quote request and a cab order fit on a phone', async () => {
  await start('main');
  await open('quoteBidVelmo', {});
  await press('Bids', 'tab');
  await press('Catering', 'tab');
  await expectNoProblems('a bid');
  await press(/^SELECT BUSINESS/);
  await expectNoProblems('the businesses');

  await open('cabVelmo', {});
  raiseKeyboard();
  fireEvent.changeText(screen.getByPlaceholderText(/^Where/), 'Stadium, Windhoek');
  await press(/^Stadium, Windhoek/);
  await screen.findByText('YOUR DESTINATION');
  // With the keyboard open, the map is too low for the space that it keeps free around both places.
  expect(camera.fitToCoordinates).not.toHaveBeenCalled();
  lowerKeyboard();
  await waitFor(() => expect(camera.fitToCoordinates).toHaveBeenCalled());
  await screen.findByText('REQUEST CAB');
  await expectNoProblems('the summary');
});
