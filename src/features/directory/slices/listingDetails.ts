import { defineOperation } from '#/core/data/operation';
import { showReadFailure } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { readMedia } from '#/core/platform/mediaItem';
import { path } from '#/core/platform/path';
import { listOf, numberOf, priceOf, textOf } from '#/core/platform/read';
import type { CheckoutCartRow } from '#/features/checkout';
import { readCart } from '#/features/checkout/slices/readCart';
import { readLoyaltyCard } from '#/features/wallet/slices/readRows';
import type { ListingAdditionalDetail, ListingProduct, ListingProductLine } from '../records';

const readProduct = (product: ListingProduct): ListingProduct => ({
  ...product,
  id: numberOf(product.id),
  name: textOf(product.name),
  description: textOf(product.description),
  amount: priceOf(product.amount),
  quantity: numberOf(product.quantity ?? 0),
});

export const getAdditionalBusinessDetail = defineOperation({
  type: 'FETCH_ADDITIONAL_BUSINESS_DETAIL',
  request: (businessId: number, token: Token) =>
    api.get(path`/api/ecosystem/businesslistings/entry/getadditionaldetail/${businessId}`, token),
  pick: (body: ListingAdditionalDetail): ListingAdditionalDetail => ({
    slider_images: readMedia(body.slider_images),
    amenities: listOf(body.amenities),
    business_tags: listOf(body.business_tags),
    experiences: listOf(body.experiences),
    loyalties: listOf(body.loyalties).map(readLoyaltyCard),
    products: listOf(body.products).map(readProduct),
    menus: listOf(body.menus),
  }),
  notice: showReadFailure,
  unauthorized: 'refuse',
});

/** Asks the platform for the price of the chosen products. */
export const getProductAccountDetail = defineOperation({
  type: 'GET_PRODUCT_PAYMENT_INFO',
  request: (products: ListingProductLine[], token: Token) =>
    api.post(path`/api/wallet/listingproducts`, token, { products }),
  pick: (body: { data: CheckoutCartRow[] }) => readCart(body.data),
  notice: 'alert',
  emptyText: 'There was an error when submitting your bid',
});

export const ListingDetailsReducer = defineSlice()
  .follow(getAdditionalBusinessDetail, {
    loading: 'isFetchAdditionalBusinessDetailLoading',
    result: 'fetchAdditionalBusinessDetail',
    startsEmpty: true,
  })
  .follow(getProductAccountDetail, {
    loading: 'isGetProductPaymentInfoLoading',
    error: 'productPaymentInfoError',
    result: 'productPaymentInfo',
    startsEmpty: true,
  });
