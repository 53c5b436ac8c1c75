/*
 * Registers new users by phone number and redeems referral codes. A number is first sent a code,
 * which can then be checked without using it up, and comes once more with the registration, which
 * does use it up. That last step adds the user to the `accounts` state and signs them in at once.
 * All three routes build the number with `phoneNumber`, so that a code is looked up under the same
 * string it was sent to.
 */
import type { Account } from '#/core/platform/records';
import { mauritius, namibia } from '../../demoUsers';
import type { Feature } from '../../platform';
import { address, refuse } from '../../responses';
import { newPassword, setPassword, signIn, userByName } from './accounts';

declare module '../../platform' {
  interface PlatformState {
    /** Ids of the users who have used a referral code. */
    referred: Set<number>;
  }
}

/**
 * Goes with the number when a code is sent and when it is checked, so it has to be the same in all
 * the calls here.
 */
const JOIN = 'join';
const referralCodes = ['FRIEND24', 'OSHILI'];

export const registration: Feature = platform => {
  platform.seed('referred', () => new Set());

  platform.post('/api/v2/user/otp/send', { auth: false }, request => {
    const number = phoneNumber(request.text('cellphone_country_code'), request.text('cellphone'));
    // Comes before the count and the sending, so a number that has an account costs no try and
    // gets no message.
    if (userByName(platform.state, number)) throw refuse(422, 'This number has an account already.');
    platform.state.accounts.codeTries.consume(number);
    platform.sendCode(number, JOIN);
    return { message: `We sent a code to ${number}.` };
  });

  platform.post('/api/v2/user/otp/check', { auth: false }, request => {
    const number = phoneNumber(request.text('country_code'), request.text('cellphone'));
    // Don't use the code up yet: the registration request sends it again.
    const isRight = platform.checkCode(number, JOIN, request.text('one_time_pin'), { use: false });
    if (!isRight) throw refuse(422, 'This code is wrong or too old.');
    return { message: 'Your number is confirmed.' };
  });

  platform.post('/api/v2/user/register', { auth: false }, request => {
    const { users } = platform.state.accounts;
    const email = request.text('email').trim();
    const dialCode = request.text('cellphone_country_code');
    const cellphone = request.text('cellphone');
    const number = phoneNumber(dialCode, cellphone);
    const password = newPassword(request.text('password'));
    if (!/^\S+@\S+\.\S+$/.test(email)) throw refuse(422, 'This is no e-mail address.');
    // `userByName` tells the two apart by the "@", so one loop covers both the address and the
    // number.
    for (const name of [email, number]) {
      if (userByName(platform.state, name)) throw refuse(422, `${name} has an account already.`);
    }
    const name = request.text('name').trim();
    const last_name = request.text('last_name').trim();
    // The last check on purpose, because it uses the code up. After a refusal further up, such as
    // for a weak password or a taken address, the user can correct the form and send the same code
    // again.
    if (!platform.checkCode(number, JOIN, request.text('one_time_pin'), { use: true })) {
      throw refuse(422, 'Your code is too old. Go back and ask for a new one.');
    }
    // One more than the highest id, so gaps are not filled: after 1, 4 and 9 comes 10.
    const id = Math.max(...users.map(user => user.id)) + 1;
    const udid = `OR-${id * 7919}`;
    const user: Account = {
      id,
      name,
      first_name: name,
      last_name,
      email,
      cellphone,
      cellphone_country_code: dialCode,
      gender: null,
      date_of_birth: null,
      image_name: null,
      img_url: null,
      udid,
      badge_url: address(`/cdn/image/upload/v1/qr-${udid}`),
      premium_member: 0,
      app_country: request.text('user_app_country', 'NA') === 'MU' ? mauritius : namibia,
      feed_businesses: [],
    };
    // Nothing is awaited between the search for an existing account and this line, so two requests
    // at the same time can't both register one number.
    users.push(user);
    setPassword(platform.state, user, password);
    return { message: `Welcome, ${name}`, user, token: signIn(platform.state, user) };
  });

  platform.post('/api/user/referral/redeem', request => {
    const { referred } = platform.state;
    const refuseCode = (error: string) => refuse(422, error, { error });
    if (referred.has(request.user.id)) throw refuseCode('You have used a referral code already.');
    // " friend24 " is accepted as "FRIEND24". A missing code is read as "", which is not in the
    // list and is refused like a wrong one.
    if (!referralCodes.includes(request.text('code', '').trim().toUpperCase())) {
      throw refuseCode('There is no such referral code.');
    }
    // Stored by user and not by code: each user can redeem one code, while a code can serve many
    // users.
    referred.add(request.user.id);
    return { message: 'Your referral code is redeemed.' };
  });
};

/**
 * "+264" and "811234567" give "+264811234567". The dial code needs its "+", and spaces are refused
 * in both parts, so one number can't be written in two ways.
 */
function phoneNumber(dialCode: string, cellphone: string) {
  if (!/^\+\d{1,4}$/.test(dialCode) || !/^\d{5,14}$/.test(cellphone)) {
    throw refuse(422, 'This is no phone number.');
  }
  return dialCode + cellphone;
}
