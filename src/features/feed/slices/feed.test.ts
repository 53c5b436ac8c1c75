import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import type { Account } from '#/core/platform/records';
import { getCategories } from './feed';

test('accepts categories without a `success` field, and keeps the old ones after a refusal or failure', async () => {
  const { dispatch, getState } = configureStore();
  const ask = async (answer: object) => {
    const fetch = vi.fn(async (_address: string) => Response.json(answer));
    vi.stubGlobal('fetch', fetch);
    const outcome = await dispatch(getCategories({ account: { id: 1 } as Account, token: 't' }, 12));
    expect(fetch.mock.calls[0]?.[0]).toMatch(/\/api\/marketplacefeed\/categories\?app_id=12$/);
    return [outcome.kind, getState().feed.postCategories.map(({ id }) => id)];
  };
  const tree = [{ id: 1 }, { id: 4, subcategories: [{ id: '41', name: 'News' }] }];
  expect(await ask({ data: tree })).toEqual(['ok', [41]]);
  expect(await ask({ success: false, message: 'No', data: [] })).toEqual(['refused', [41]]);
  expect(await ask({ data: tree.slice(0, 1) })).toEqual(['failed', [41]]);
});
