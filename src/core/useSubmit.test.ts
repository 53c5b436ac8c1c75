import { expect, test, vi } from 'vitest';
import { notices } from './notify';
import { oneAtATime } from './useSubmit';

test('a second tap does nothing until the first submission has ended, even badly', async () => {
  const ends: (() => void)[] = [];
  const pay = vi.fn(() => new Promise<void>((_, reject) => ends.push(() => reject(new Error('lost')))));
  const busy = vi.fn();
  const submit = oneAtATime(pay, busy);

  const first = submit();
  await submit();
  expect(pay).toHaveBeenCalledOnce();
  ends[0]?.();
  await first;
  expect(notices.get().dialogs).toMatchObject([{ message: 'Something went wrong' }]);
  expect(busy.mock.calls).toEqual([[true], [false]]);

  submit();
  expect(pay).toHaveBeenCalledTimes(2);
});
