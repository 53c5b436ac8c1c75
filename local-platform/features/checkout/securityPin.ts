/*
 * Lets users set a payment PIN with a code sent to their phone, and checks that PIN for checkout.
 * Only a hash is stored, and wrong PINs are counted per user.
 */
import type { Account } from '#/core/platform/records';
import { hashSecret, matches } from '../../passwords';
import type { Feature, PlatformState } from '../../platform';
import { refuse } from '../../responses';
import { Tries } from '../../tries';

declare module '../../platform' {
  interface PlatformState {
    pinTries: Tries;
  }
}

const MINUTE = 60_000;
/**
 * Sending and checking a code must name the same purpose.
 */
const PURPOSE = 'set your payment PIN';

export const phoneOf = ({ cellphone_country_code, cellphone }: Account) => cellphone_country_code + cellphone;

export const securityPin: Feature = platform => {
  platform.seed('pinTries', () => new Tries(5, MINUTE));

  platform.get('/api/user/pin/otp', ({ user }) => {
    const phone = phoneOf(user);
    platform.state.accounts.codeTries.consume(phone);
    platform.sendCode(phone, PURPOSE);
    return { message: `We sent a code to ${phone}.` };
  });

  platform.post('/api/user/pin/update', request => {
    const { user } = request;
    for (const field of ['app_id', 'app_name']) request.text(field);
    const pin = request.text('pin');
    if (!/^\d{4,5}$/.test(pin)) throw refuse(422, 'The PIN needs 4 or 5 digits.');
    if (!platform.checkCode(phoneOf(user), PURPOSE, request.text('otp'), { use: true })) {
      throw refuse(422, 'This code is wrong or too old. Ask for a new one.');
    }
    // Stored without waiting for the hash; checkPin awaits it when it reads.
    platform.state.securityPins.set(user.id, hashSecret(pin));
    return { message: 'Your payment PIN is set.' };
  });
};

/** Every payment needs the payer's PIN. */
export async function checkPin({ securityPins, pinTries }: PlatformState, user: Account, pin: string) {
  const hash = await securityPins.get(user.id);
  if (!hash) throw refuse(422, 'Create a payment PIN first.');
  // Counted before the comparison, which is asynchronous: otherwise many guesses sent at once
  // would all get through before the first one counted.
  pinTries.consume(String(user.id));
  if (!(await matches(pin, hash))) throw refuse(422, 'The PIN is wrong.');
  // A right PIN clears the count, so only wrong ones in a row add up.
  pinTries.reset(String(user.id));
}
