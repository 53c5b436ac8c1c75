import { html } from 'hono/html';
import type { Account } from '#/core/platform/records';
import type { ConciergeOperator, ListingProduct, ListingProductLine } from '#/features/directory/records';
import { page } from '../../pages';
import type { Feature, PlatformState } from '../../platform';
import { address, refuse } from '../../responses';
import { saveQuote } from '../checkout/checkout';
import { shelvesOf } from '../shop/catalogue';
import { stampCardsOf } from '../wallet/stampCards';
import { businessOf, detailOf, type Listed, listedOf } from './businesses';
import { type Branch, branchOf, headOf, nodeOf } from './tree';

declare module '../../platform' {
  interface PlatformState {
    /** Ids of favourite businesses, by user id. */
    favorites: Map<number, Set<number>>;
    /** The operators that each user follows, by user id. */
    operators: Map<number, ConciergeOperator[]>;
    /** Remaining quantities by product id. Products that nobody has bought yet have no entry. */
    listingStock: Map<number, number>;
  }
}

const BASE = '/api/ecosystem/businesslistings';

const operators: [name: string, picture: string, color: string][] = [
  ['Kalahari Tours', 'places-kalahari', '155E4B'],
  ['Namib Balloons', 'places-balloons', 'CF3B30'],
  ['The Old Mill Guest House of Swakopmund and its Garden', '', '4B6478'],
  ['Etosha Night Drives', 'places-etosha', ''],
];

const seedOperators = (): ConciergeOperator[] =>
  operators.map(([business_name, business_image_name, color_main_hex], index) => ({
    id: index + 1,
    business_name,
    business_image_name,
    color_main_hex,
    url: address(`/pages/operators/${index + 1}`),
  }));

type Product = ListingProduct & { amount: number };

/** The products are derived from the business, so that they are the same each time. */
function productsOf({ listingStock }: PlatformState, { merchant, profile }: Listed): Product[] {
  const shelves = merchant.business_id % 4 === 2 ? [] : (shelvesOf.get(profile.category) ?? []);
  const items = shelves.flatMap(shelf => shelf.items);
  return items.map(([name, amount], place) => {
    const id = merchant.business_id * 100 + place;
    return {
      id,
      name,
      description: place % 2 ? '' : profile.description,
      amount,
      quantity: listingStock.get(id) ?? (place * 3 + 2) % 9,
      image_name: place % 5 === 4 ? '' : `food-${name}`.replaceAll(' ', '-').toLowerCase(),
    };
  });
}

export const directory: Feature = platform => {
  platform.seed('favorites', () => new Map());
  platform.seed('operators', () => new Map());
  platform.seed('listingStock', () => new Map());

  const favoritesOf = ({ id }: Account) => {
    const { favorites } = platform.state;
    const own = favorites.get(id) ?? new Set();
    favorites.set(id, own);
    return own;
  };
  const operatorsOf = ({ id }: Account) => platform.state.operators.get(id) ?? seedOperators();

  const findBranch = (id: number): Branch => {
    const branch = branchOf(id);
    if (!branch) throw refuse(404, 'There is no such category.');
    return branch;
  };
  const findBusiness = (id: number): Listed => {
    const found = listedOf(platform.state).find(({ merchant }) => merchant.business_id === id);
    if (!found) throw refuse(404, 'There is no such business.');
    return found;
  };
  const childrenOf = ({ children = [] }: Branch) => ({ obj: children.map(headOf) });

  platform.get(`${BASE}/getall/:id`, request => childrenOf(findBranch(request.number('id'))));
  platform.get(`${BASE}/maincategories/getall/:id`, request => childrenOf(findBranch(request.number('id'))));
  platform.get(`${BASE}/subcategoriesandbusinesses/getall/:id`, request => ({
    obj: [nodeOf(findBranch(request.number('id')), listedOf(platform.state), favoritesOf(request.user))],
  }));
  platform.get(`${BASE}/entry/getadditionaldetail/:id`, request => {
    const { state } = platform;
    const business = findBusiness(request.number('id'));
    return {
      ...detailOf(business),
      loyalties: stampCardsOf(state, business.merchant.business_id, request.user),
      products: productsOf(state, business),
    };
  });

  platform.get('/api/voduzuduziz/business/favorite/list', ({ user }) => {
    const favorites = favoritesOf(user);
    return { data: [...favorites].reverse().map(id => businessOf(findBusiness(id), favorites)) };
  });
  platform.post('/api/voduzuduziz/business/favorite/:id/toggle', request => {
    const { business_id } = findBusiness(request.number('id')).merchant;
    const favorites = favoritesOf(request.user);
    if (!favorites.delete(business_id)) favorites.add(business_id);
    return { data: { business_id } };
  });

  platform.post('/api/wallet/listingproducts', request => {
    const { state } = platform;
    const lines = (request.body.products ?? []) as ListingProductLine[];
    const bought = lines.map(({ id, quantity }) => {
      const product = productsOf(state, findBusiness(Math.floor(id / 100))).find(known => known.id === id);
      if (!product) throw refuse(404, 'There is no such product.');
      if (!(Number.isInteger(quantity) && quantity > 0))
        throw refuse(422, 'Please choose how many you want.');
      if (quantity > product.quantity)
        throw refuse(422, `There are only ${product.quantity} of ${product.name}.`);
      return { ...product, quantity, left: product.quantity - quantity };
    });
    if (!bought.length) throw refuse(422, 'Please choose a product.');
    return {
      data: saveQuote(state, request.user, {
        product: { type: 'listing_product', products: lines },
        rows: bought.map(({ name, quantity, amount, image_name }) => ({
          type: 'ITEM',
          name,
          desc: `${quantity} x`,
          amount: quantity * amount,
          image_name: image_name ?? '',
        })),
        onPaid() {
          for (const { id, left } of bought) platform.state.listingStock.set(id, left);
          return { message: 'Your order is ready to be picked up.' };
        },
      }),
    };
  });

  platform.get('/api/voduzuduziz/operator/list', ({ user }) => ({ data: operatorsOf(user) }));
  platform.post('/api/voduzuduziz/operator/:id/remove', request => {
    const held = operatorsOf(request.user);
    const rest = held.filter(({ id }) => id !== request.number('id'));
    if (rest.length === held.length) throw refuse(404, 'There is no such operator.');
    platform.state.operators.set(request.user.id, rest);
    return { message: 'Removed.' };
  });
  platform.get('/pages/operators/:id', { auth: false }, request => {
    const [name = ''] = operators[request.number('id') - 1] ?? [];
    if (!name) throw refuse(404, 'There is no such operator.');
    return page(name, html`<p>Tell us where you want to go. We take care of the rest.</p>`);
  });
};
