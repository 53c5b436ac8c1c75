import dayjs from 'dayjs';
import { readAmount } from '#/core/formats/money';
import type { QuoteBidRequest, RequestKind } from '../records';

/** What the user enters in any request. Dates are "2021-02-28", or empty. */
export const emptyRequest = { name: '', description: '', budget: '', dateFrom: '', dateTo: '' };
export type Entries = typeof emptyRequest;

/** The recipient: all matching businesses, the business of a tile, or the business of a page. */
export type Addressee = { kind: 'matching'; hasChoice: boolean } | { kind: 'tile' } | { kind: 'page' };

export const writtenDate = (date: string): string => dayjs(date).format('ddd, DD MMMM, YYYY');

/** A text of only spaces counts as empty. */
const withoutBlanks = (entries: Entries): Entries => ({
  ...entries,
  name: entries.name.trim(),
  description: entries.description.trim(),
  budget: entries.budget.trim(),
});

/** The error message if a request can't be sent yet. */
export function problemOf(kind: RequestKind, entries: Entries, addressee: Addressee): string | undefined {
  const { name, description, budget, dateFrom, dateTo } = withoutBlanks(entries);
  const isChosen = addressee.kind === 'matching' && addressee.hasChoice;
  if (kind === 'BID') {
    const needsBudget = addressee.kind === 'page';
    if (!needsBudget && !isChosen && !name && !description && !budget) return 'Please complete all fields';
    const isBudget = budget ? (readAmount(budget) ?? -1) >= 0 : !needsBudget;
    return isBudget ? undefined : 'Please input your budget of quote request';
  }
  if (addressee.kind === 'matching' && !isChosen)
    return 'Please select at least one of the Category, Town or Keyword';
  if (!name) return 'Please input your name of quote request';
  if (!description) return 'Please input a message';
  if (dateFrom && !dateTo) return 'Please select date to';
}

/** The request in the platform's format: the first date has no year. */
export function requestOf(
  type: RequestKind,
  entries: Entries,
  to: Partial<QuoteBidRequest>,
): QuoteBidRequest {
  const { name, description, budget, dateFrom, dateTo } = withoutBlanks(entries);
  return {
    type,
    name,
    ...to,
    description,
    date_from: dateFrom ? dayjs(dateFrom).format('ddd, DD MMMM') : null,
    date_to: dateTo ? writtenDate(dateTo) : null,
    ...(type === 'BID' && { budget: (readAmount(budget) ?? 0).toFixed(2) }),
  };
}
