import { StyleSheet, View } from 'react-native';
import { PagedList } from '#/components/lists/PagedList';
import { Colors } from '#/components/theme';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import type { PhoneContact } from '#/device/contacts';
import type { OfferKind } from '../records';
import { getVouchers } from '../slices/vouchers';
import { useNameSearch } from './useNameSearch';
import { useOffer } from './useOffer';
import { VoucherCard } from './VoucherCard';

interface Props {
  businessId: number;
  kind: OfferKind;
  /** If it is missing, all categories are shown. */
  categoryId?: number;
  search?: string;
  /** The contacts that can receive a gift, from `useContacts()`. */
  contacts: PhoneContact[];
  onRefresh?: () => void;
  /** The text for an empty list. */
  empty?: string;
}

/** The vouchers of a business to grab or to give away. */
export function Offers({
  businessId,
  kind,
  categoryId = 0,
  search = '',
  contacts,
  onRefresh,
  empty = 'No vouchers found',
}: Props) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const pager = usePager(
    1,
    page => dispatch(getVouchers(businessId, kind, token, categoryId, page)),
    `${businessId} ${kind} ${categoryId}`,
  );
  const found = useNameSearch(pager, search);
  const { open, modals } = useOffer(kind, contacts);
  const refresh = () => {
    onRefresh?.();
    return pager.refresh();
  };
  return (
    <View style={styles.ground}>
      <PagedList
        pager={{ ...found, refresh }}
        empty={empty}
        renderRow={offer => <VoucherCard item={offer} onOpen={open} />}
      />
      {modals}
    </View>
  );
}

const styles = StyleSheet.create({ ground: { flex: 1, backgroundColor: Colors.LIST_GROUND } });
