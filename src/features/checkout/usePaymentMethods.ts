import { useEffect } from 'react';
import { announce, useChanges } from '#/core/changes';
import { useDispatch, useSlice } from '#/core/store';
import { useReturn } from '#/core/useReturn';
import { useSecondTry } from '#/core/useSecondTry';
import type { WalletPaymentMethods } from './records';
import { readCards } from './slices/paymentMethods';

interface PaymentMethods {
  /** The last ones known stay while newer ones are awaited. */
  methods: WalletPaymentMethods | null;
  hasFailed: boolean;
  reload: () => void;
}

/** The user's coins and saved cards, for whoever shows them. */
export function usePaymentMethods(): PaymentMethods {
  const dispatch = useDispatch();
  const { paymentCardsList, getPaymentCardsError } = useSlice('paymentMethods');
  const reload = () => {
    dispatch(readCards);
  };
  useEffect(() => {
    dispatch(readCards);
  }, [dispatch]);
  useChanges(['cards', 'balance'], readCards);
  // Coins are bought on a page of the web, which tells nobody.
  useReturn(() => {
    dispatch(announce(['cards', 'balance']));
  });
  const hasFailed = getPaymentCardsError !== null;
  useSecondTry(hasFailed, reload);
  return { methods: paymentCardsList, hasFailed, reload };
}
