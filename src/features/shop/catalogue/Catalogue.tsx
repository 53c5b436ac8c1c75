import Info from 'lucide-react-native/icons/info';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Phone from 'lucide-react-native/icons/phone';
import { useEffect, useState } from 'react';
import { ActionSheet } from '#/components/dialogs/ActionSheet';
import { ALL } from '#/components/layout/CategoryTabs';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { MediaViewer } from '#/components/media/MediaViewer';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useLoad, withRetry } from '#/core/data/useLoad';
import { useDraft } from '#/core/forms/draft';
import { useSubmit } from '#/core/forms/useSubmit';
import { links, openUrlOrAlert } from '#/core/navigation/links';
import { useShown } from '#/core/navigation/useShown';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { coverIndex, type MediaItem, viewerMediaOf } from '#/core/platform/mediaItem';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { useChatStart } from '#/features/inbox';
import { BusinessInfoModal } from '../BusinessInfoModal';
import { businessIdOf } from '../business';
import { quantityOf } from '../cart/Cart';
import { CartBar, costLine } from '../cart/CartBar';
import { CartModal } from '../cart/CartModal';
import { OrderModal } from '../cart/OrderModal';
import { type Order, orderFromLine, orderOf } from '../cart/order';
import { useCart } from '../cart/useCart';
import { DeliveryModal } from '../delivery/DeliveryModal';
import { newPurchase, noDelivery } from '../delivery/rules';
import type { CartLine, CatalogueProduct, ShopBusiness } from '../records';
import { getProductCategories, getProductList } from '../slices/shopProduct';
import { ProductRow } from './ProductRow';
import { ShopBars, ShopTitle } from './ShopHeader';

/** The shop of one business, from its products to checkout. */
export function Catalogue({ business }: { business: ShopBusiness }) {
  const dispatch = useDispatch();
  const { token, selectedCountry } = useApp();
  const businessId = businessIdOf(business);
  const [cart, cartState] = useCart(businessId);
  const [category, setCategory] = useState(ALL);
  const { values: delivery, change: setDelivery } = useDraft(`delivery ${businessId}`, noDelivery);
  const [dialog, setDialog] = useState<'menu' | 'info' | 'cart' | 'delivery' | null>(null);
  const [order, setOrder, closeOrder] = useShown<Order>();
  const [viewed, setViewed] = useState<MediaItem[] | null>(null);
  const [startChat, isStartingChat] = useChatStart({ defaultText: 'Hi' });
  const close = () => setDialog(null);

  // The draft keeps the choices for the delivery until the cart is empty: then it was paid or cleared.
  const isEmpty = cartState.status === 'ready' && !cartState.cart.length;
  useEffect(() => {
    if (isEmpty) setDelivery(newPurchase);
  }, [isEmpty, setDelivery]);

  const categories = useLoad(() => dispatch(getProductCategories(businessId, token)));
  const requestProducts = (category: number, search: string, page: number) =>
    dispatch(getProductList({ business_id: businessId, category: category || '', search }, page, token));
  const products = usePager(1, page => requestProducts(category, '', page), category);

  /** Opens the order dialog. A product without options starts with its quantity in the cart: wait for that. */
  const [open, isOpening] = useSubmit(async (product: CatalogueProduct) => {
    if (!product.additional_options) await cart.settled();
    setOrder(orderOf(product, cart.get().cart));
  });
  const add = (product: CatalogueProduct) => {
    if (cart.canAddOne(product)) cart.addOne(product);
    else open(product);
  };

  /** Turns a line of the cart into an order. If its product isn't loaded yet, searches for it by name. */
  const getOrder = async (line: CartLine) => {
    const isOrdered = ({ id }: CatalogueProduct) => sameId(id, line.product_id);
    let product = products.rows.find(isOrdered);
    if (!product) {
      const outcome = await requestProducts(ALL, line.name, 1);
      if (outcome.kind !== 'ok') return;
      product = outcome.data.rows.find(isOrdered);
    }
    if (product) return orderFromLine(product, line);
    notify.alert('Error', ERROR_MESSAGE);
  };

  const [goToDelivery, isSettling] = useSubmit(async () => {
    // Starts with the saved addresses, if there are any.
    setDelivery({ isNewAddress: false });
    const lines = await cart.read();
    if (lines?.length) setDialog('delivery');
  });

  const { primary_contact_number } = business;
  const number = primary_contact_number?.value;
  const actions = [
    { label: 'Chat', icon: MessageCircle, onPress: () => startChat({ business: businessId }) },
    ...(number ? [{ label: 'Call', icon: Phone, onPress: () => openUrlOrAlert(links.call(number)) }] : []),
    { label: 'Info', icon: Info, onPress: () => setDialog('info') },
  ];

  return (
    <Screen
      header={null}
      isBusy={isOpening || isSettling || isStartingChat}
      footer={
        <>
          <CartBar
            cart={cart}
            cartState={cartState}
            costs={[costLine(cartState, `${selectedCountry?.currency_symbol ?? ''} `)]}
            onShow={() => setDialog('cart')}
          />
          <FooterButton label="CONTINUE" disabled={!cartState.cart.length} onPress={goToDelivery} />
        </>
      }
    >
      <CollapsingHeader
        title={<ShopTitle business={business} onMore={() => setDialog('menu')} />}
        bars={
          <ShopBars
            business={business}
            categories={categories.status === 'loading' ? null : (categories.data?.rows ?? [])}
            selectedId={category}
            onSelect={setCategory}
          />
        }
      >
        <PagedList
          pager={withRetry(products, categories)}
          empty="No products found"
          renderRow={product => (
            <ProductRow
              product={product}
              quantity={quantityOf(cartState, product)}
              onOpen={() => open(product)}
              onAdd={() => add(product)}
              onView={() => setViewed(product.media)}
            />
          )}
        />
      </CollapsingHeader>

      <ActionSheet visible={dialog === 'menu'} label={business.name} actions={actions} onClose={close} />
      {dialog === 'info' && <BusinessInfoModal business={business} onClose={close} />}
      {dialog === 'cart' && (
        <CartModal
          cart={cart}
          cartState={cartState}
          delivery={delivery}
          next="CONTINUE"
          onNext={goToDelivery}
          getOrder={getOrder}
          onEdit={setOrder}
          onClose={close}
        />
      )}
      {dialog === 'delivery' && (
        <DeliveryModal
          businessId={businessId}
          cart={cart}
          cartState={cartState}
          delivery={delivery}
          onChange={setDelivery}
          getOrder={getOrder}
          onEdit={setOrder}
          onClose={close}
        />
      )}
      {order && <OrderModal cart={cart} start={order} onClose={closeOrder} />}
      <MediaViewer
        visible={viewed !== null}
        media={viewerMediaOf(viewed ?? [])}
        start={coverIndex(viewed ?? [])}
        onClose={() => setViewed(null)}
      />
    </Screen>
  );
}
