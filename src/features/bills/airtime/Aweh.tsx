import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme';
import type { PagerView } from '#/core/data/pager';
import { textOf } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { AirtimeVoucher } from '../records';

interface Props {
  pager: PagerView<AirtimeVoucher>;
  onBuy: (voucher: AirtimeVoucher) => void;
}

/** The vouchers of one operator. */
export const Aweh = ({ pager, onBuy }: Props) => (
  <PagedList
    pager={pager}
    keyOf={({ code }) => code}
    empty="No airtime voucher found"
    renderRow={voucher => <VoucherRow voucher={voucher} onBuy={() => onBuy(voucher)} />}
  />
);

function VoucherRow({ voucher, onBuy }: { voucher: AirtimeVoucher; onBuy: () => void }) {
  const { selectedCountry } = useApp();
  const { desc, price, message, image_name } = voucher;
  return (
    <ListRow
      title={desc}
      detail={`${selectedCountry?.currency_symbol ?? ''} $${textOf(price)}`}
      start={
        <Picture
          source={image_name}
          transformation="c_fill,h_200,w_200"
          extension=".png"
          fallback={
            <LinearGradient
              colors={[Colors.ACCENT_DARK, Colors.ACCENT]}
              start={left}
              end={right}
              style={styles.blank}
            />
          }
          style={styles.picture}
        />
      }
      button={{ label: 'BUY', 'aria-label': `Buy ${desc}`, onPress: onBuy }}
    >
      <Text numberOfLines={2} style={styles.message}>
        {message}
      </Text>
    </ListRow>
  );
}

const left = { x: 0, y: 0 };
const right = { x: 1, y: 0 };

const styles = StyleSheet.create({
  picture: { width: 64, height: 64, borderRadius: 8 },
  blank: { width: '100%', height: '100%' },
  message: { fontSize: 13, lineHeight: 18, color: Colors.GREY_3 },
});
