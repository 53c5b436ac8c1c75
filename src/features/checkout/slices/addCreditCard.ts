import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { readResult } from '../needsConsent';
import type { AddCardResult, NewCard } from '../records';
import { isSameCard } from '../savedCard';
import { getPaymentCards } from './paymentMethods';

/** Each value is sent under two names, because the platform reads some by one and some by the other. */
const addCardRequest = (card: NewCard) => ({
  ...card,
  CardNumber: card.cardNumber,
  ExpireMonth: card.expiryMonth,
  ExpireYear: card.expiryYear,
  CVV: card.cvv,
  CardHolderName: card.cardHolderName,
  business_name: card.businessName,
  business_address: card.businessAddress,
});

/** Whether the typed card is among the user's saved cards. */
export const isSaved = (token: Token, card: NewCard) => async (): Promise<boolean> => {
  const outcome = await getPaymentCards.ask(token);
  return outcome.kind === 'ok' && outcome.data.cards.some(saved => isSameCard(saved, card));
};

export const addPaymentCardWith3ds = defineOperation({
  type: 'ADD_PAYMENT_CARD_WITH_3DS',
  request: (token: Token, card: NewCard) =>
    api.post(path`/api/wallet/card/3ds/add`, token, addCardRequest(card)),
  pick: readResult<AddCardResult>,
  isDone: isSaved,
  // If the bank needn't confirm, the card is saved at once, and the user may already be back in checkout.
  changes: ['cards'],
  // The response may contain the token that opens the bank's page.
  withoutSecrets: ({ success }) => ({ success }),
  notice: 'reason',
  emptyText: 'There was an error when adding payment card',
});

export const AddCreditCardReducer = defineSlice().follow(addPaymentCardWith3ds, {
  loading: 'isAddPaymentCardWith3dsLoading',
  error: 'addPaymentCardWith3dsError',
  result: 'addPaymentCardWith3dsSuccess',
  startsEmpty: true,
});
