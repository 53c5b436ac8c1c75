import { useEffect, useState, useSyncExternalStore } from 'react';
import { useApp } from '#/core/appContext';
import { useDispatch } from '#/core/store';
import { useReturn } from '#/core/useReturn';
import { addProductItem, clearCart, getCartList, removeItem } from '../slices/shopProduct';
import { Cart, type CartState } from './Cart';
import { requestOf } from './order';

/** The cart at a business, for as long as its scene is open. It is read again whenever that is on top again. */
export function useCart(businessId: number): [cart: Cart, held: CartState] {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [cart] = useState(
    () =>
      new Cart({
        read: () => dispatch(getCartList(businessId, token)),
        put: (order, key) => dispatch(addProductItem(requestOf(order, businessId), token, key)),
        remove: key => dispatch(removeItem(key, businessId, token)),
        clear: () => dispatch(clearCart(businessId, token)),
      }),
  );
  useEffect(() => {
    cart.read();
  }, [cart]);
  useReturn(cart.read);
  return [cart, useSyncExternalStore(cart.subscribe, cart.get, cart.get)];
}
