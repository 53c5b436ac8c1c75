import { expect, test } from 'vitest';
import { notices, notify } from './notify';

test('an alert that is already open is not shown twice, and closing it resolves both calls', async () => {
  const reads = ['Server Error', 'Server Error', 'No such town'].map(text => notify.alert('Error', text));
  const open = () => notices.get().dialogs.map(({ message }) => message);
  expect(open()).toEqual(['Server Error', 'No such town']);
  notices.get().dialogs[0]?.close('ok');
  await Promise.all(reads.slice(0, 2));
  notify.alert('Error', 'Server Error');
  expect(open()).toEqual(['No such town', 'Server Error']);
});
