import { api, type Token } from '#/core/api';
import { app } from '#/core/app';
import { type Dispatch, defineOperation } from '#/core/operation';
import { path } from '#/core/path';
import { asyncFields, createReducer } from '#/core/reducer';
import { readPaymentMethods } from '../readPaymentMethods';
import type { WalletPaymentMethods } from '../records';

interface PaymentMethodsState {
  isGetPaymentCardsLoading: boolean;
  paymentCardsList: WalletPaymentMethods | null;
  getPaymentCardsError: string | null;
  isRemovePaymentCardLoading: boolean;
  removePaymentCardError: string | false;
}

const initial: PaymentMethodsState = {
  isGetPaymentCardsLoading: false,
  paymentCardsList: null,
  getPaymentCardsError: null,
  isRemovePaymentCardLoading: false,
  removePaymentCardError: false,
};

export const getPaymentCards = defineOperation({
  type: 'GET_PAYMENT_CARDS',
  ...readPaymentMethods,
  unauthorized: 'oops',
});

/** Reads them for everybody: the slices that hold payment methods follow each other's answers. */
export const readCards = (dispatch: Dispatch) => dispatch(getPaymentCards(app.get().token));

/** Resolves with the identifier of the card that is gone. */
export const removePaymentCard = defineOperation({
  type: 'REMOVE_PAYMENT_CARD',
  request: (token: Token, GlobalIdentifier: string) =>
    api.post(path`/api/wallet/card/remove/${GlobalIdentifier}`, token),
  pick: (_body, _token, GlobalIdentifier) => GlobalIdentifier,
  notice: 'alert',
  emptyText: 'There was an error when removing payment card',
  changes: ['cards'],
  unauthorized: 'oops',
});

const fields = asyncFields<PaymentMethodsState>();

export const PaymentMethodsReducer = createReducer(initial, {
  ...fields(getPaymentCards, {
    loading: 'isGetPaymentCardsLoading',
    error: 'getPaymentCardsError',
    result: 'paymentCardsList',
  }),
  ...fields(removePaymentCard, {
    loading: 'isRemovePaymentCardLoading',
    error: 'removePaymentCardError',
    start: { removePaymentCardError: false },
    success: (removed, { paymentCardsList: held }) => ({
      paymentCardsList: held && {
        ...held,
        cards: held.cards.filter(({ GlobalIdentifier }) => GlobalIdentifier !== removed),
      },
    }),
  }),
  GET_CHECKOUT_PAYMENT_METHODS_SUCCESS: (state, paymentCardsList) => ({ ...state, paymentCardsList }),
});
