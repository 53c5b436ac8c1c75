import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PagedList } from '#/components/lists/PagedList';
import { Colors } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import type { Outcome } from '#/core/data/operation';
import type { Page } from '#/core/data/page';
import { type Filter, usePager } from '#/core/data/pager';
import type { LoyaltyCard } from '../records';
import { LoyaltyDetailModal } from './LoyaltyDetailModal';
import { LoyaltyList } from './LoyaltyList';

interface Props {
  load: () => Promise<Outcome<Page<LoyaltyCard>>>;
  /** When it changes, the list is loaded again. */
  filter?: Filter;
  onRefresh?: () => void;
}

/** A list of stamp cards. A tap shows the details of a card. */
export function StampCards({ load, filter, onRefresh }: Props) {
  const pager = usePager(1, load, filter);
  const [opened, open] = useState<LoyaltyCard | null>(null);
  useReloadOnChange(['loyalty'], pager.refresh);
  const refresh = () => {
    onRefresh?.();
    return pager.refresh();
  };
  return (
    <View style={styles.ground}>
      <PagedList
        pager={{ ...pager, refresh }}
        empty="No loyalty found"
        renderRow={card => <LoyaltyList item={card} onOpen={open} />}
      />
      {opened && <LoyaltyDetailModal item={opened} onClose={() => open(null)} />}
    </View>
  );
}

const styles = StyleSheet.create({ ground: { flex: 1, backgroundColor: Colors.LIST_GROUND } });
