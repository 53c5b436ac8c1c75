import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '#/components/IconButton';
import { FooterButton } from '#/components/layout/FooterButton';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useDispatch } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { usePrice } from '#/core/user/usePrice';
import { openCheckout } from '#/features/checkout';
import type { ListingProduct } from '../records';
import { getProductAccountDetail } from '../slices/listingDetails';
import { linesOf, type Quantities, step, totalOf } from './products';
import { listIn, type TabProps } from './tab';

/** The products that the business sells, with the quantities to buy. */
export function ProductsTab({ detail }: TabProps) {
  const dispatch = useDispatch();
  const { token, business } = useApp();
  const isStillHere = useStillHere();
  const [quantities, setQuantities] = useState<Quantities>({});
  const list = listIn(detail, ({ products }) => products);
  const lines = linesOf(list.rows, quantities);
  const price = usePrice();

  const change = (product: ListingProduct, by: 1 | -1) => {
    const changed = step(product, quantities, by);
    if (typeof changed === 'string') notify.alert('Error', changed);
    else setQuantities(changed);
  };
  const [goToCheckout, isBusy] = useSubmit(async () => {
    const outcome = await dispatch(getProductAccountDetail(lines, token));
    if (outcome.kind !== 'ok' || !isStillHere()) return;
    openCheckout({ title: 'Products', productType: 'listing_product', product: lines, cart: outcome.data });
  });

  return (
    <>
      <PagedList
        pager={list}
        empty="No product found"
        renderRow={product => (
          <ProductRow
            product={product}
            quantity={lines.find(({ id }) => id === product.id)?.quantity ?? 0}
            onChange={by => change(product, by)}
          />
        )}
      />
      {list.rows.length > 0 && (
        <>
          <View style={[styles.total, { backgroundColor: business.color_main_hex }]}>
            <Text style={styles.totalLabel}>Total</Text>
            <Text aria-live="polite" style={styles.totalAmount}>
              {price(totalOf(list.rows, lines))}
            </Text>
          </View>
          <FooterButton label="CONTINUE TO CHECKOUT" disabled={!lines.length} onPress={goToCheckout} />
        </>
      )}
      <SpinnerOverlay loadingStatus={isBusy} />
    </>
  );
}

interface RowProps {
  product: ListingProduct;
  quantity: number;
  onChange: (by: 1 | -1) => void;
}

function ProductRow({ product, quantity, onChange }: RowProps) {
  const { name, description, amount, image_name } = product;
  const price = usePrice();
  return (
    <View role="listitem" aria-label={name} style={styles.row}>
      <Picture
        source={image_name}
        transformation="c_fill,h_200,w_200"
        extension=".png"
        subject="listing"
        style={styles.picture}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.price}>{price(amount)}</Text>
        <Text numberOfLines={2} style={styles.description}>
          {description}
        </Text>
      </View>
      <View style={styles.stepper}>
        <Text aria-live="polite" style={styles.quantity}>
          {quantity}
        </Text>
        <View style={styles.buttons}>
          <IconButton icon={Minus} size={20} label={`Less ${name}`} onPress={() => onChange(-1)} />
          <IconButton icon={Plus} size={20} label={`More ${name}`} onPress={() => onChange(1)} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: '#C4C4C2',
  },
  picture: { width: 64, height: 64, borderRadius: 10 },
  texts: { flex: 1 },
  name: { ...CommonStyles.heeboMedium, fontSize: 16, lineHeight: 22 },
  price: { ...CommonStyles.heeboBold, fontSize: 13, lineHeight: 19, color: Colors.PRIMARY_COLOR },
  description: { fontSize: 12, lineHeight: 17, color: '#6B6B69' },
  stepper: { alignItems: 'center' },
  quantity: {
    ...CommonStyles.heeboBold,
    minWidth: 58,
    height: 32,
    borderRadius: 4,
    overflow: 'hidden',
    fontSize: 18,
    lineHeight: 32,
    textAlign: 'center',
    color: Colors.GREY_3,
    backgroundColor: Colors.GROUND,
  },
  buttons: { flexDirection: 'row' },
  total: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    marginHorizontal: 16,
    marginVertical: 10,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 10,
  },
  totalLabel: { ...CommonStyles.heeboBold, fontSize: 18, color: Colors.WHITE },
  totalAmount: { ...CommonStyles.heeboMedium, flexShrink: 1, fontSize: 17, color: Colors.WHITE },
});
