import type { ReactElement } from 'react';
import { act, create } from 'react-test-renderer';
import { applyMiddleware, createStore } from 'redux';
import { thunk } from 'redux-thunk';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { notices } from '../notices/notify';
import type { PlatformResponse } from '../platform/api';
import { type DataKind, reloadChanged, useReloadOnChange } from './changes';
import { type Dispatch, defineOperation } from './operation';
import { Pager } from './pager';

const log: string[] = [];
const store = createStore((state = null, { type }: { type: string }) => {
  log.push(type);
  return state;
}, applyMiddleware(thunk));
const dispatch = store.dispatch as Dispatch;

beforeAll(() => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
});
beforeEach(() => {
  answer = done;
  log.length = 0;
});

const done = { status: 200, body: { success: true, data: {} } };
let answer: PlatformResponse = done;
const redeem = defineOperation({
  type: 'REDEEM',
  request: async () => answer,
  pick: () => null,
  changes: ['balance', 'history'],
});
const readBalance = defineOperation({
  type: 'READ_BALANCE',
  request: async () => ({ status: 500 }),
  pick: () => null as never,
});

function Shows({ fact, read }: { fact: DataKind; read: (dispatch: Dispatch) => unknown }) {
  useReloadOnChange([fact], read);
  return null;
}

async function draw(widgets: ReactElement) {
  let unmount = () => {};
  await act(async () => {
    unmount = create(widgets).unmount;
  });
  return () => act(async () => unmount());
}

test('changed data is reloaded once, before the action reports its success', async () => {
  const readAgain = (dispatch: Dispatch) => dispatch(readBalance());
  const readCards = vi.fn();
  const hide = await draw(
    <>
      <Shows fact="balance" read={readAgain} />
      <Shows fact="cards" read={readCards} />
      <Shows fact="balance" read={readAgain} />
    </>,
  );
  await dispatch(redeem());
  expect(log.slice(-4)).toEqual(['REDEEM', 'READ_BALANCE', 'READ_BALANCE_ERROR', 'REDEEM_SUCCESS']);
  expect(readCards).not.toHaveBeenCalled();
  // "Something went wrong" would look as if the action had failed.
  expect(notices.get().toast?.text).toBe('What you see may be out of date.');

  await hide();
  await dispatch(redeem());
  expect(log.slice(-2)).toEqual(['REDEEM', 'REDEEM_SUCCESS']);
});

test.each([
  ['may have been done', { status: 504 }, ['read']],
  ['was refused', { status: 422, body: { success: false } }, ['read']],
  ['never left the device', { status: 0 }, []],
])('after an action that %s, data is reloaded only if it may have changed', async (_, reply, reads) => {
  answer = reply;
  const hide = await draw(<Shows fact="history" read={() => log.push('read')} />);
  await dispatch(redeem());
  expect(log).toEqual(['REDEEM', ...reads, 'REDEEM_ERROR']);
  await hide();
});

test.each<[string, () => unknown]>([
  ['never ends', () => new Promise(() => {})],
  ['throws', () => Promise.reject(new Error('A fault'))],
])('a reload that %s delays the success by a second at most', async (_, read) => {
  const hide = await draw(<Shows fact="history" read={read} />);
  vi.useFakeTimers();
  const redeemed = dispatch(redeem());
  await vi.advanceTimersByTimeAsync(1000);
  expect(log.at(-1)).toBe('REDEEM_SUCCESS');
  await redeemed;
  vi.useRealTimers();
  await hide();
});

test('after an action a list reloads as many rows as it had', async () => {
  let name = 'old';
  let isEmpty = false;
  let isBroken = false;
  const pager = new Pager<string, number>(1, async page => {
    if (isBroken && page > 1) return dispatch(readBalance());
    const rows = isEmpty ? [] : [`${name} ${page}`];
    return { kind: 'ok', data: { rows, next: page < 4 || isEmpty ? page + 1 : null } };
  });
  await pager.refresh();
  await pager.more();
  await pager.more();
  const statuses: string[] = [];
  pager.subscribe(() => statuses.push(pager.get().status));
  const hide = await draw(<Shows fact="vouchers" read={pager.refresh} />);
  name = 'new';
  await dispatch(reloadChanged(['vouchers']));
  expect(pager.get()).toMatchObject({ rows: ['new 1', 'new 2', 'new 3'], hasMore: true });
  // Not "refreshing", because the user didn't pull the list down.
  expect(statuses).toEqual(['reloading', 'ready']);

  isBroken = true;
  notices.set({ toast: null });
  await dispatch(reloadChanged(['vouchers']));
  expect(notices.get().toast?.text).toBe('What you see may be out of date.');
  isBroken = false;

  // The list has become empty, but the platform keeps naming a next page.
  isEmpty = true;
  await dispatch(reloadChanged(['vouchers']));
  expect(pager.get()).toMatchObject({ status: 'ready', rows: [] });
  await hide();
});
