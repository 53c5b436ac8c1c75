import { expect, test } from 'vitest';
import { brandingOf, contrast, darkenUntilReadable, textOn, titleOn } from './colors';

const white = '#ffffff';
const black = '#000000';

test.each([
  ['#11448d', white, [white, white]],
  ['#ffffff', black, [black, black]],
  ['#fff', black, [black, black]],
  ['#ffd500', black, [black, black]],
  ['#ea0b54', black, [white, black]],
  ['#767676', white, [white, black]],
  ['#000000', white, [white, white]],
  ['#11448d70', black, [black, black]],
])('on %s texts are %s and titles %s', (ground, text, title) => {
  expect(textOn(ground)).toBe(text);
  expect(contrast(text, ground)).toBeGreaterThanOrEqual(4.5);
  expect(titleOn(ground)).toEqual(title);
});

test.each(['#ffffff', '#fff', '#ffd500', '#ea0b54', '#00ff00', '#7fb2ff'])(
  '%s is darkened until it can be read on white, and no further',
  color => {
    const shown = contrast(darkenUntilReadable(color), white);
    expect(shown).toBeGreaterThanOrEqual(4.5);
    expect(shown).toBeLessThan(4.9);
  },
);

test.each(['#11448d', '#000000', 'tomato'])('%s stays as it is', color => {
  expect(darkenUntilReadable(color)).toBe(color);
});

test.each([
  ['#FFEB3B', '#FFEB3B'],
  ['##FFEB3B', '#FFEB3B'],
  ['#undefined', black],
  ['#blue', black],
  ['#', black],
])('the bars of a business whose colour is "%s" are %s', (color, bar) => {
  const theme = { id: 1, color_main_hex: color, color_secondary_hex: color, color_grey_hex: '' };
  const { color_main_hex, color_secondary_hex, color_bar_hex } = brandingOf(theme);
  expect(color_bar_hex).toBe(bar);
  for (const shown of [color_main_hex, color_secondary_hex])
    expect(contrast(shown, white)).toBeGreaterThanOrEqual(4.5);
});
