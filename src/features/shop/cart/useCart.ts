import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import type { Dispatch, Outcome } from '#/core/data/operation';
import { useDispatch } from '#/core/data/store';
import { useRetryOnReconnect } from '#/core/data/useRetryOnReconnect';
import { useReturn } from '#/core/navigation/useReturn';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import type { Token } from '#/core/platform/api';
import type { ApiResponse } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { session } from '#/core/user/session';
import { addProductItem, clearCart, getCartList, removeItem } from '../slices/shopProduct';
import { Cart, type CartState, notRead } from './Cart';
import { requestOf } from './order';

/** Shows the platform's message after a successful change. */
async function showMessage(change: Promise<Outcome<ApiResponse>>): Promise<Outcome<ApiResponse>> {
  const outcome = await change;
  if (outcome.kind === 'ok') notify.toast(outcome.data.message);
  return outcome;
}

const carts = new Map<number, Cart>();
session.whenEnded(() => {
  for (const cart of carts.values()) cart.end();
  carts.clear();
});

/** The cart of a business. All scenes share it: changes from an earlier visit may still be running. */
export function cartOf(businessId: number, dispatch: Dispatch, token: Token): Cart {
  const held = carts.get(businessId);
  if (held) return held;
  const { number } = session;
  const remove = (key: string) => showMessage(dispatch(removeItem(key, businessId, token)));
  const cart = new Cart({
    // A change may end after a sign-out. Then a read would only show an error to the next user.
    read: async () =>
      session.number === number ? dispatch(getCartList(businessId, token)) : { kind: 'stale' },
    put(order, key) {
      // Quantity 0 of a product with options isn't an order, so the line is removed instead.
      if (key !== undefined && !order.quantity && order.product.additional_options) return remove(key);
      return showMessage(dispatch(addProductItem(requestOf(order, businessId), token, key)));
    },
    remove,
    clear: () => showMessage(dispatch(clearCart(businessId, token))),
  });
  carts.set(businessId, cart);
  return cart;
}

/** The cart of a business while its scene is open. It is read again when the user returns to the scene. */
export function useCart(businessId: number): [cart: Cart, cartState: CartState] {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [cart] = useState(() => cartOf(businessId, dispatch, token));
  const isStillHere = useStillHere();
  const [isOpen, setOpen] = useState(false);
  const open = useEffectEvent(() => cart.open(isStillHere));
  useEffect(() => {
    open();
    setOpen(true);
  }, []);
  useReturn(() => cart.readForScene(isStillHere));
  const latest = useSyncExternalStore(cart.subscribe, cart.get, cart.get);
  // In the first frame, `latest` is still the cart of the earlier visit.
  const cartState = isOpen ? latest : notRead;
  useRetryOnReconnect(cartState.status === 'failed', cart.read);
  return [cart, cartState];
}
