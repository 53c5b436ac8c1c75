import { type HeartsBefore, withHearts } from '#/core/data/hearts';
import { defineOperation, type Failure, isStatusOk } from '#/core/data/operation';
import { trackedPage, wholeList } from '#/core/data/page';
import { defineSlice } from '#/core/data/slice';
import { type FoundPlace, type Position, places, positionOf } from '#/core/formats/places';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { api, type Token } from '#/core/platform/api';
import { path, withQuery } from '#/core/platform/path';
import { listOf, numberOf } from '#/core/platform/read';
import type { ApiResponse, Paginator } from '#/core/platform/records';
import { readCart as readCheckoutRows } from '#/features/checkout/slices/readCart';
import { featuredFirst } from '#/features/wallet/slices/readRows';
import type {
  CartInfoRequest,
  CartItemRequest,
  CartLine,
  CatalogueProduct,
  DeliveryInfo,
  NewAddress,
  ProductCategory,
  ShopBusiness,
  ShopCart,
  ShopCheckoutInfo,
} from '../records';
import { readBusiness, readCart, readDelivery, readProduct, shownOnes } from './readRecords';

/** The state fields for the cart that was read last, of any business. */
const emptyCart = {
  cartList: [] as CartLine[],
  cartTotalAmount: 0 as ShopCart['total'],
  cartItemCount: 0,
};

type BusinessId = number | string;

/** Shows the platform's reason for a refusal, whatever the status: a shop may have been removed. */
const toastFailures = {
  notice: ({ kind, message }: Failure) => notify.toast(kind === 'refused' ? message : ERROR_MESSAGE),
};

export const getSingleShop = defineOperation({
  type: 'GET_SINGLE_SHOP',
  request: (businessId: BusinessId, token: Token) =>
    withHearts('shop', api.get(path`/api/ecommerce/business/single/${businessId}`, token)),
  pick: ({ data, known }: { data: ShopBusiness } & HeartsBefore) => ({ ...readBusiness(data), known }),
  accept: isStatusOk,
  // The scene shows the error in place of the shop.
  notice: 'none',
});

export const getProductCategories = defineOperation({
  type: 'FETCH_PRODUCT_CATEGORIES',
  request: (businessId: BusinessId, token: Token) =>
    api.get(path`/api/ecommerce/product/categories/${businessId}`, token),
  pick: (body: { data: ProductCategory[] }) => wholeList(shownOnes(wholeList(body.data).rows)),
  ...toastFailures,
});

interface ProductRequest {
  business_id: BusinessId;
  /** Empty for all. */
  category: number | '';
  search: string;
}

export const getProductList = defineOperation({
  type: 'FETCH_PRODUCT_LIST',
  request: (request: ProductRequest, page: number, token: Token) =>
    api.post(withQuery(path`/api/ecommerce/v2/products`, { page }), token, request),
  pick({ data }: { data: Paginator<CatalogueProduct> }, _request, page) {
    const { rows, ...place } = trackedPage(data, page);
    return { ...place, rows: featuredFirst(rows.map(readProduct)) };
  },
  afterSuccess: ({ currentPage, nextPageUrl }) => [
    { type: 'SET_PRODUCT_NEXT_PAGE_URL', payload: nextPageUrl },
    { type: 'SET_PRODUCT_LIST_CURRENT_PAGE', payload: currentPage },
  ],
  more: (_request, page) => page > 1,
  ...toastFailures,
});

export const getCartList = defineOperation({
  type: 'GET_CART_LIST',
  request: (businessId: BusinessId, token: Token) => api.get(path`/api/ecommerce/${businessId}/cart`, token),
  pick: readCart,
  accept: isStatusOk,
  // Two shops may be open at once.
  onlyNewest: businessId => businessId,
  ...toastFailures,
});

/** Reads the cart after a lost response, to see whether the action has worked. */
const cartIs =
  (isAsWanted: (cart: CartLine[]) => boolean, businessId: BusinessId, token: Token) => async () => {
    const outcome = await getCartList.ask(businessId, token);
    return outcome.kind === 'ok' && isAsWanted(outcome.data.cart);
  };

/** Adds a line to the cart or, with `key`, replaces that line. */
export const addProductItem = defineOperation({
  type: 'ADD_PRODUCT_ITEM',
  request(item: CartItemRequest, token: Token, key?: string) {
    const { business_id } = item;
    const added = path`/api/ecommerce/${business_id}/cart/add`;
    return api.post(
      key === undefined ? added : path`/api/ecommerce/${business_id}/cart/item/${key}/update`,
      token,
      { ...item },
    );
  },
  pick: (body: ApiResponse) => body,
  ...toastFailures,
});

export const removeItem = defineOperation({
  type: 'REMOVE_ITEM',
  request: (key: string, businessId: BusinessId, token: Token) =>
    api.post(path`/api/ecommerce/${businessId}/cart/item/${key}/remove`, token),
  pick: (body: ApiResponse & Partial<ShopCart>, key) => ({ ...body, key }),
  isDone: (key, businessId, token) => cartIs(cart => !cart.some(line => line.key === key), businessId, token),
  ...toastFailures,
});

