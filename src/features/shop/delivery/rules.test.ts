import { expect, test } from 'vitest';
import type { CartLine, DeliveryInfo, UserAddress } from '../records';
import {
  addressText,
  canCollect,
  canDeliver,
  canSave,
  cartInfoRequest,
  chooseAddress,
  type Delivery,
  hasCollectionOrAddress,
  missingForAddress,
  missingForCheckout,
  noDelivery,
  typePart,
  updateAfterSave,
  updateDelivery,
} from './rules';

const area = { id: 1, description: 'Eros', amount: 25, location_id: 50102 };
const home = { id: 7, nickname: 'Home', line_1: '', line_2: '', line_3: '' };
const pin = { latitude: -22.5, longitude: 17 };
const lines = [{ key: 'a' }] as CartLine[];
const delivery = (change: Partial<Delivery>): Delivery => ({ ...noDelivery, ...change });
const delivered = delivery({ option: 'DELIVERY', area, address: home, user_message: 'Ring twice' });
const typed = delivery({
  option: 'DELIVERY',
  area,
  isNewAddress: true,
  street_name: '12 Acacia Street',
  suburb: 'Eros',
  town: 'Windhoek',
  pin,
  addressName: 'Aunt Hilma',
});
const aunt = {
  id: 8,
  nickname: 'Aunt Hilma',
  line_1: '12 Acacia Street ',
  line_2: 'Eros',
  line_3: 'WINDHOEK',
};

test.each<[string, Delivery, CartLine[], string | undefined]>([
  ['no option', delivery({}), lines, 'Please select delivery Option'],
  ['no area', { ...delivered, area: null }, lines, 'Please select delivery area'],
  ['no address', { ...delivered, address: null }, lines, 'Please set your delivery address'],
  ['an empty cart', delivery({ option: 'COLLECT' }), [], 'Please select product'],
  ['nothing missing', delivered, lines, undefined],
  [
    'a new address without a suburb and a position',
    { ...typed, suburb: '', pin: null },
    lines,
    'Please set your delivery address\n\nStill missing: suburb, location on the map',
  ],
  ['a new address without a name', typed, lines, undefined],
])('the error at checkout with %s: %s', (_, chosen, cart, problem) => {
  expect(missingForCheckout(chosen, cart)).toBe(problem);
});

test('the message is sent for a delivery, but not for a collection', () => {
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

test('a missing address name is reported before a missing area', () => {
  expect(missingForAddress(delivery({}))).toBe('Please input address name');
  expect(missingForAddress(delivery({ addressName: 'Home' }))).toBe('Please select delivery area');
  expect(missingForAddress(delivery({ addressName: 'Home', area }))).toBeUndefined();
});

test('the search text for the map contains only the parts that were typed', () => {
  expect(addressText(delivery({ street_name: '12  Acacia Street ', town: 'Windhoek' }))).toBe(
    '12 Acacia Street Windhoek',
  );
});

test('the position has to be confirmed again after the address was changed', () => {
  expect(canSave(typed)).toBe(true);
  const moved = { ...typed, ...typePart('town', 'Swakopmund') };
  expect(canSave(moved)).toBe(false);
  expect(hasCollectionOrAddress(moved)).toBe(false);
});

test("the list's entry for a new address opens the form, and isn't chosen as an address", () => {
  expect(chooseAddress(home)).toMatchObject({ address: home });
  const chosen = { ...delivered, ...chooseAddress({ ...home, id: 1 }) };
  expect(chosen).toMatchObject({ address: null, isNewAddress: true });
  expect(cartInfoRequest(chosen, 9, lines)).toBeUndefined();
});

test('a real address with the id 1 is chosen until the user types another one', () => {
  const first = { ...aunt, id: 1 };
  const chosen = { ...delivered, ...chooseAddress(first) };
  expect(chosen.isNewAddress).toBe(true);
  expect(cartInfoRequest(chosen, 9, lines)).toMatchObject({ user_address_id: 1 });
  expect(updateDelivery(chosen, offer([first]))).toMatchObject({ address: first, isNewAddress: false });
  expect(hasCollectionOrAddress({ ...chosen, ...typePart('town', 'Swakopmund') })).toBe(false);
});

const offer = (user_addresses: UserAddress[], amount = 25): DeliveryInfo => ({
  has_collect: 1,
  delivery_type_id: 2,
  delivery_routes: [{ ...area, amount }],
  user_addresses,
});
const sent = { ...typed, before: [home] };

test.each<[string, Delivery, DeliveryInfo, isSaved: boolean, Partial<Delivery>]>([
  [
    'a higher fee for the area',
    delivered,
    offer([home], 30),
    false,
    { area: { ...area, amount: 30 }, address: home },
  ],
  ['the chosen address missing', delivered, offer([aunt]), false, { address: null }],
  ['no addresses at all', delivered, offer([]), false, { address: null, isNewAddress: true }],
  [
    'the new address, although the response to saving it was lost',
    sent,
    offer([home, aunt]),
    false,
    { address: aunt, street_name: '' },
  ],
  [
    'another new address',
    sent,
    offer([home, { ...aunt, line_1: '1 Post Street' }]),
    false,
    { address: null },
  ],
  [
    'the same address, which was there before',
    { ...sent, before: [home, aunt] },
    offer([home, aunt]),
    false,
    { address: null },
  ],
  [
    'the saved address in another spelling',
    sent,
    offer([{ ...aunt, line_1: '' }, home]),
    true,
    { address: { ...aunt, line_1: '' } },
  ],
  [
    'a saved address that existed already',
    { ...sent, before: [home, aunt] },
    offer([home, aunt]),
    true,
    { address: aunt },
  ],
])('updates the choices after reloading the delivery options: %s', (_, current, info, isSaved, expected) => {
  expect({ ...current, ...updateDelivery(current, info, isSaved) }).toMatchObject(expected);
});

test("a late response to saving an address doesn't change what the user has chosen in the meantime", () => {
  const saved = offer([home, aunt]);
  expect(updateAfterSave(sent, sent, saved, true)).toMatchObject({ option: 'DELIVERY', address: aunt });
  const collecting = { ...sent, option: 'COLLECT' as const };
  expect(updateAfterSave(collecting, sent, saved, true)).toMatchObject({ option: 'COLLECT' });
  const other = { ...sent, address: home, isNewAddress: false };
  expect(updateAfterSave(other, sent, saved, true)).toMatchObject({ address: home });
  const next = { ...sent, street_name: '1 Post Street' };
  expect({ ...next, ...updateAfterSave(next, sent, saved, true) }).toMatchObject({
    address: null,
    street_name: '1 Post Street',
  });
});

test.each<[Partial<DeliveryInfo>, collects: boolean, delivers: boolean]>([
  [{ has_collect: 1, delivery_type_id: 1, delivery_routes: [area] }, true, false],
  [{ has_collect: 0, delivery_type_id: 2, delivery_routes: [area] }, false, true],
  [{ has_collect: 1, delivery_type_id: 2, delivery_routes: [] }, true, false],
])('%j offers collection: %s, delivery: %s', (offer, collects, delivers) => {
  const info = { user_addresses: [], ...offer } as DeliveryInfo;
  expect([canCollect(info), canDeliver(info)]).toEqual([collects, delivers]);
});
