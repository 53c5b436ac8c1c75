import { useEffect, useEffectEvent } from 'react';
import { reloadChanged, useReloadOnChange } from '#/core/data/changes';
import { useDispatch, useRead, useSlice } from '#/core/data/store';
import { useRetryOnReconnect } from '#/core/data/useRetryOnReconnect';
import { useReturn } from '#/core/navigation/useReturn';
import type { WalletPaymentMethods } from './records';
import { readCards } from './slices/paymentMethods';

interface PaymentMethods {
  /** The last known methods stay during a reload. */
  methods: WalletPaymentMethods | null;
  hasFailed: boolean;
  reload: () => void;
}

/** Loads the user's coins and saved cards, and keeps them up to date. */
export function usePaymentMethods(): PaymentMethods {
  const dispatch = useDispatch();
  const read = useRead();
  const { paymentCardsList, getPaymentCardsError } = useSlice('paymentMethods');
  const reload = () => void read(readCards);
  const start = useEffectEvent(reload);
  useEffect(() => start(), []);
  useReloadOnChange(['cards', 'balance'], readCards);
  // Coins are bought on a web page that doesn't notify the app, so everything is reloaded on return.
  useReturn(() => {
    dispatch(reloadChanged(['cards', 'balance']));
  });
  const hasFailed = getPaymentCardsError !== null;
  useRetryOnReconnect(hasFailed, reload);
  return { methods: paymentCardsList, hasFailed, reload };
}
