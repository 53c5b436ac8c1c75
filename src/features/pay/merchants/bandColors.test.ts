import { expect, test } from 'vitest';
import { bandColors } from './bandColors';

test.each([
  ['both colours', 'aa0000', '0000bb', ['#0000bb', '#aa0000']],
  ['a main colour only', 'aa0000', '', ['#aa0000', '#aa0000']],
  ['colours that have their "#" already', '#aa0000', '#0000bb', ['#0000bb', '#aa0000']],
  ['a secondary colour only', null, '0000bb', ['#app', '#app']],
  ['"null" for both', 'null', 'null', ['#app', '#app']],
  ['"null" for the main colour', 'null', '0000bb', ['#app', '#app']],
  ['a colour that would make the text unreadable', 'ffffff', '0000bb', ['#0000bb', '#757575']],
  ['"null" for the secondary colour', 'aa0000', 'null', ['#app', '#app']],
])('the colours for a merchant with %s', (_, color_main_hex, color_secondary_hex, colors) => {
  expect(bandColors({ color_main_hex, color_secondary_hex }, '#app')).toEqual(colors);
});
