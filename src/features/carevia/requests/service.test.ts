import { expect, test, vi } from 'vitest';
import type { Dispatch } from '#/core/data/operation';
import { app } from '#/core/user/app';
import { getAppointment } from './appointments';

vi.mock('#/core/navigation/router', () => ({ router: { reset: vi.fn() } }));

test('a 401 for the token of the telehealth service signs the user out', async () => {
  vi.stubGlobal('localStorage', { removeItem: vi.fn() });
  vi.stubGlobal('fetch', async () => Response.json({}, { status: 401 }));
  app.set({ token: 'of the platform' });
  const dispatch = vi.fn() as unknown as Dispatch;
  const store = { carevia: { auth: { token: 'of the service' } } };
  expect(await getAppointment(1)(dispatch, () => store)).toEqual({ kind: 'unauthorized' });
  expect(app.get().token).toBeNull();
});
