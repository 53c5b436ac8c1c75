import { expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { deleteIdentifier, getIdentifiers, linkIdentifier } from './requests';

const { dispatch } = configureStore();
const answer = (body: object) => vi.stubGlobal('fetch', async () => Response.json(body));

test('linking and removing a card works unless the platform refuses it', async () => {
  for (const work of [deleteIdentifier(7, null), linkIdentifier('A & B', null)]) {
    answer({ message: 'Done' });
    expect(await dispatch(work)).toEqual({ kind: 'ok', data: 'Done' });
    answer({ success: false, message: 'Not yours' });
    expect(await dispatch(work)).toMatchObject({ kind: 'refused', message: 'Not yours' });
  }
});

test.each([{ data: null }, { data: { data: null } }, { data: { data: [] }, success: true }])(
  'the response %j means that no card is linked',
  async body => {
    answer(body);
    expect(await dispatch(getIdentifiers(1, null))).toEqual({ kind: 'ok', data: { rows: [], next: null } });
  },
);
