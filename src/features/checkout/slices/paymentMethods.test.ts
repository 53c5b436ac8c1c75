import { expect, test } from 'vitest';
import { configureStore } from '#/app/store';
import { getPaymentCards, removePaymentCard } from './paymentMethods';

test('removing a card removes it from every slice and keeps the order of the others', () => {
  const store = configureStore();
  const cards = ['first', 'second', 'third'].map(GlobalIdentifier => ({ GlobalIdentifier }));
  const held = () => {
    const { paymentMethods, walletPage } = store.getState();
    return [paymentMethods, walletPage].map(({ paymentCardsList }) =>
      paymentCardsList?.cards.map(({ GlobalIdentifier }) => GlobalIdentifier),
    );
  };
  store.dispatch({ type: removePaymentCard.types.success, payload: 'second' });
  expect(held()).toEqual([undefined, undefined]);
  store.dispatch({ type: getPaymentCards.types.success, payload: { accounts: [], cards } });
  store.dispatch({ type: removePaymentCard.types.success, payload: 'second' });
  expect(held()).toEqual([
    ['first', 'third'],
    ['first', 'third'],
  ]);
});
