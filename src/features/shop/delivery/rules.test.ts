import { expect, test } from 'vitest';
import type { CartLine, DeliveryInfo } from '../records';
import {
  addressText,
  canCollect,
  canDeliver,
  canSave,
  cartInfoRequest,
  chooseAddress,
  type Delivery,
  leave,
  missingForAddress,
  missingForCheckout,
  noDelivery,
  typeAddress,
} from './rules';

const area = { id: 1, description: 'Eros', amount: 25, location_id: 50102 };
const home = { id: 7, nickname: 'Home', line_1: '', line_2: '', line_3: '' };
const pin = { latitude: -22.5, longitude: 17 };
const lines = [{ key: 'a' }] as CartLine[];
const delivery = (change: Partial<Delivery>): Delivery => ({ ...noDelivery, ...change });
const delivered = delivery({ option: 'DELIVERY', area, address: home, user_message: 'Ring twice' });

test.each<[string, Delivery, CartLine[], string | undefined]>([
  ['no option', delivery({}), lines, 'Please select delivery Option'],
  ['no area', { ...delivered, area: null }, lines, 'Please select delivery area'],
  ['no address', { ...delivered, address: null }, lines, 'Please set your delivery address'],
  ['an empty cart', delivery({ option: 'COLLECT' }), [], 'Please select product'],
  ['nothing missing', delivered, lines, undefined],
])('with %s: %s', (_, chosen, cart, problem) => {
  expect(missingForCheckout(chosen, cart)).toBe(problem);
});

test('a message goes with a delivery, and not with what is collected', () => {
  expect(cartInfoRequest(delivered, 9, lines)).toEqual({
    business_id: 9,
    products: lines,
    user_message: 'Ring twice',
    location_id: 50102,
    delivery_type: 'DELIVERY',
    user_address_id: 7,
  });
  expect(cartInfoRequest({ ...delivered, option: 'COLLECT' }, 9, lines)).toEqual({
    business_id: 9,
    products: lines,
    delivery_type: 'COLLECT',
  });
});

test('the name of an address is asked for before its area', () => {
  expect(missingForAddress(delivery({}))).toBe('Please input address name');
  expect(missingForAddress(delivery({ addressName: 'Home' }))).toBe('Please select delivery area');
  expect(missingForAddress(delivery({ addressName: 'Home', area }))).toBeUndefined();
});

test('an address is looked up by what was typed of it', () => {
  expect(addressText(delivery({ street_name: '12  Acacia Street ', town: 'Windhoek' }))).toBe(
    '12 Acacia Street Windhoek',
  );
  const typed = { street_name: '12 Acacia Street', suburb: 'Eros', town: 'Windhoek' };
  expect(canSave(delivery(typed))).toBe(false);
  expect(canSave(delivery({ ...typed, pin }))).toBe(true);
});

test('who types a new address has none, and who goes back has no place on the map', () => {
  expect(typeAddress(delivered)).toMatchObject({ address: null, isNewAddress: true });
  expect(chooseAddress(typeAddress(delivered), home)).toMatchObject({ address: home, isNewAddress: false });
  expect(leave({ ...delivered, pin })).toEqual(delivery({ address: home, user_message: 'Ring twice' }));
});

test.each<[Partial<DeliveryInfo>, collects: boolean, delivers: boolean]>([
  [{ has_collect: 1, delivery_type_id: 1, delivery_routes: [area] }, true, false],
  [{ has_collect: 0, delivery_type_id: 2, delivery_routes: [area] }, false, true],
  [{ has_collect: 1, delivery_type_id: 2, delivery_routes: [] }, true, false],
])('%j offers collection: %s, delivery: %s', (offer, collects, delivers) => {
  const info = { user_addresses: [], ...offer } as DeliveryInfo;
  expect([canCollect(info), canDeliver(info)]).toEqual([collects, delivers]);
});
