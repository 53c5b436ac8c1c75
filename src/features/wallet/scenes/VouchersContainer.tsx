import { useState } from 'react';
import { useSearch } from '#/components/fields/useSearch';
import { ALL, CategoryTabs } from '#/components/layout/CategoryTabs';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { TabBar } from '#/components/layout/TabBar';
import { Colors } from '#/components/theme';
import type { Outcome } from '#/core/data/operation';
import type { Page } from '#/core/data/page';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { useContacts } from '../gift/useContacts';
import { type Category, VoucherKind } from '../records';
import { getVoucherCategories } from '../slices/vouchers';
import { HeldVouchers } from '../vouchers/HeldVouchers';
import { Offers } from '../vouchers/Offers';

const kinds = [
  { kind: VoucherKind.grab, name: 'Grab', title: 'Grab Vouchers' },
  { kind: VoucherKind.gift, name: 'Gift', title: 'Gift Vouchers' },
  { kind: VoucherKind.mine, name: 'Mine', title: 'Vouchers' },
] as const;

const noCategories: Outcome<Page<Category>> = { kind: 'ok', data: { rows: [], next: null } };

/** The vouchers that a business offers to grab or to give away, and those that the user has. */
export default function VouchersContainer({
  app_id_value,
  selectedVoucherCategory,
}: SceneParams['vouchers']) {
  const dispatch = useDispatch();
  const { business, token } = useApp();
  const contacts = useContacts();
  const only = kinds.find(({ kind }) => kind === selectedVoucherCategory);
  const [tab, setTab] = useState<(typeof kinds)[number]>(only ?? kinds[0]);
  const [categoryId, setCategoryId] = useState(ALL);
  const { search, button, field } = useSearch();

  const { kind } = tab;
  const categories = useLoad(
    async () =>
      kind === VoucherKind.mine ? noCategories : dispatch(getVoucherCategories(kind, app_id_value, token)),
    kind,
  );

  const select = (selected: typeof tab) => {
    setTab(selected);
    setCategoryId(ALL);
  };

  return (
    <Screen header={null} footer={<FooterClose />}>
      <CollapsingHeader
        title={<Header title={only?.title ?? 'Vouchers'} plain onBack={null} action={button} />}
        bars={
          <>
            {field}
            {!only && <TabBar tabs={kinds} selected={tab} onSelect={select} />}
            {kind !== VoucherKind.mine && (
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
        {kind === VoucherKind.mine ? (
          <HeldVouchers place="list" search={search} />
        ) : (
          <Offers
            businessId={app_id_value || business.id}
            kind={kind}
            categoryId={categoryId}
            search={search}
            contacts={contacts}
            onRefresh={categories.reload}
          />
        )}
      </CollapsingHeader>
    </Screen>
  );
}