export const clearCart = defineOperation({
  type: 'CLEAR_CART',
  request: (businessId: BusinessId, token: Token) =>
    api.post(path`/api/ecommerce/${businessId}/cart/clear`, token),
  pick: (body: ApiResponse) => body,
  isDone: (businessId, token) => cartIs(cart => !cart.length, businessId, token),
  ...toastFailures,
});

export const getDeliveryInfo = defineOperation({
  type: 'FETCH_DELIVERY_INFO',
  request: (request: { business_id: BusinessId; amount: ShopCart['total'] }, token: Token) =>
    api.post(path`/api/ecommerce/v2/deliveryinfo`, token, request),
  pick: ({ data }: { data: DeliveryInfo }) => readDelivery(data),
  ...toastFailures,
});

export const saveUserAddress = defineOperation({
  type: 'ADD_USER_ADDRESS',
  request: (address: NewAddress, token: Token) =>
    api.post(path`/api/ecommerce/useraddress/save`, token, address),
  pick: ({ data }: ApiResponse) => data ?? null,
  ...toastFailures,
});

/** The position of a typed address; null if the maps service doesn't know it. */
export const getCoordinates = defineOperation({
  type: 'GET_LOCATION_COORDINATES',
  request: (address: string) => places.byAddress(address),
  pick({ results }: { results?: FoundPlace[] }): Position | null {
    const [found] = listOf(results);
    return found ? positionOf(found) : null;
  },
  accept: isStatusOk,
  unauthorized: 'refuse',
});

/** Requests the prices for checkout. */
export const getCartInfo = defineOperation({
  type: 'FETCH_CART_INFO',
  request: (request: CartInfoRequest, token: Token) =>
    api.post(path`/api/ecommerce/v2/cartinfo`, token, request),
  pick: ({ data, checkout }: ShopCheckoutInfo): ShopCheckoutInfo => ({
    data: { ...data, id: numberOf(data.id) },
    checkout: readCheckoutRows(checkout),
  }),
  ...toastFailures,
});

export const ShopProductReducer = defineSlice({
  ...emptyCart,
  /** The next page, or the last one if `nextPageUrl` is null. */
  currentPage: 1,
  nextPageUrl: null as string | null,
})
  .follow(getSingleShop, {
    loading: 'isGetSingleShopLoading',
    error: 'singleShopDataError',
    result: 'singleShopData',
    startsEmpty: true,
  })
  .follow(getProductCategories, {
    loading: 'isCategoryListLoading',
    error: 'categoryListError',
    rows: 'categoryList',
  })
  .follow(getProductList, {
    loading: 'isProductListLoading',
    moreLoading: 'isFetchMoreProductsLoading',
    error: 'productListError',
    rows: 'productList',
  })
  .on('SET_PRODUCT_NEXT_PAGE_URL', nextPageUrl => ({ nextPageUrl }))
  .on('SET_PRODUCT_LIST_CURRENT_PAGE', currentPage => ({ currentPage }))
  .follow(
    getCartList,
    { loading: 'isGetCartListLoading', error: 'cartListError' },
    {
      success: ({ cart, total, item_count }) => ({
        cartList: cart,
        cartTotalAmount: total,
        cartItemCount: item_count,
      }),
    },
  )
  .follow(addProductItem, {
    loading: 'isAddProductItemLoading',
    error: 'addProductItemError',
    result: 'addProductItemSuccess',
    startsEmpty: true,
  })
  .follow(
    removeItem,
    { loading: 'isRemoveItemLoading', error: 'removeItemError' },
    {
      success: ({ key, total = 0, item_count = 0 }, { cartList }) => ({
        cartList: cartList.filter(line => line.key !== key),
        cartTotalAmount: total,
        cartItemCount: item_count,
      }),
    },
  )
  .follow(
    clearCart,
    { loading: 'isClearCartLoading', error: 'clearCartError', result: 'clearCartSuccess', startsEmpty: true },
    { success: () => emptyCart },
  )
  .follow(getDeliveryInfo, {
    loading: 'isDeliveryInfoLoading',
    error: 'deliveryInfoError',
    result: 'deliveryInfo',
    startsEmpty: true,
  })
  .follow(getCoordinates, {
    loading: 'isLocationCoordinatesLoading',
    error: 'locationCoordinatesError',
    result: 'locationCoordinates',
    startsEmpty: true,
  })
  .follow(saveUserAddress, {
    loading: 'isAddUserAddressLoading',
    error: 'addUserAddressError',
    result: 'addUserAddressSuccess',
    startsEmpty: true,
  })
  .follow(getCartInfo, {
    loading: 'isFetchCartInfoLoading',
    error: 'cartInfoError',
    result: 'cartInfo',
    startsEmpty: true,
  });
