import { useEffect, useState, useSyncExternalStore } from 'react';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import type { Outcome } from '#/core/operation';
import type { ApiResponse } from '#/core/records';
import { useDispatch } from '#/core/store';
import { useReturn } from '#/core/useReturn';
import { useSecondTry } from '#/core/useSecondTry';
import { addProductItem, clearCart, getCartList, removeItem } from '../slices/shopProduct';
import { Cart, type CartState } from './Cart';
import { requestOf } from './order';

/** What the platform says of a change, which it has made. */
async function tell(change: Promise<Outcome<ApiResponse>>): Promise<Outcome<ApiResponse>> {
  const outcome = await change;
  if (outcome.kind === 'ok') notify.toast(outcome.data.message);
  return outcome;
}

/** The cart at a business, for as long as its scene is open. It is read again whenever that is on top again. */
export function useCart(businessId: number): [cart: Cart, held: CartState] {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [cart] = useState(() => {
    const remove = (key: string) => tell(dispatch(removeItem(key, businessId, token)));
    return new Cart({
      read: () => dispatch(getCartList(businessId, token)),
      put(order, key) {
        // Nobody can order nothing with options.
        if (key !== undefined && !order.quantity && order.product.additional_options) return remove(key);
        return tell(dispatch(addProductItem(requestOf(order, businessId), token, key)));
      },
      remove,
      clear: () => tell(dispatch(clearCart(businessId, token))),
    });
  });
  useEffect(() => {
    cart.read();
  }, [cart]);
  useReturn(cart.read);
  const held = useSyncExternalStore(cart.subscribe, cart.get, cart.get);
  useSecondTry(held.status === 'failed', cart.read);
  return [cart, held];
}
