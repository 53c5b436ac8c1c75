import { expect, test } from 'vitest';
import { defineSlice } from '#/core/data/slice';
import { STATE_RESET } from '#/core/data/store';
import { removeItem } from '#/features/shop/slices/shopProduct';
import { makeRootReducer } from './store';

const counter = defineSlice({ count: 0 }).on('ADD', (step, { count }) => ({ count: count + step }));

test('every slice gets each action, an unknown action keeps the state object, and a reset empties all slices', () => {
  const reduce = makeRootReducer({ one: counter, other: counter });
  const start = reduce(undefined, { type: 'start' });

  const added = reduce(start, { type: 'ADD', payload: 2 });
  expect(added).toMatchObject({ one: { count: 2 }, other: { count: 2 } });
  expect(added.splash).toBe(start.splash);

  expect(reduce(added, { type: 'toString' })).toBe(added);
  expect(reduce(added, { type: STATE_RESET })).toEqual(start);
});

test('an error in a slice that nothing reads is ignored', () => {
  const reduce = makeRootReducer();
  // The page that loads the application has set this slice, but not all of its fields.
  const start = { ...reduce(undefined, { type: 'start' }), shopProduct: {} };
  expect(reduce(start, { type: removeItem.types.success, payload: { key: 'a' } })).toEqual(start);
});
