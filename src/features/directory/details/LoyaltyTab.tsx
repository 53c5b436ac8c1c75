import { useState } from 'react';
import { PagedList } from '#/components/lists/PagedList';
import type { LoyaltyCard } from '#/features/wallet';
import { LoyaltyDetailModal, LoyaltyList } from '#/features/wallet/widgets';
import { listIn, type TabProps } from './tab';

/** The stamp cards of the business. */
export function LoyaltyTab({ detail }: TabProps) {
  const [opened, open] = useState<LoyaltyCard | null>(null);
  return (
    <>
      <PagedList
        pager={listIn(detail, ({ loyalties }) => loyalties)}
        empty="No loyalty found"
        renderRow={card => <LoyaltyList item={card} onOpen={open} />}
      />
      {opened && <LoyaltyDetailModal item={opened} onClose={() => open(null)} />}
    </>
  );
}
