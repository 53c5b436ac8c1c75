import { isOn, numberOf, priceOf, textOf } from '#/core/platform/read';
import type { LoyaltyCard, OfferVoucher, UserVoucher } from '../records';

/** Unlike the shared `amountOf`, it throws if the value is no number, so that the whole response fails. */
const strictAmountOf = (value: unknown): number => numberOf(value || 0);

/** Only 1 means yes, as a number or as text. */
const markOf = (flag: unknown): 0 | 1 => (String(flag) === '1' ? 1 : 0);

/** Moves featured rows to the top. Otherwise the platform's order stays. */
export const featuredFirst = <Row extends { is_feature: number }>(rows: Row[]): Row[] =>
  [...rows].sort((one, other) => other.is_feature - one.is_feature);

export const readOffer = (offer: OfferVoucher): OfferVoucher => ({
  ...offer,
  name: textOf(offer.name),
  created_at: textOf(offer.created_at),
  end_date: textOf(offer.end_date),
  value_was: priceOf(offer.value_was),
  value_now: priceOf(offer.value_now),
  discount: strictAmountOf(offer.discount),
  value_premium_save: strictAmountOf(offer.value_premium_save),
  is_feature: markOf(offer.is_feature),
  is_premium: markOf(offer.is_premium),
  is_user_premium: isOn(offer.is_user_premium),
});

export const readUserVoucher = (voucher: UserVoucher): UserVoucher => ({
  ...voucher,
  name: textOf(voucher.name),
  created_at: textOf(voucher.created_at),
  expire_date: textOf(voucher.expire_date),
  value_nad: priceOf(voucher.value_nad),
  discount: strictAmountOf(voucher.discount),
  is_feature: markOf(voucher.is_feature),
});

/** The platform sends no id for cards, so the position in the response is used. */
export const readLoyaltyCard = (card: LoyaltyCard, place: number): LoyaltyCard => ({
  ...card,
  id: place,
  name: textOf(card.name),
  is_feature: markOf(card.is_feature),
  is_premium: markOf(card.is_premium),
  scan_quantity: strictAmountOf(card.scan_quantity),
  user_scan_count: strictAmountOf(card.user_scan_count),
});
