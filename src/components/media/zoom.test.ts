import { expect, test } from 'vitest';
import { NOT_ZOOMED, pinch, toggle } from './zoom';

const frame = { width: 400, height: 800 };
const middle = { x: 0, y: 0 };

test('a pinch keeps the same point of the picture under the fingers', () => {
  const at = { x: 100, y: -200 };
  const zoomed = pinch(NOT_ZOOMED, 2, at, at, frame);
  expect(zoomed).toEqual({ scale: 2, x: -100, y: 200 });
  // The same point of the picture lies at `at` before and after the zoom.
  expect((at.x - zoomed.x) / zoomed.scale).toBe(100);
  expect(pinch(zoomed, 1, at, { x: 150, y: -200 }, frame)).toEqual({ scale: 2, x: -50, y: 200 });
});

test('the picture always fills its frame, and grows to five times its size at most', () => {
  expect(pinch(NOT_ZOOMED, 2, middle, { x: 900, y: -900 }, frame)).toEqual({ scale: 2, x: 200, y: -400 });
  expect(pinch(NOT_ZOOMED, 0.2, middle, middle, frame)).toEqual(NOT_ZOOMED);
  expect(pinch(NOT_ZOOMED, 50, middle, middle, frame).scale).toBe(5);
});

test('a second double tap shows the whole picture again', () => {
  const near = toggle(NOT_ZOOMED, { x: 40, y: 0 }, frame);
  expect(near.scale).toBe(2.5);
  expect(toggle(near, { x: -100, y: 30 }, frame)).toEqual(NOT_ZOOMED);
});
