import { SearchModal } from '#/components/dialogs/SearchModal';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { isOn } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { MerchantDetail } from '../records';
import { getMerchantList, searchMerchantList } from '../slices/pay';
import { useMerchantFlow } from './useMerchantFlow';

interface Props {
  businessId: number | string;
  isSearching: boolean;
  /** Called when the search is closed, with or without a chosen merchant. */
  onSearched: () => void;
}

/** The merchants of one business, and a search over the merchants of all. */
export function PayMerchantTab({ businessId, isSearching, onSearched }: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(1, page => dispatch(getMerchantList(businessId, '', page, token)), businessId);
  const { choose, modals } = useMerchantFlow('listed');

  const pickFound = (merchant: MerchantDetail) => {
    onSearched();
    choose(merchant);
  };

  return (
    <>
      <PagedList
        pager={pager}
        keyOf={({ id, business_id }) => id || business_id}
        empty="No merchant found"
        renderRow={merchant => <MerchantRow merchant={merchant} onPay={() => choose(merchant)} />}
      />
      <SearchModal
        visible={isSearching}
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
    <ListRow
      title={name}
      start={
        <Picture source={image_logo_name} transformation="c_fill,h_180,w_180" subject="business" round={52} />
      }
      button={isOn(has_payment) ? { label: 'PAY', 'aria-label': `Pay ${name}`, onPress: onPay } : undefined}
    />
  );
}
