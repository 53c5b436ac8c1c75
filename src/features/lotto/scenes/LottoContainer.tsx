import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { PagedList } from '#/components/lists/PagedList';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { SceneShownContext } from '#/core/navigation/back';
import { useApp } from '#/core/user/appContext';
import { HistoryListItem } from '../history/HistoryListItem';
import { LottoCard } from '../lotteries/LottoCard';
import { getAllLotteries, getUserLottoHistory } from '../slices/lotto';

const tabs = [
  { name: 'Lottery Tickets', Content: Lotteries },
  { name: 'My History', Content: History },
];

/** The open lotteries, and the tickets that the user has bought. */
export default function LottoContainer() {
  const isShown = use(SceneShownContext);
  const [selected, select] = useState(tabs[0]);
  /** The tabs that have been opened. Each one loads when it is first opened, and then stays mounted. */
  const [seen, setSeen] = useState([selected]);
  const show = (tab: (typeof tabs)[number]) => {
    select(tab);
    if (!seen.includes(tab)) setSeen([...seen, tab]);
  };
  return (
    <Screen title="Lotmira" plain>
      <TabBar tabs={tabs} selected={selected} onSelect={show} />
      {seen.map(
        tab =>
          tab && (
            <SceneShownContext key={tab.name} value={isShown && tab === selected}>
              <View style={tab === selected ? styles.part : styles.hidden}>
                <tab.Content />
              </View>
            </SceneShownContext>
          ),
      )}
    </Screen>
  );
}

function Lotteries() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, () => dispatch(getAllLotteries(token)));
  return (
    <PagedList
      pager={pager}
      keyOf={({ lottery_id }) => lottery_id}
      columns={2}
      empty="No lotto found"
      contentStyle={styles.grid}
      renderRow={lotto => <LottoCard lotto={lotto} />}
    />
  );
}

function History() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, () => dispatch(getUserLottoHistory(token)));
  return (
    <PagedList
      pager={pager}
      empty="No history found"
      renderRow={ticket => <HistoryListItem lotto={ticket} />}
    />
  );
}

const styles = StyleSheet.create({
  part: { flex: 1 },
  hidden: { display: 'none' },
  grid: { padding: 10 },
});
