import { beforeAll, expect, test } from '@jest/globals';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { router } from '../src/core/navigation/router';
import { expectNoProblems, open, pause, press, QUIET, start } from './app';
import { user } from './device';
import { storeSignIn } from './platform';

beforeAll(storeSignIn);

const field = (name: string) => screen.getByLabelText(name);

async function chooseGift() {
  await expectNoProblems('the gifts');
  await press('A cake with a name on it');
  await press('GIFT THIS VOUCHER');
  await screen.findByText('Sending voucher to:');
}

async function continueToCheckout() {
  fireEvent.changeText(field('Message'), 'Happy birthday!');
  await press('NEXT');
  await waitFor(() => expect(router.current()).toBe('checkout'));
}

test('a gift goes to a number from the contacts, or to a typed one if the user denies access to them', async () => {
  await start('main');
  await open('vouchers', { selectedVoucherCategory: 2 });
  await chooseGift();
  await press('Select a contact');
  await screen.findByText('Johannes Shikongo');
  expect(screen.queryByText('Taxi')).toBeNull();
  await press(/Johannes/);
  await press(/\+264 81 234 5678/);
  expect(field('Phone number').props.value).toBe('+264 81 234 5678');
  await expectNoProblems('the gift');
  await continueToCheckout();

  user.grantsPermissions = false;
  await open('vouchers', { selectedVoucherCategory: 2 });
  await screen.findByText('Access contacts denied');
  await pause(QUIET);
  await press('OK');
  await chooseGift();
  // The message is still there, because the gift isn't paid yet.
  expect(field('Message').props.value).toBe('Happy birthday!');
  fireEvent.changeText(field('Phone number'), '081 234 5678');
  await continueToCheckout();
});

test('an owned voucher with its REDEEM button fits on a phone', async () => {
  await start('main');
  await open('myVouchers');
  await press('A cake with a name on it');
  await screen.findByLabelText('QR code');
  await expectNoProblems('the voucher');
});
