/*
 * Serves the shops: searching businesses and products, keeping favourites and addresses, filling
 * carts and preparing them for checkout. Shops come from the merchants in the state, products are
 * generated on demand, and the cart logic lives in its own module; the routes here find the shop,
 * check that the request is allowed and shape the answer. An order runs from adding items through
 * a quote with its delivery fee to a callback that empties the cart after payment. Nothing is
 * charged here.
 */
import type { Account } from '#/core/platform/records';
import type { CheckoutCartRow } from '#/features/checkout';
import type {
  CartItemRequest,
  DeliveryInfo,
  DeliveryRoute,
  NewAddress,
  UserAddress,
} from '#/features/shop/records';
import type { Feature, PlatformState } from '../../platform';
import type { PlatformRequest } from '../../request';
import { paginate, refuse } from '../../responses';
import { saveQuote } from '../checkout/checkout';
import { placeName, townsOf } from '../places/places';
import { categoriesOfType, type Shop, shopsOf } from './businesses';
import { type Cart, cartOf, linesOf, nextNumber, readItem, takeOut, totalsOf } from './carts';
import { categoriesOf, productsOf } from './catalogue';

declare module '../../platform' {
  interface PlatformState {
    shops: Shop[];
    /** Ids of favourite businesses, by user id. */
    favoriteShops: Map<number, Set<number>>;
    deliveryAddresses: (NewAddress & { id: number; user_id: number })[];
  }
}

/**
 * A user without favourites gets a new empty set that isn't in the state, so changing the result
 * has no lasting effect by itself.
 */
const favoritesOf = ({ favoriteShops }: PlatformState, user: Account) =>
  favoriteShops.get(user.id) ?? new Set();

/** The shop in the format that this user receives. */
function shown(state: PlatformState, user: Account, { type, category, town, tags, ...business }: Shop) {
  // The four fields taken out above serve for filtering on the server and aren't sent.
  return { ...business, favourited: favoritesOf(state, user).has(business.id) };
}

function shopWith(state: PlatformState, id: number): Shop {
  const shop = state.shops.find(known => known.id === id);
  if (!shop) throw refuse(404, 'This business has no shop.');
  return shop;
}

/**
 * Used where an order is made, changed or priced. Reading, removing and clearing go through
 * shopWith instead, so a cart can still be emptied after closing time.
 */
function openShop(state: PlatformState, id: number): Shop {
  const shop = shopWith(state, id);
  if (shop.closed) throw refuse(422, `${shop.name} is closed. It opens at ${shop.opens_at}.`);
  return shop;
}

/**
 * A missing list becomes an empty one, which means no filter. Ids sent as text are turned into
 * numbers, because includes compares strictly.
 */
const idsIn = (value: unknown) => (Array.isArray(value) ? value.map(Number) : []);

/** Without a filter everything fits. */
const fits = (wanted: number[], has: number[]) => !wanted.length || wanted.some(id => has.includes(id));

/** The suburbs to which a shop delivers, each for a higher price than the one before. Cafés don't deliver. */
function routesOf({ id, category, town }: Shop): DeliveryRoute[] {
  if (category.description === 'Cafés') return [];
  // A town without suburbs is itself the only area.
  const areas = town.suburbs?.length ? town.suburbs : [town];
  // For shop 2100, the third area gets id 210002 and costs 25 + 2 x 12.5 = 50.
  return areas.map((area, index) => ({
    id: id * 100 + index,
    description: area.name,
    amount: 25 + index * 12.5,
    location_id: area.id,
  }));
}

