import { expect, test } from 'vitest';
import type { CartLine, CatalogueProduct, ProductModifier, ProductVariant } from '../records';
import { readProduct } from '../slices/readRecords';
import {
  choose,
  count,
  countOf,
  isChosen,
  isSwitchedOn,
  isTicked,
  leastOf,
  missingIn,
  orderFromLine,
  orderOf,
  requestOf,
  tick,
  toggle,
} from './order';

const group = <Type extends string>(id: number, type: Type) => ({
  id,
  type,
  name: type,
  options: [1, 2].map(nth => ({ id: id * 10 + nth, name: `Option ${nth}` })),
});

const size: ProductVariant = group(1, 'RADIO');
const sauce: ProductVariant = group(2, 'RADIO');
const meal: ProductVariant = group(3, 'TOGGLE');
const extras: ProductModifier = group(4, 'STEPPER');
const herbs: ProductModifier = group(5, 'CHECKBOX');

const plain = readProduct({ id: 8, name: 'Bread' } as CatalogueProduct);
const burger: CatalogueProduct = {
  ...plain,
  id: 9,
  name: 'Burger',
  additional_options: true,
  variants: [meal, size, sauce],
  modifiers: [extras, herbs],
};

const optionOf = ({ options }: ProductVariant | ProductModifier, nth: number) =>
  options[nth - 1] as ProductVariant['options'][number];

const line = (fields: Partial<CartLine>): CartLine => ({
  key: 'a',
  product_id: 9,
  name: 'Burger',
  quantity: 3,
  instruction: 'No onions',
  variants: [],
  modifiers: [],
  ...fields,
});

function fullOrder() {
  let order = orderOf(burger, []);
  order = choose(order, size, optionOf(size, 1));
  order = choose(order, size, optionOf(size, 2));
  order = toggle(order, meal);
  order = count(order, extras, optionOf(extras, 1), 2);
  order = count(order, extras, optionOf(extras, 2), 1);
  return tick(order, herbs, optionOf(herbs, 2));
}

test('sends the ids of all four kinds of choices', () => {
  expect(requestOf(fullOrder(), 7)).toEqual({
    business_id: 7,
    product_id: 9,
    quantity: 1,
    variants: [
      { id: 1, selected_option_id: 12 },
      { id: 3, selected_option_id: 31 },
    ],
    modifiers: [
      {
        id: 4,
        selected_options: [
          { id: 41, quantity: 2 },
          { id: 42, quantity: 1 },
        ],
      },
      { id: 5, selected_options: [{ id: 52 }] },
    ],
    instruction: '',
  });
});

test('opens a line with the choices that were ordered, even if ids and counts are written as texts', () => {
  const held = line({
    variants: [
      { id: '1', selected_option_id: '12', type: 'RADIO' },
      { id: '3', selected_option_id: '31', type: 'TOGGLE' },
    ],
    modifiers: [
      { id: '4', selected_options: [{ id: '41', quantity: '2' as unknown as number }], type: 'STEPPER' },
      { id: '5', selected_options: [{ id: '52' }], type: 'CHECKBOX' },
    ],
  });
  const order = orderFromLine(burger, held);
  expect(order).toMatchObject({ key: 'a', quantity: 3, instruction: 'No onions' });
  expect(isChosen(order, size, optionOf(size, 2))).toBe(true);
  expect(isSwitchedOn(order, meal)).toBe(true);
  expect(countOf(order, extras, optionOf(extras, 1))).toBe(2);
  expect(isTicked(order, herbs, optionOf(herbs, 2))).toBe(true);
  // A new choice replaces the old one.
  expect(choose(order, size, optionOf(size, 1)).variants).toHaveLength(2);
});

test('choices that are no longer offered are removed when a line is opened again', () => {
  const { variants, modifiers } = requestOf(fullOrder(), 7);
  const held = line({ variants, modifiers });
  const without = <Group extends ProductVariant | ProductModifier>(group: Group, nth: number) => ({
    ...group,
    options: group.options.filter(option => option !== optionOf(group, nth)),
  });
  const changed = {
    ...burger,
    variants: [without(size, 2), meal],
    modifiers: [without(extras, 1), without(herbs, 2)],
  };
  expect(requestOf(orderFromLine(changed, held), 7)).toMatchObject({
    variants: [{ id: 3, selected_option_id: 31 }],
    modifiers: [
      { id: 4, selected_options: [{ id: 42, quantity: 1 }] },
      { id: 5, selected_options: [] },
    ],
  });
});

test("choices that were removed aren't sent, and a modifier without any tick is sent as an empty list", () => {
  let order = count(fullOrder(), extras, optionOf(extras, 1), 0);
  order = count(order, extras, optionOf(extras, 2), 0);
  order = tick(toggle(order, meal), herbs, optionOf(herbs, 2));
  const { variants, modifiers } = requestOf(order, 7);
  expect(variants).toEqual([{ id: 1, selected_option_id: 12 }]);
  expect(modifiers).toEqual([{ id: 5, selected_options: [] }]);
});

test('ordering a product with options starts a new line, and any other product opens its first line', () => {
  const lines = [line({}), line({ key: 'b', product_id: 8 }), line({ key: 'c', product_id: 8 })];
  expect(orderOf(burger, lines)).toMatchObject({ quantity: 1, instruction: '' });
  expect(orderOf(burger, lines).key).toBeUndefined();
  expect(orderOf(plain, lines)).toMatchObject({ key: 'b', quantity: 3 });
  expect(requestOf({ ...orderOf(plain, lines), quantity: 0 }, 7)).toMatchObject({ quantity: 0 });
  expect(
    [orderOf(burger, lines), orderOf(plain, lines), orderFromLine(burger, line({}))].map(leastOf),
  ).toEqual([1, 0, 0]);
});

const noRadio = { ...burger, variants: [meal] };

test.each([
  ['a plain product without a quantity', orderOf(plain, []), 'Please select a quantity'],
  ['one piece of a plain product', { ...orderOf(plain, []), quantity: 1 }, undefined],
  [
    'a burger without the required choice',
    choose(orderOf(burger, []), sauce, optionOf(sauce, 1)),
    'Please select: RADIO',
  ],
  ['a burger with the required choice', choose(orderOf(burger, []), size, optionOf(size, 1)), undefined],
  ['a burger without required choices', orderOf(noRadio, []), undefined],
  ['a line of the cart with quantity 0', { ...orderFromLine(plain, line({})), quantity: 0 }, undefined],
])('the error for %s', (_, order, missing) => {
  expect(missingIn(order)).toBe(missing);
});
