import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import type { Dispatch } from '#/core/data/operation';
import type { NewCard } from '#/features/checkout/records';
import { addPaymentCardWith3ds } from '#/features/checkout/slices/addCreditCard';
import { removePaymentCard } from '#/features/checkout/slices/paymentMethods';
import { claimUserVoucher } from '#/features/wallet/slices/vouchers';
import { deleteIdentifier } from './idCards/requests';
import { claimUserVoucher as claimAtMerchant } from './slices/scanner';

const claim = { user_voucher_id: 7, app_name: 'orvan', app_id: 1716 };
const typed = { cardNumber: '4111 1111 1111 1717', expiryMonth: '9', expiryYear: '2030' } as NewCard;
const saved = { GlobalIdentifier: 'a', CardNumber: '**** 1717', ExpireMonth: '09', ExpireYear: '30' };

const cards = (...current: object[]) => ({ cards: current });
const list = (...data: object[]) => ({ data });

test.each<[string, submit: (dispatch: Dispatch) => Promise<unknown>, after: object, otherwise: object[]]>([
  ['redeemed voucher', claimUserVoucher(claim, null), [{ id: 8 }], [[{ id: '7' }]]],
  ['voucher redeemed at a merchant', claimAtMerchant(claim, null), [], [[{ id: 7 }]]],
  ['removed card', removePaymentCard(null, 'a'), cards(), [cards(saved)]],
  [
    'saved card',
    addPaymentCardWith3ds(null, typed),
    cards(saved),
    [
      cards({ ...saved, CardNumber: '**** 1718' }),
      cards({ ...saved, CardNumber: '****' }),
      cards({ ...saved, ExpireYear: '31' }),
    ],
  ],
  [
    'removed ID card',
    deleteIdentifier(7, null),
    list({ id: 8 }),
    [list({ id: 7 }), { ...list({ id: 8 }), next_page_url: '/api/user/identifiers?page=2' }],
  ],
])('a %s is reported as a success even if the response is lost', async (_, submit, after, otherwise) => {
  let data = after;
  vi.stubGlobal('fetch', async (_url: string, { method }: RequestInit) => {
    if (method === 'GET') return Response.json({ success: true, data });
    throw new TypeError('The line is cut');
  });
  const { dispatch } = configureStore();
  expect(await dispatch(submit)).toMatchObject({ kind: 'ok' });
  for (data of otherwise) expect(await dispatch(submit)).toMatchObject({ kind: 'failed' });
});
