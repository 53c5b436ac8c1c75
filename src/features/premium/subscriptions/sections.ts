import type { SubscriptionItem } from '../records';

/** A row of the list that shows premium and other subscriptions, each under a heading. */
export interface SectionRow {
  id: string;
  heading?: string;
  /** A text for a section without subscriptions. */
  note?: string;
  subscription?: SubscriptionItem;
}

interface ListPage {
  rows: SubscriptionItem[];
  premium: SubscriptionItem[];
}

const listed = (items: SubscriptionItem[], section: string): SectionRow[] =>
  items.map(subscription => ({ id: `${section} ${subscription.id}`, subscription }));

/** Only the first page has headings and premium subscriptions. Later pages continue the section "OTHER". */
export function sectionRows({ rows, premium }: ListPage, page: number): SectionRow[] {
  const others = listed(rows, 'other');
  if (page > 1) return others;
  return [
    { id: 'premium', heading: 'PREMIUM MEMBER' },
    ...(premium.length ? listed(premium, 'premium') : [{ id: 'none', note: 'No subscription found' }]),
    ...(others.length ? [{ id: 'other', heading: 'OTHER' }] : []),
    ...others,
  ];
}
