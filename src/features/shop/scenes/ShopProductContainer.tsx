import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { Loader } from '#/components/waiting/Loader';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { Catalogue } from '../catalogue/Catalogue';
import { readBusiness } from '../slices/readRecords';
import { getSingleShop } from '../slices/shopProduct';

/** The shop of one business, opened from a list, a merchant, a tile or a link. */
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
  /** The platform's reason why it has refused the shop, which may have been removed. */
  const [refusal, setRefusal] = useState<string>();
  const shop = useLoad(async () => {
    const outcome = await dispatch(getSingleShop(id, token));
    setRefusal(outcome.kind === 'refused' ? outcome.message : undefined);
    return outcome;
  }, id);
  if (shop.data) return <Catalogue business={shop.data} />;
  return (
    <Screen title="Shop" contentStyle={styles.place}>
      {shop.status === 'failed' ? <TryAgain text={refusal} onPress={shop.reload} /> : <Loader />}
    </Screen>
  );
}

const styles = StyleSheet.create({ place: { justifyContent: 'center' } });
