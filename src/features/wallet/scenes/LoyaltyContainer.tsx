import { useState } from 'react';
import { ALL, CategoryTabs } from '#/components/layout/CategoryTabs';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { Colors } from '#/components/theme';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { StampCards } from '../loyalty/StampCards';
import { getLoyalties, getLoyaltyCategories } from '../slices/loyalty';
import { getMineLoyalties } from '../slices/mineLoyalty';

const ofBusiness = { name: 'Loyalty' };
const mine = { name: 'Mine' };
const tabs = [ofBusiness, mine];

/** The stamp cards of a business and, on another tab, those that the user collects stamps on. */
export default function LoyaltyContainer({ app_id_value }: SceneParams['loyalty']) {
  const dispatch = useDispatch();
  const { business, token } = useApp();
  const [tab, setTab] = useState(ofBusiness);
  const [categoryId, setCategoryId] = useState(ALL);
  const categories = useLoad(() => dispatch(getLoyaltyCategories(app_id_value, token)));
  const businessId = app_id_value || business.id;

  const select = (selected: typeof tab) => {
    setTab(selected);
    setCategoryId(ALL);
  };

  return (
    <Screen header={null} footer={<FooterClose />}>
      <CollapsingHeader
        title={<Header title="Loyalties" plain onBack={null} />}
        bars={
          <>
            <TabBar tabs={tabs} selected={tab} onSelect={select} />
            {tab === ofBusiness && (
              <CategoryTabs
                background={Colors.LIST_GROUND}
                categories={categories.status === 'failed' ? [] : categories.data?.rows}
                selectedId={categoryId}
                onSelect={setCategoryId}
              />
            )}
          </>
        }
      >
        <StampCards
          filter={`${tab.name} ${categoryId}`}
          load={() =>
            dispatch(tab === mine ? getMineLoyalties(token) : getLoyalties(businessId, token, categoryId))
          }
          onRefresh={categories.reload}
        />
      </CollapsingHeader>
    </Screen>
  );
}
