import { expect, test, vi } from 'vitest';
import type { Dispatch, Outcome } from '#/core/data/operation';
import { addMilestoneTask } from '#/features/chat/requests/milestones';
import { removeOperator } from '#/features/directory/slices/myOperator';
import { userRedeemCode } from '#/features/home/slices/menu';
import { deleteListing } from '#/features/marketplace/slices/marketPlace';
import { removeNextOfKin } from '#/features/profile/requests/nextOfKin';
import { clearCart, removeItem } from '#/features/shop/slices/shopProduct';
import { configureStore } from './store';

type Work = (dispatch: Dispatch) => Promise<Outcome<unknown>>;

const cartOf = (...keys: string[]) => ({ cart: keys.map(key => ({ key, quantity: 1 })), total: 0 });
const balanceOf = (balance: number) => ({ data: { balance } });

test.each<[string, Work, before: object, after: object | number]>([
  [
    'the tasks of a milestone were added',
    addMilestoneTask(7, 101, ['Wood', 'Matches'], 'token'),
    { obj: [{ id: 1, name: 'Wood' }] },
    { obj: ['Wood', 'Matches'].map((name, id) => ({ id, name })) },
  ],
  ['a listing was deleted', deleteListing(7, 'token'), { data: { id: 7 } }, 404],
  ['an operator was removed', removeOperator(7, 'token'), { data: [{ id: 7 }] }, { data: [{ id: 8 }] }],
  ['a friend was removed', removeNextOfKin(7, 'token'), { obj: [{ id: 7 }] }, { obj: [] }],
  ['an item was removed from the cart', removeItem('a', 1, 'token'), cartOf('a', 'b'), cartOf('b')],
  ['the cart was emptied', clearCart(1, 'token'), cartOf('a'), cartOf()],
  ['a code was redeemed', userRedeemCode({ code: 'A' }, 'token'), balanceOf(10), balanceOf(35)],
])(
  'after a lost response the operation reports that %s, but only if a new read confirms it',
  async (_, work, before, after) => {
    const { dispatch } = configureStore();
    const meet = async (later: object | number) => {
      let isOver = false;
      vi.stubGlobal('fetch', async (_url: string, { method }: RequestInit) => {
        if (method !== 'GET') {
          isOver = true;
          throw new TypeError('Failed to fetch');
        }
        const shown = isOver ? later : before;
        return typeof shown === 'number'
          ? Response.json({ success: false }, { status: shown })
          : Response.json({ success: true, ...shown });
      });
      return (await dispatch(work)).kind;
    };
    expect(await meet(after)).toBe('ok');
    expect(await meet(before)).toBe('failed');
    expect(await meet(503)).toBe('failed');
  },
);
