import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { buyQuerls } from './requests';

test.each([
  ['https://pay.example/card', 'ok'],
  ['http://pay.example/card', 'failed'],
  ['javascript:alert(1)', 'failed'],
  [null, 'failed'],
])('buying coins only works with an https payment page: %s', async (url, kind) => {
  vi.stubEnv('NODE_ENV', 'production');
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: { url } }));
  expect(await configureStore().dispatch(buyQuerls('100', 'token'))).toMatchObject({ kind });
});
