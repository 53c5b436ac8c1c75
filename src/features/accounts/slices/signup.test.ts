import { expect, test } from 'vitest';
import type { Action } from '#/core/data/operation';
import { clearSignupInfo, SignupReducer, setAccountInformation, setAdditionalInformation } from './signup';

const after = (...actions: Action[]) =>
  actions.reduce(SignupReducer, SignupReducer(undefined, { type: 'START' }));

test('a form keeps its entries until it is cleared, and never stores a password', () => {
  const entries = [
    setAccountInformation({ info: 'email', value: 'selma@example.com' }),
    setAccountInformation({ info: 'mobilenumber', value: '+81 123-4567' }),
    { type: 'SET_ACCOUNT_INFORMATION', payload: { info: 'password', value: 'Secret1234' } },
  ];
  const filled = after(...entries);
  expect(filled.accountInformation).toEqual({
    firstname: '',
    lastname: '',
    email: 'selma@example.com',
    mobilenumber: '811234567',
  });
  const emptied = after(...entries, setAccountInformation({ info: 'all' }));
  expect(emptied.accountInformation).toEqual(after().accountInformation);
});

test('clearing empties the forms but keeps the new account', () => {
  const signedUp = { account: { id: 7 }, token: 'seven' };
  const cleared = after(
    { type: 'SUBMIT_ACCOUNT_INFORMATION_SUCCESS', payload: signedUp },
    setAdditionalInformation({ info: 'country', value: { id: 129, name: 'Namibia' } }),
    clearSignupInfo(),
  );
  expect(cleared).toEqual({ ...after(), ...signedUp, dateOfBirth: expect.any(Date) });
});

test('redeeming a code in another scene also updates this slice', () => {
  const answer = { success: true, message: 'Redeemed' };
  const redeemed = after(
    { type: 'REDEEM_CODE_ERROR', payload: 'Unknown code' },
    { type: 'REDEEM_CODE_SUCCESS', payload: answer },
  );
  expect(redeemed).toMatchObject({ redeeemCodeSuccess: answer, redeemCodeError: null });
});
