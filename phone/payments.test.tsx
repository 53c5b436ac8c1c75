import { afterEach, beforeEach, expect, jest, test } from '@jest/globals';
import { screen } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { sceneSamples } from '../journeys/sceneSamples';
import { demoPin } from '../local-platform/demoUsers';
import * as platform from '../src/core/platform/localPlatform';
import { open, pause, press, QUIET, start } from './app';
import { ask, storeSignIn } from './platform';

let token: string;
beforeEach(async () => {
  token = await storeSignIn();
  await start('main');
  await screen.findByText('SOS');
});

/** The local platform serves its pages without encryption. A deployed application refuses such pages. */
let deployed: { mockRestore: () => void };
const deploy = () => {
  deployed = jest.spyOn(platform, 'localPlatform').mockReturnValue('');
};
afterEach(() => deployed.mockRestore());

async function expectNoPage() {
  await screen.findByText("This page can't be opened.");
  expect(screen.UNSAFE_queryByType('RNCWebView' as never)).toBeNull();
  expect(Linking.openURL).not.toHaveBeenCalled();
}

test('a consultation is never paid on a page without encryption', async () => {
  await open('careviaHome', { user_type: 'patient' });
  await screen.findByText('Top Consultants');
  await open('consultPaymentContainer', sceneSamples.consultPaymentContainer);
  await screen.findByLabelText('Payment method 1');
  deploy();
  await press('Payment method 1');
  await expectNoPage();
  // The page was never opened, so nothing can have been paid there.
  await press('CLOSE');
  await screen.findByText('Are you sure?');
  await pause(QUIET);
  await press('Yes');
  await press('Payment method 1');
  await expectNoPage();
});

test('a card payment is never confirmed on a page without encryption', async () => {
  await open('checkout', await ask('/local/purchases/parking', {}, token));
  await press(/^NO CARD SELECTED/);
  await press(/^Card .*1234$/);
  await press(/^PAY /);
  await screen.findByText('CLEAR');
  for (const digit of demoPin) await press(digit);
  deploy();
  await press('PAY');
  await expectNoPage();
});