export const shop: Feature = platform => {
  // Computed from the merchants, which therefore must be in the state by the time this seed runs.
  platform.seed('shops', shopsOf);
  platform.seed('favoriteShops', () => new Map());
  platform.seed('carts', () => []);
  platform.seed('lastCartNumber', () => 0);
  platform.seed('deliveryAddresses', () => []);

  platform.get('/api/ecommerce/business/categories/:type', request => ({
    data: categoriesOfType(request.text('type')),
  }));

  platform.get('/api/ecommerce/business/cities/:country', request => ({
    obj: townsOf(request.number('country')).map(({ id, name }) => ({ id, name })),
  }));

  platform.post('/api/ecommerce/v2/businesses', request => {
    const { state } = platform;
    const { location_ids, tags } = request.body;
    const type = request.text('shop_type');
    // 0 stands for all categories.
    const category = request.number('category', 0);
    const search = request.text('search', '').trim().toLowerCase();
    // A shop must pass all of these conditions, but within a list of places or tags one match is
    // enough.
    const found = state.shops.filter(
      known =>
        known.type === type &&
        (!category || known.category.id === category) &&
        fits(idsIn(location_ids), [known.town.id]) &&
        fits(idsIn(tags), known.tags) &&
        known.name.toLowerCase().includes(search),
    );
    // The page is cut first, so only its shops are converted for the user.
    const { data, ...page } = paginate(found, request);
    return { data: { ...page, data: data.map(known => shown(state, request.user, known)) } };
  });

  platform.get('/api/ecommerce/businesses/favourited', ({ user }) => {
    const { state } = platform;
    const favorites = favoritesOf(state, user);
    // Goes through the shops and not through the set, so favourites come in the order of the
    // shops, not in the order in which they were chosen.
    return {
      data: state.shops.filter(({ id }) => favorites.has(id)).map(known => shown(state, user, known)),
    };
  });

  platform.post('/api/ecommerce/business/favourite', request => {
    const { state } = platform;
    const { id } = shopWith(state, request.number('business_id'));
    // Works on a copy, which is stored below. This also covers the first favourite of a user, who
    // has no set in the state yet.
    const favorites = new Set(favoritesOf(state, request.user));
    // delete returns true if the shop was a favourite, so the negation is the new status, and that
    // is what the answer contains.
    const isFavorite = !favorites.delete(id);
    if (isFavorite) favorites.add(id);
    state.favoriteShops.set(request.user.id, favorites as Set<number>);
    return { data: isFavorite };
  });

  platform.get('/api/ecommerce/business/single/:id', request => ({
    data: shown(platform.state, request.user, shopWith(platform.state, request.number('id'))),
  }));

  platform.get('/api/ecommerce/product/categories/:id', request => ({
    data: categoriesOf(shopWith(platform.state, request.number('id'))),
  }));

  platform.post('/api/ecommerce/v2/products', request => {
    const category = request.number('category', 0);
    const search = request.text('search', '').trim().toLowerCase();
    const found = productsOf(shopWith(platform.state, request.number('business_id'))).filter(
      product => (!category || product.category === category) && product.name.toLowerCase().includes(search),
    );
    return { data: paginate(found, request, 50) };
  });

  platform.get('/api/ecommerce/:business/cart', request => {
    const { state } = platform;
    const business = shopWith(state, request.number('business'));
    const cart = cartOf(state, request.user, business);
    return { cart: linesOf(business, cart), ...totalsOf(business, cart) };
  });

  platform.post('/api/ecommerce/:business/cart/add', request => {
    const { state } = platform;
    const business = openShop(state, request.number('business'));
    // The number is drawn before the item is checked, so a refused item leaves a gap in the line
    // keys. That does no harm, as keys only have to be unique.
    const item = readItem(business, request.body as Partial<CartItemRequest>, `line-${nextNumber(state)}`);
    // readItem lets 0 through for the sake of updates, so adding has to refuse it here.
    if (!item.quantity) throw refuse(422, 'Please order at least one.');
    // Always a new line: the same product added twice gives two lines with their own keys, which
    // can then be changed separately.
    cartOf(state, request.user, business).items.push(item);
    return { message: 'It is in your cart.' };
  });

  platform.post('/api/ecommerce/:business/cart/item/:key/update', request => {
    const { business, cart, key } = lineIn(openShop(platform.state, request.number('business')), request);
    // The body replaces the whole line and isn't merged with the old one. A missing quantity is
    // refused, and a missing instruction or list of options is lost.
    const item = readItem(business, request.body as Partial<CartItemRequest>, key);
    // The new item takes the place of the old one, so the order of the lines stays. With quantity
    // 0 the line drops out.
    cart.items = cart.items
      .map(other => (other.key === key ? item : other))
      .filter(({ quantity }) => quantity);
    return { message: 'Your cart is up to date.' };
  });

  platform.post('/api/ecommerce/:business/cart/item/:key/remove', request => {
    const { business, cart, key } = lineIn(shopWith(platform.state, request.number('business')), request);
    cart.items = cart.items.filter(item => item.key !== key);
    return { message: 'It is out of your cart.', ...totalsOf(business, cart) };
  });

  platform.post('/api/ecommerce/:business/cart/clear', request => {
    const business = shopWith(platform.state, request.number('business'));
    cartOf(platform.state, request.user, business).items = [];
    return { message: 'Your cart is empty.' };
  });

  // Searches only the cart of the user who asks, so the key of someone else's line gives a 404,
  // just like one that has already been removed or paid. The shop is passed in because the callers
  // differ in whether it must be open.
  function lineIn(business: Shop, request: PlatformRequest<Account, '/:key'>) {
    const cart = cartOf(platform.state, request.user, business);
    const { key } = request.params;
    if (!cart.items.some(item => item.key === key)) throw refuse(404, 'This is no longer in your cart.');
    return { business, cart, key };
  }

  platform.post('/api/ecommerce/v2/deliveryinfo', request => {
    const business = shopWith(platform.state, request.number('business_id'));
    const routes = routesOf(business);
    // Collection is offered everywhere. The delivery type is 2 if the shop has routes and 1 if it
    // has none, as with cafés.
    const info: DeliveryInfo = {
      has_collect: 1,
      delivery_type_id: routes.length ? 2 : 1,
      delivery_routes: routes,
      user_addresses: addressesOf(request.user),
    };
    return { data: info };
  });

  // A constant below its first use, which works because the routes call it only after the feature
  // has been set up.
  const addressesOf = (user: Account): UserAddress[] =>
    platform.state.deliveryAddresses.filter(({ user_id }) => user_id === user.id);

  platform.post('/api/ecommerce/useraddress/save', request => {
    const { deliveryAddresses } = platform.state;
    const location_id = request.number('location_id');
    // The area must be a known place. Whether a certain shop delivers there is decided later, in
    // deliveryOf.
    if (!placeName(location_id)) throw refuse(422, 'There is no such area.');
    // The first address gets id 2. As ids follow from the length, removing addresses from this
    // list would lead to duplicates.
    const address = {
      // Not 1: an entry with this id opens the form for a new address.
      id: deliveryAddresses.length + 2,
      user_id: request.user.id,
      nickname: request.text('nickname'),
      line_1: request.text('line_1'),
      line_2: request.text('line_2'),
      line_3: request.text('line_3'),
      latitude: request.number('latitude'),
      longitude: request.number('longitude'),
      location_id,
    };
    deliveryAddresses.push(address);
    return { message: 'Your address is saved.', data: address };
  });

  // The checks run from the shop to the cart to the delivery, so a closed shop or an empty cart is
  // reported before a wrong address.
  platform.post('/api/ecommerce/v2/cartinfo', request => {
    const { state } = platform;
    const business = openShop(state, request.number('business_id'));
    const cart = cartOf(state, request.user, business);
    if (!cart.items.length) throw refuse(422, 'Your cart is empty.');
    const delivery = deliveryOf(business, request);
    return priceCart(state, request.user, { business, cart, delivery });
  });

  // Returns the extra rows for the quote: none for collection, one fee otherwise. Any type but
  // COLLECT is treated as a delivery.
  function deliveryOf(business: Shop, request: PlatformRequest<Account>): CheckoutCartRow[] {
    if (request.text('delivery_type') === 'COLLECT') return [];
    const area = request.number('location_id');
    // The fee comes from the shop's own routes, not from the request. Cafés have no routes, so a
    // delivery from them ends here.
    const route = routesOf(business).find(({ location_id }) => location_id === area);
    if (!route) throw refuse(422, `${business.name} doesn't deliver there.`);
    const address = request.number('user_address_id');
    // Searching just the user's own addresses keeps the address of another user out, even if its
    // id is sent.
    const home = addressesOf(request.user).find(({ id }) => id === address);
    if (!home) throw refuse(422, 'There is no such address.');
    return [
      {
        type: 'FEE',
        name: `Delivery to ${home.nickname}`,
        amount: route.amount ?? 0,
        image_name: 'places-delivery',
      },
    ];
  }
};

interface Order {
  business: Shop;
  cart: Cart;
  delivery: CheckoutCartRow[];
}

function priceCart(state: PlatformState, user: Account, { business, cart, delivery }: Order) {
  // These lines are fixed at the time of the quote. The same list is priced below and taken out
  // after the payment, so the two can't drift apart when the cart changes in between.
  const lines = linesOf(business, cart);
  const data = { id: cart.id, type: 'ecommerceV2' as const };
  // Line amounts already include the quantity, so "2 x Cheese burger" carries the price of both.
  // The delivery row follows the items.
  const checkout = saveQuote(state, user, {
    product: data,
    rows: [
      ...lines.map(({ name, amount, quantity, instruction }) => ({
        type: 'ITEM' as const,
        name: `${quantity} x ${name}`,
        amount: amount ?? 0,
        desc: instruction || business.name,
        image_name: business.image_logo_name ?? '',
      })),
      ...delivery,
    ],
    // Runs later than the rest of this function, so it uses the cart object from the state, with
    // whatever has been added since. takeOut also gives the cart a new id, so the next quote
    // doesn't carry the id of the paid one.
    onPaid() {
      takeOut(state, cart, lines);
      return { message: `${business.name} has got your order.` };
    },
  });
  return { data, checkout };
}
