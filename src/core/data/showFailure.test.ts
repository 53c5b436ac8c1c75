import { expect, test } from 'vitest';
import { withAdvice } from './showFailure';

test.each([
  ['Something went wrong', 'Something went wrong.\nCheck first.'],
  ['The shop is closed.', 'The shop is closed.\nCheck first.'],
  ['Sorry!', 'Sorry!\nCheck first.'],
])('advice after the message %o', (message, text) => {
  expect(withAdvice({ message }, 'Check first.')).toBe(text);
});
