import { type Dispatch, defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { app } from '#/core/user/app';
import { readPaymentMethods } from '../readPaymentMethods';

export const getPaymentCards = defineOperation({
  type: 'GET_PAYMENT_CARDS',
  ...readPaymentMethods,
  unauthorized: 'oops',
});

/** Several slices store the payment methods: this one request updates them all. */
export const readCards = (dispatch: Dispatch) => dispatch(getPaymentCards(app.get().token));

/** Resolves with the identifier of the removed card. */
export const removePaymentCard = defineOperation({
  type: 'REMOVE_PAYMENT_CARD',
  request: (token: Token, GlobalIdentifier: string) =>
    api.post(path`/api/wallet/card/remove/${GlobalIdentifier}`, token),
  pick: (_body, _token, GlobalIdentifier) => GlobalIdentifier,
  isDone: (token, GlobalIdentifier) => async () => {
    const outcome = await getPaymentCards.ask(token);
    return (
      outcome.kind === 'ok' && !outcome.data.cards.some(card => card.GlobalIdentifier === GlobalIdentifier)
    );
  },
  notice: 'alert',
  emptyText: 'There was an error when removing payment card',
  changes: ['cards'],
  unauthorized: 'oops',
});

export const PaymentMethodsReducer = defineSlice({ removePaymentCardError: false as string | false })
  .follow(getPaymentCards, {
    loading: 'isGetPaymentCardsLoading',
    error: 'getPaymentCardsError',
    result: 'paymentCardsList',
  })
  .follow(
    removePaymentCard,
    { loading: 'isRemovePaymentCardLoading' },
    {
      start: { removePaymentCardError: false },
      success: (removed, { paymentCardsList: held }) => ({
        paymentCardsList: held && {
          ...held,
          cards: held.cards.filter(({ GlobalIdentifier }) => GlobalIdentifier !== removed),
        },
      }),
    },
  )
  .on(removePaymentCard.types.error, removePaymentCardError => ({ removePaymentCardError }))
  .on('GET_CHECKOUT_PAYMENT_METHODS_SUCCESS', paymentCardsList => ({ paymentCardsList }));
