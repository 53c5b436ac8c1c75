import { expect, test } from 'vitest';
import { formatPhotoUrl } from './cdnUrl';

test.each([
  ['{"url":"https://example.com/selma.png","name":"selma"}', 'https://example.com/selma.png'],
  ['{"name":"selma"}', ''],
  ['null', ''],
  ['selma.png', ''],
])('the address of the photo %s is "%s"', (text, url) => {
  expect(formatPhotoUrl(text)).toBe(url);
});
