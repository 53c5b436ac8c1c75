import { expect, test } from 'vitest';
import {
  type Choice,
  type Entries,
  enter,
  fromCents,
  isComplete,
  isUnused,
  type ListingDescription,
  partsOf,
  startOf,
} from './entries';
import { formFor } from './forms';

type Typed = Record<string, string | number[]>;

const sender = { business_id: 1716, user_id: 103 };

function filled(type: number, typed: Typed, start?: Entries) {
  const form = formFor(type, type, false);
  if (!form) throw new Error('There is no such form');
  const entries = Object.entries(typed).reduce(
    (current, [name, value]) =>
      enter(form, current, name, typeof value === 'string' ? value : value.map((id): Choice => ({ id }))),
    start ?? startOf(form),
  );
  return {
    isComplete: isComplete(form, entries),
    parts: partsOf(form, entries, sender),
    but: (more: Typed) => filled(type, more, entries),
  };
}

const goods = { name: 'A', description: 'B', price_value: '1,250.50', town: [501] };

test.each([
  ['1', '0.01'],
  ['0.012', '0.12'],
  ['125050', '1,250.50'],
  ['1,250.505', '12,505.05'],
  ['0', '0.00'],
  ['0.0', ''],
  ['', ''],
  ['x', ''],
])('an amount typed as "%s" is shown as "%s"', (typed, shown) => expect(fromCents(typed)).toBe(shown));

test('changing a choice empties all fields that depend on it, directly or indirectly', () => {
  const flat = filled(2, {
    ...goods,
    property_type: [1],
    category: [11],
    'tags[]': [7, 8],
    location_id: [50101],
  });
  expect(flat.parts).toMatchObject({
    category: 11,
    location_id: 50101,
    'tags[]': [7, 8],
    price_value: '1250.5',
  });
  const rented = flat.but({ listing_type: '15', town: [512] }).parts;
  expect(rented).toMatchObject({ listing_type: '15', location_id: 512, 'tags[]': [] });
  expect(rented).not.toHaveProperty('property_type');
  expect(rented).not.toHaveProperty('category');
});

test('a form whose entries were all removed equals an unused one', () => {
  const form = formFor(2, 2, false) as ListingDescription;
  const entered: [string, string | Choice[]][] = [
    ['name', 'Flat'],
    ['property_type', [{ id: 1 }]],
    ['town', [{ id: 501 }]],
    ['listing_type', '15'],
    ['listing_type', '16'],
    ['town', []],
    ['name', ''],
  ];
  const left = entered.reduce((entries, [name, value]) => enter(form, entries, name, value), startOf(form));
  expect(left).toEqual(startOf(form));
});

test.each<[string, string | Choice[], boolean]>([
  ['listing_type', '15', true],
  ['town', [{ id: 501 }], true],
  ['name', 'Flat', false],
  ['bedroom_count', '2', false],
])('whether a form that has only a %s may give way to a listing that failed', (name, value, mayGo) => {
  const form = formFor(2, 2, false) as ListingDescription;
  expect(isUnused(form)(enter(form, startOf(form), name, value))).toBe(mayGo);
});

test('a listing for car parts neither requires nor sends the mileage and engine', () => {
  const car = filled(3, {
    ...goods,
    car_make: [1],
    car_model: [101],
    model_type: [41],
    year_registered: '2020',
    mileage: '90',
  });
  expect(car.isComplete).toBe(false);
  expect(car.but({ engine_size: '1.6' }).isComplete).toBe(true);
  expect(car.but({ engine_size: '1,6' }).parts).toHaveProperty('engine_size', '1.6');
  const parts = car.but({ listing_type: 'PARTS' });
  expect(parts.isComplete).toBe(true);
  for (const name of ['mileage', 'engine_size', 'fuel_type', 'transmission_type', 'listed_as_business_id'])
    expect(parts.parts).not.toHaveProperty(name);
  expect(car.but({ car_make: [2] }).parts).not.toHaveProperty('car_model');
});

test.each([
  [{}, false],
  [{ duration: '40', raffle_quantity: '50' }, false],
  [{ duration: '0', raffle_quantity: '50' }, false],
  [{ duration: '32' }, false],
  [{ duration: '32', raffle_quantity: '50' }, true],
  [{ duration: '1', raffle_type: 'UNLIMITED' }, true],
])('a raffle with %o is complete: %s', (more, can) => {
  const raffle = filled(9, { ...goods, 'category[]': [1721], ...more });
  expect(raffle.isComplete).toBe(can);
  expect(raffle.parts).toHaveProperty('raffle_quantity');
});

test.each([
  [2, 7, false, 'Property Listing'],
  [3, 1, false, undefined],
  [9, 1, false, undefined],
  [9, 1, true, 'Raffle Sale'],
  [10, 10, true, undefined],
])('the form of marketplace %i in tab %i (premium member: %s) is: %s', (type, tab, isMember, title) =>
  expect(formFor(type, tab, isMember)?.title).toBe(title),
);
