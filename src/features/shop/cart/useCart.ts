import { useEffect, useState, useSyncExternalStore } from 'react';
import type { Outcome } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { useRetryOnReconnect } from '#/core/data/useRetryOnReconnect';
import { useReturn } from '#/core/navigation/useReturn';
import { notify } from '#/core/notices/notify';
import type { ApiResponse } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { addProductItem, clearCart, getCartList, removeItem } from '../slices/shopProduct';
import { Cart, type CartState } from './Cart';
import { requestOf } from './order';

/** Shows the platform's message after a successful change. */
async function showMessage(change: Promise<Outcome<ApiResponse>>): Promise<Outcome<ApiResponse>> {
  const outcome = await change;
  if (outcome.kind === 'ok') notify.toast(outcome.data.message);
  return outcome;
}

/** The cart of a business while its scene is open. It is read again when the user returns to the scene. */
export function useCart(businessId: number): [cart: Cart, cartState: CartState] {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [cart] = useState(() => {
    const remove = (key: string) => showMessage(dispatch(removeItem(key, businessId, token)));
    return new Cart({
      read: () => dispatch(getCartList(businessId, token)),
      put(order, key) {
        // Quantity 0 of a product with options isn't an order, so the line is removed instead.
        if (key !== undefined && !order.quantity && order.product.additional_options) return remove(key);
        return showMessage(dispatch(addProductItem(requestOf(order, businessId), token, key)));
      },
      remove,
      clear: () => showMessage(dispatch(clearCart(businessId, token))),
    });
  });
  useEffect(() => {
    cart.read();
  }, [cart]);
  useReturn(cart.read);
  const cartState = useSyncExternalStore(cart.subscribe, cart.get, cart.get);
  useRetryOnReconnect(cartState.status === 'failed', cart.read);
  return [cart, cartState];
}
