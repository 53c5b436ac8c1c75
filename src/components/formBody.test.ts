import { expect, test } from 'vitest';
import { formBody } from './formBody';

test.each(['3f2a-77.b_c~d', 'eyJh/bGci:Oi@JI', 'a+b c&d=e%20', 'Größe #1'])(
  '"%s" arrives as it was',
  token => {
    const received = new URLSearchParams(formBody({ token, other: '1' }));
    expect(Object.fromEntries(received)).toEqual({ token, other: '1' });
  },
);

test('a token without special characters goes out unchanged', () => {
  expect(formBody({ token: 'eyJh/bGci.Oi-JI_==' })).toBe('token=eyJh/bGci.Oi-JI_==');
});
