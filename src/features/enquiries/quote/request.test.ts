import { expect, test } from 'vitest';
import { type Addressee, type Entries, emptyRequest, problemOf, requestOf } from './request';

const all: Addressee = { kind: 'matching', hasChoice: false };
const some: Addressee = { kind: 'matching', hasChoice: true };
const [tile, page]: Addressee[] = [{ kind: 'tile' }, { kind: 'page' }] as const;
const written = { name: 'A cake', description: 'For forty' };
const budget = 'Please input your budget of quote request';

test.each<['QUOTE' | 'BID', Addressee | undefined, Partial<Entries>, string | undefined]>([
  ['QUOTE', all, written, 'Please select at least one of the Category, Town or Keyword'],
  ['QUOTE', some, { description: 'For forty' }, 'Please input your name of quote request'],
  ['QUOTE', tile, { name: 'A cake' }, 'Please input a message'],
  ['QUOTE', page, { ...written, dateFrom: '2026-12-24' }, 'Please select date to'],
  ['QUOTE', page, written, undefined],
  ['BID', all, {}, 'Please complete all fields'],
  ['BID', some, {}, undefined],
  ['BID', tile, { name: 'A cake' }, undefined],
  ['BID', tile, { budget: 'abc' }, budget],
  ['QUOTE', page, { ...written, name: '  ' }, 'Please input your name of quote request'],
  ['BID', tile, { name: '  ' }, 'Please complete all fields'],
  ['BID', tile, { ...written, budget: '-5' }, budget],
  ['BID', page, written, budget],
  ['BID', page, { budget: '250' }, undefined],
])('the error for a %s to %o with %o', (kind, addressee, entries, problem) => {
  expect(problemOf(kind, { ...emptyRequest, ...entries }, addressee as Addressee)).toBe(problem);
});

test("dates and budgets are sent in the platform's format", () => {
  const entries = {
    ...emptyRequest,
    ...written,
    budget: '250',
    dateFrom: '2021-04-05',
    dateTo: '2021-04-06',
  };
  expect(requestOf('BID', entries, { business_id: 7 })).toEqual({
    type: 'BID',
    ...written,
    business_id: 7,
    date_from: 'Mon, 05 April',
    date_to: 'Tue, 06 April, 2021',
    budget: '250.00',
  });
  expect(requestOf('BID', emptyRequest, {}).budget).toBe('0.00');
  expect(requestOf('QUOTE', emptyRequest, {})).not.toHaveProperty('budget');
});
