import { bench } from 'vitest';
import { configureStore } from '#/core/store';

const store = configureStore();

bench('dispatch', () => {
  store.dispatch({ type: 'SOMETHING_HAPPENED' });
});
