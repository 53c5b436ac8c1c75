import { formatDate } from '#/core/formats/serverTime';
import type { UserAccountStatus } from '#/core/platform/records';
import { isPremiumStatus } from '#/core/user/membership';
import type { OfferVoucher } from '../records';

const DAY = /^\d{4}-\d{2}-\d{2}/;

/** The date as the platform sends it. It isn't converted to the phone's time zone. */
const dayOf = (time: string) => formatDate(DAY.exec(time)?.[0] ?? time, 'DD MMMM YYYY');

export const validity = (from: string, to: string): string => `VALID FROM ${dayOf(from)} - ${dayOf(to)}`;

export const discountText = (discount: number): string => `${discount}% OFF`;

export const discountedPrice = ({ value_nad, discount }: { value_nad: number; discount: number }): number =>
  value_nad - (value_nad * discount) / 100;

export function findByName<Row extends { name: string }>(rows: Row[], text: string): Row[] {
  const wanted = text.trim().toLowerCase();
  return rows.filter(({ name }) => name.toLowerCase().includes(wanted));
}

/** Premium offers need a membership. If the status is unknown, the offer says whether the user has one. */
export function isAllowed(
  { is_premium, is_user_premium }: Pick<OfferVoucher, 'is_premium' | 'is_user_premium'>,
  status: Partial<Pick<UserAccountStatus, 'premium_member'>> | null,
): boolean {
  return !is_premium || isPremiumStatus(status, is_user_premium);
}
