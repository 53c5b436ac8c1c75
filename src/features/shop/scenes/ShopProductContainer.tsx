import { Screen } from '#/components/layout/Screen';
import { Loaded } from '#/components/waiting/Loaded';
import { useApp } from '#/core/appContext';
import type { SceneParams } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { Catalogue } from '../catalogue/Catalogue';
import { readBusiness } from '../slices/readRecords';
import { getSingleShop } from '../slices/shopProduct';

/** The shop of one business, which a list, a merchant, a tile or a link leads to. */
export default function ShopProductContainer({
  selectedBusiness,
  selectedBusinessId,
}: SceneParams['shopProduct']) {
  return selectedBusiness ? (
    <Catalogue business={readBusiness(selectedBusiness)} />
  ) : (
    <FoundShop id={selectedBusinessId ?? ''} />
  );
}

function FoundShop({ id }: { id: number | string }) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const shop = useLoad(() => dispatch(getSingleShop(id, token)), id);
  if (shop.data) return <Catalogue business={shop.data} />;
  return (
    <Screen title="Shop">
      <Loaded record={shop}>{() => null}</Loaded>
    </Screen>
  );
}
