import { expect, test, vi } from 'vitest';
import type { Outcome } from './operation';
import { countedPage, linkedPage, openEndedPage, type Page, skippedPage } from './page';
import { Pager } from './pager';

type PageOutcome = Outcome<Page<string>>;

const page = (next: number | null, ...rows: string[]): PageOutcome => ({ kind: 'ok', data: { rows, next } });
const noResponse: PageOutcome = { kind: 'failed', message: '' };

/** The test sends the platform's responses itself, in any order. */
function platform() {
  const asked: { page: number; answer: (answer: PageOutcome) => Promise<void> }[] = [];
  const load = (number: number) =>
    new Promise<PageOutcome>(resolve => {
      const answer = async (given: PageOutcome) => {
        resolve(given);
        await new Promise(setImmediate);
      };
      asked.push({ page: number, answer });
    });
  return { load, pages: () => asked.map(({ page }) => page), last: () => asked.at(-1)?.answer };
}

test('loads one page at a time and repeats a failed one', async () => {
  const { load, pages, last } = platform();
  const pager = new Pager(1, load);
  pager.restart(load);
  pager.more();
  expect(pages()).toEqual([1]);
  await last()?.(noResponse);
  expect(pager.get().status).toBe('failed');
  pager.refresh();
  expect(pager.get().status).toBe('loading');
  await last()?.(page(2));

  pager.more();
  pager.more();
  await last()?.(noResponse);
  expect(pager.get().status).toBe('moreFailed');
  pager.more();
  await last()?.(page(null));
  pager.more();
  expect(pages()).toEqual([1, 1, 2, 2]);
  expect(pager.get()).toMatchObject({ status: 'ready', hasMore: false });
});

test('an automatic retry keeps showing the failure until the page has arrived', async () => {
  const { load, pages, last } = platform();
  const pager = new Pager(1, load);
  pager.restart(load);
  await last()?.(noResponse);
  pager.retry();
  expect(pager.get().status).toBe('failed');
  await last()?.(page(2, 'a'));

  pager.more();
  await last()?.(noResponse);
  for (const answer of [noResponse, page(null, 'b')]) {
    pager.retry();
    expect(pager.get()).toMatchObject({ status: 'moreFailed', rows: ['a'] });
    await last()?.(answer);
  }
  pager.retry();
  expect(pages()).toEqual([1, 1, 2, 2, 2]);
  expect(pager.get()).toMatchObject({ status: 'ready', rows: ['a', 'b'] });
});

test('reaching the end of the list during a refresh loads the next page after the refresh', async () => {
  const { load, pages, last } = platform();
  const pager = new Pager(1, load);
  pager.restart(load);
  await last()?.(page(2));
  pager.refresh();
  pager.more();
  pager.more();
  expect(pages()).toEqual([1, 1]);
  await last()?.(page(2));
  expect(pages()).toEqual([1, 1, 2]);

  await last()?.(page(3));
  pager.refresh();
  const more = pager.more();
  pager.stop();
  await last()?.(page(2));
  await more;
  expect(pages()).toEqual([1, 1, 2, 1]);
});

test('`all` loads every page, and stops if the platform only sends empty pages', async () => {
  const load = async (number: number) => page(number < 4 ? number + 1 : null, `row ${number}`);
  const pager = new Pager(1, load);
  pager.refresh();
  expect(await Promise.all([pager.all(), pager.more(), pager.all()])).toEqual([true, undefined, true]);
  expect(pager.get().rows).toEqual(['row 1', 'row 2', 'row 3', 'row 4']);

  pager.restart(async number => page(number + 1));
  expect(await pager.all()).toBe(true);
  expect(pager.get().rows).toEqual([]);
});

test('a refresh starts at the first page; if it fails, the old list stays and later pages can be loaded', async () => {
  const { load, pages, last } = platform();
  const pager = new Pager(1, load);
  pager.restart(load);
  await last()?.(page(2));
  pager.refresh();
  expect(pager.get().status).toBe('refreshing');
  await last()?.(noResponse);
  expect(pager.get().status).toBe('ready');
  pager.more();
  await last()?.(page(3));
  pager.refresh();
  await last()?.(page(2));
  pager.more();
  expect(pages()).toEqual([1, 1, 2, 1, 2]);
});

test('after a change of filter the old response is ignored, and later pages have the new filter', async () => {
  const older = platform();
  const newer = platform();
  const pager = new Pager(1, older.load);
  pager.restart(older.load, 'a');
  pager.restart(newer.load, 'ab');
  await older.last()?.(page(7));
  expect(pager.get()).toMatchObject({ status: 'loading', filter: 'ab' });
  await newer.last()?.(page(2));
  pager.more();
  expect(older.pages()).toEqual([1]);
  expect(newer.pages()).toEqual([1, 2]);
});

test('changes made while the first page loads are applied to its rows, but only once', async () => {
  const { load, last } = platform();
  const pager = new Pager(1, load);
  pager.restart(load);
  pager.change(rows => ['new', ...rows]);
  expect(pager.get().rows).toEqual(['new']);
  await last()?.(page(2, 'a', 'b'));
  expect(pager.get().rows).toEqual(['new', 'a', 'b']);

  pager.change(rows => rows.filter(row => row !== 'new'));
  pager.refresh();
  pager.change(rows => rows.filter(row => row !== 'a'));
  await last()?.(page(2, 'new', 'a', 'b'));
  pager.more();
  pager.change(rows => [...rows, 'c']);
  await last()?.(page(null, 'd'));
  expect(pager.get().rows).toEqual(['new', 'b', 'c', 'd']);
});

test('after a stale response an open list loads again', async () => {
  const { load, pages, last } = platform();
  const pager = new Pager(1, load);
  pager.restart(load);
  await last()?.({ kind: 'stale' });
  expect(pager.get().status).toBe('loading');
  await last()?.(page(null, 'a'));
  expect(pager.get()).toMatchObject({ status: 'ready', rows: ['a'] });

  pager.refresh();
  pager.stop();
  await last()?.({ kind: 'stale' });
  expect(pages()).toEqual([1, 1, 1]);
});

test('an exception while loading counts as a failure', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const pager = new Pager(1, () => Promise.reject(new Error('A fault')));
  await pager.refresh();
  expect(pager.get().status).toBe('failed');
});

const paginator = (next_page_url: string | null) => ({ data: ['row'], next_page_url, prev_page_url: null });

test.each<[scheme: string, next: unknown, expected: unknown]>([
  ['counted', countedPage(paginator('https://host/list?page=3'), 2).next, 3],
  ['counted, last', countedPage(paginator(null), 2).next, null],
  ['linked', linkedPage(paginator('https://elsewhere/list?page=3')).next?.text, '/list?page=3'],
  ['linked, last', linkedPage(paginator(null)).next, null],
  ['until an empty page', openEndedPage(['row'], 2).next, 3],
  ['until an empty page, last', openEndedPage([], 2).next, null],
  ['until a short page, last', openEndedPage(['row'], 2, 10).next, null],
  ['skipped, with a row left out', skippedPage(['row'], 4, 2).next, 6],
  ['skipped, last', skippedPage([], 4, 2).next, null],
])('the cursor of the next page: %s', (_scheme, next, expected) => {
  expect(next).toBe(expected);
});
