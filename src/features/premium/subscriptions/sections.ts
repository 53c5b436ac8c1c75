import type { SubscriptionItem } from '../records';

/** One list shows both kinds, each below its heading. */
export interface SectionRow {
  id: string;
  heading?: string;
  /** In the place of subscriptions. */
  note?: string;
  subscription?: SubscriptionItem;
}

interface ListPage {
  rows: SubscriptionItem[];
  premium: SubscriptionItem[];
}

const listed = (items: SubscriptionItem[], section: string): SectionRow[] =>
  items.map(subscription => ({ id: `${section} ${subscription.id}`, subscription }));

/** Later pages only go on with the others. */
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
