import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { EmptyPage } from '#/components/lists/EmptyList';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useApp } from '#/core/user/appContext';
import { CategoryBars, type Choice } from '../filter/CategoryBars';
import { traitsOf } from '../filter/rules';
import { useTagFilter } from '../filter/useTagFilter';
import { useBusinessMap } from '../map/useBusinessMap';
import type { CategoryNode } from '../records';
import { getBusinessList, getMainCategory } from '../slices/travelMap';
import { contentsOf } from '../tree';

/** Ids in the directory: the travel section, and the category that is selected at first. */
const TRAVEL = 15;
const FIRST = 851;

/** A map of places for travellers. */
export default function TravelMapContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const categories = useLoad(() => dispatch(getMainCategory(TRAVEL, token)));
  return (
    <Screen title="Travel Map" onBack={null} footer={<FooterClose />}>
      <Loaded record={categories}>
        {({ rows }) => (rows[0] ? <Categories categories={rows} first={rows[0]} /> : <Nothing />)}
      </Loaded>
    </Screen>
  );
}

const Nothing = () => <EmptyPage text="No listing found" />;

function Categories({ categories, first }: { categories: CategoryNode[]; first: CategoryNode }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const [chosen, setChosen] = useState<Choice>({ category: FIRST });
  const filter = useTagFilter();

  const category = categories.find(({ id }) => id === chosen.category) ?? first;
  const contents = useLoad(() => dispatch(getBusinessList(category.id, token)), category.id);
  const { parts, businesses } = contentsOf(
    { ...category, all_children: contents.data?.rows ?? [] },
    chosen.part,
  );
  const fitting = filter.narrow(businesses, traitsOf);
  const { map, popUp, isRoute, showAll } = useBusinessMap({
    businesses: fitting,
    picture: category.image_name,
    isAlone: true,
  });

  const choose = (choice: Choice) => {
    setChosen(choice);
    filter.clear();
    showAll();
  };
  return (
    <>
      <CategoryBars categories={categories} parts={parts} chosen={chosen} onChoose={choose} />
      <View style={styles.map}>
        <Loaded record={contents}>{() => (fitting.length || isRoute ? map : <Nothing />)}</Loaded>
      </View>
      {filter.bar}
      {popUp}
      {filter.pickers}
    </>
  );
}

const styles = StyleSheet.create({ map: { flex: 1 } });
