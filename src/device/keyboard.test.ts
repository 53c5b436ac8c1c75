import { expect, test, vi } from 'vitest';

test.each([
  ['a mouse', 'hover', 'fine', true],
  ['a finger', 'none', 'coarse', false],
  ['a finger on many Samsung phones', 'hover', 'coarse', false],
])('%s (hover: %s, pointer: %s) means a hardware keyboard: %s', async (_name, hover, pointer, hasOne) => {
  const isTrue = (feature: string) => [`(hover: ${hover})`, `(pointer: ${pointer})`].includes(feature);
  vi.stubGlobal('matchMedia', (query: string) => ({ matches: query.split(' and ').every(isTrue) }));
  vi.resetModules();
  const { hasHardwareKeyboard } = await import('./keyboard');
  vi.unstubAllGlobals();
  expect(hasHardwareKeyboard).toBe(hasOne);
});
