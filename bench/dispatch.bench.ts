import { bench } from 'vitest';
import { configureStore } from '#/app/store';

const store = configureStore();

bench('dispatch', () => {
  store.dispatch({ type: 'SOMETHING_HAPPENED' });
});
