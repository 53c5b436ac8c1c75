import { StyleSheet, View } from 'react-native';
import { BlankPicture } from '#/components/artwork/BlankPicture';
import { Button } from '#/components/Button';
import { PagedList } from '#/components/PagedList';
import { Picture } from '#/components/Picture';
import { SearchModal } from '#/components/SearchModal';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import { useApp } from '#/core/appContext';
import { usePager } from '#/core/pager';
import { useDispatch, useSlice } from '#/core/store';
import type { MerchantDetail } from '../records';
import { getMerchantList, searchMerchantList } from '../slices/pay';
import { useMerchantFlow } from './useMerchantFlow';

interface Props {
  businessId: number | string;
  isSearching: boolean;
  /** The search was ended, by a choice or without one. */
  onSearched: () => void;
}

/** The merchants of a business, and the search among all. */
export function PayMerchantTab({ businessId, isSearching, onSearched }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { merchantList, searchMerchantResult } = useSlice('pay');
  const pager = usePager(1, page => dispatch(getMerchantList(businessId, page, token)), businessId);
  const { choose, modals } = useMerchantFlow('Pay Merchant');

  const pickFound = (merchant: MerchantDetail) => {
    onSearched();
    choose(merchant);
  };

  return (
    <>
      <PagedList
        rows={merchantList}
        pager={pager}
        keyOf={({ id, business_id }) => id ?? business_id}
        empty="No merchant found"
        renderRow={merchant => <MerchantRow merchant={merchant} onPay={() => choose(merchant)} />}
      />
      <SearchModal
        visible={isSearching}
        items={searchMerchantResult}
        search={(text, page) => dispatch(searchMerchantList(text, page, token))}
        onPick={pickFound}
        onClose={onSearched}
      />
      {modals}
    </>
  );
}

function MerchantRow({ merchant, onPay }: { merchant: MerchantDetail; onPay: () => void }) {
  const { name, image_logo_name, has_payment } = merchant;
  return (
    <View role="listitem" aria-label={name} style={styles.row}>
      <Picture
        source={image_logo_name}
        transformation="c_fill,h_180,w_180"
        fallback={<BlankPicture subject="business" />}
        style={styles.logo}
      />
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      {Boolean(has_payment) && <Button label="PAY" kind="primary" onPress={onPay} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderBottomWidth: 1,
    borderBottomColor: Colors.GREY_1,
  },
  logo: { width: 52, height: 52, borderRadius: 26 },
  name: { flex: 1, fontSize: 16, lineHeight: 21 },
});
