import { act, create } from 'react-test-renderer';
import { beforeAll, expect, test, vi } from 'vitest';
import { type PagerView, usePager } from '#/core/data/pager';
import { usePastEmptyPages } from './usePastEmptyPages';

type Pages = Record<number, string[]>;

let pager: PagerView<string>;
const asked: number[] = [];

function List({ pages, isEndless }: { pages: Pages; isEndless?: boolean }) {
  pager = usePager(1, async page => {
    asked.push(page);
    await new Promise(setImmediate);
    return {
      kind: 'ok',
      data: { rows: pages[page] ?? [], next: isEndless || pages[page + 1] ? page + 1 : null },
    };
  });
  usePastEmptyPages(pager.status, new Set(pager.rows).size, pager.more);
  return null;
}

async function open(pages: Pages, isEndless?: boolean) {
  asked.length = 0;
  await act(async () => {
    create(<List pages={pages} isEndless={isEndless} />);
  });
  await settle();
}

const settle = () =>
  act(async () => {
    for (let turn = 0; turn < 100; turn += 1) await new Promise(setImmediate);
  });

beforeAll(() => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
});

test('loads further pages until one has new rows', async () => {
  await open({ 1: [], 2: [], 3: ['a', 'b'], 4: ['a', 'b'], 5: ['c'], 6: ['d'] });
  expect(asked).toEqual([1, 2, 3]);
  await act(pager.more);
  await settle();
  expect(asked).toEqual([1, 2, 3, 4, 5]);
  await act(pager.refresh);
  await settle();
  expect(asked.slice(5)).toEqual([1]);
});

test('stops after some empty pages if none is reported as the last', async () => {
  await open({}, true);
  expect(asked.length).toBeLessThan(30);
  expect(pager.status).toBe('ready');
});
