import { expect, test } from 'vitest';
import { paramsOf, postOf, startOf } from './shell';

test.each([
  [
    { payPage: 4, value_id: 17, selectedPayTab: 2 },
    { tab: 4, appId: 17, position: 2 },
  ],
  [
    { walletPage: 3, showQuerlsTransaction: 4 },
    { tab: 3, position: 4 },
  ],
  [{ inboxPage: 2 }, { tab: 2 }],
  [
    { feedPage: 1, value_id: 'feedId/42' },
    { tab: 1, appId: 'feedId/42' },
  ],
  // A deep link starts on the home tab, which then opens the destination.
  [{ wallet: true, value_id: '9' }, { tab: 0 }],
] as const)('finds the tab to start on for %o', (params, shown) => {
  expect(startOf(params)).toEqual(shown);
});

test.each([
  { tab: 1, appId: 9 },
  { tab: 2, position: 1 },
  { tab: 3, position: 1 },
  { tab: 4, appId: 9, position: 2 },
] as const)('a scene above the main screen can return to %o', shown => {
  expect(startOf(paramsOf({ to: 'tab', ...shown }))).toEqual(shown);
});

test('reads the id of a post after "feedId" in a link', () => {
  expect(postOf('feedId/42')).toBe(42);
  expect(postOf('1716/feedId/42?from=chat')).toBe(42);
  expect(postOf('feedId/latest')).toBeUndefined();
  expect(postOf(50)).toBeUndefined();
  expect(postOf(undefined)).toBeUndefined();
});
