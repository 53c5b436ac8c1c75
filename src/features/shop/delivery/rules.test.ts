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
  hasWay,
  missingForAddress,
  missingForCheckout,
  noDelivery,
  settle,
  settleSent,
  typePart,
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
    'a new address without its suburb and place',
    { ...typed, suburb: '', pin: null },
    lines,
    'Please set your delivery address\n\nStill missing: suburb, location on the map',
  ],
  ['one that has yet to be named', typed, lines, undefined],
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
});

test('the place is confirmed for the address that was typed, and for no other', () => {
  expect(canSave(typed)).toBe(true);
  const moved = { ...typed, ...typePart('town', 'Swakopmund') };
  expect(canSave(moved)).toBe(false);
  expect(hasWay(moved)).toBe(false);
});

test('what stands for an address that is yet to be typed is never chosen', () => {
  expect(chooseAddress(home)).toMatchObject({ address: home });
  const chosen = { ...delivered, ...chooseAddress({ ...home, id: 1 }) };
  expect(chosen).toMatchObject({ address: null, isNewAddress: true });
  expect(cartInfoRequest(chosen, 9, lines)).toBeUndefined();
});

test("somebody's first address may have that id too: it is chosen until another one is typed", () => {
  const first = { ...aunt, id: 1 };
  const chosen = { ...delivered, ...chooseAddress(first) };
  expect(chosen.isNewAddress).toBe(true);
  expect(cartInfoRequest(chosen, 9, lines)).toMatchObject({ user_address_id: 1 });
  expect(settle(chosen, offer([first]))).toMatchObject({ address: first, isNewAddress: false });
  expect(hasWay({ ...chosen, ...typePart('town', 'Swakopmund') })).toBe(false);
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
    'an area that costs more',
    delivered,
    offer([home], 30),
    false,
    { area: { ...area, amount: 30 }, address: home },
  ],
  ['an address that is gone', delivered, offer([aunt]), false, { address: null }],
  ['the last one gone', delivered, offer([]), false, { address: null, isNewAddress: true }],
  [
    'a new one that has arrived unanswered',
    sent,
    offer([home, aunt]),
    false,
    { address: aunt, street_name: '' },
  ],
  [
    "somebody else's new one",
    sent,
    offer([home, { ...aunt, line_1: '1 Post Street' }]),
    false,
    { address: null },
  ],
  [
    'one that was there before',
    { ...sent, before: [home, aunt] },
    offer([home, aunt]),
    false,
    { address: null },
  ],
  [
    'one that the platform writes in its own way',
    sent,
    offer([{ ...aunt, line_1: '' }, home]),
    true,
    { address: { ...aunt, line_1: '' } },
  ],
  [
    'one that it keeps only once',
    { ...sent, before: [home, aunt] },
    offer([home, aunt]),
    true,
    { address: aunt },
  ],
])('a new offer with %s', (_, held, info, isSaved, expected) => {
  expect({ ...held, ...settle(held, info, isSaved) }).toMatchObject(expected);
});

test('a late answer to a new address leaves alone what was chosen meanwhile', () => {
  const saved = offer([home, aunt]);
  expect(settleSent(sent, sent, saved, true)).toMatchObject({ option: 'DELIVERY', address: aunt });
  const collecting = { ...sent, option: 'COLLECT' as const };
  expect(settleSent(collecting, sent, saved, true)).toMatchObject({ option: 'COLLECT' });
  const other = { ...sent, address: home, isNewAddress: false };
  expect(settleSent(other, sent, saved, true)).toMatchObject({ address: home });
  const next = { ...sent, street_name: '1 Post Street' };
  expect({ ...next, ...settleSent(next, sent, saved, true) }).toMatchObject({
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
