import { expect, test } from 'vitest';
import { readMessage } from './readRecords';
import type { ChatMessage } from './records';

test('the amount that premium members save keeps its format', () => {
  const grab_voucher = { id: 1, value_premium_save: '15.50' };
  const message = readMessage({ type: 'GRAB_VOUCHER', grab_voucher } as ChatMessage);
  expect(message.grab_voucher?.value_premium_save).toBe('15.50');
});
