import type { OperatingHoursEntry, ShopBusiness, ShopType } from './records';

/** A record that comes from a merchant has the id in `business_id`. */
export const businessIdOf = ({ id, business_id }: ShopBusiness): number => id || business_id || 0;

export const shopTypeOf = (menu?: string): ShopType => (menu === 'EATS' ? 'EATS' : 'STORE');

/** One "$" for each price level. */
export const priceLevel = ({ affordability }: ShopBusiness): string =>
  '$ '.repeat(Math.max(0, Math.ceil(Number(affordability) || 0)));

/** How long collection and delivery take, as far as that is known. */
export function minutesLine(business: ShopBusiness): string {
  const { average_collection_time_in_minutes: collection, average_delivery_time_in_minutes: delivery } =
    business;
  return [collection && `• ${collection}min Collection`, delivery && `• ${delivery}min Delivery`]
    .filter(Boolean)
    .join(' ');
}

const days = ['Mondays', 'Tuesdays', 'Wednesdays', 'Thursdays', 'Fridays', 'Saturday', 'Sunday'];

export const dayText = (day: number): string => days[day - 1] ?? 'Sundays';

const withoutSeconds = (time: string) => time.slice(0, -3);

export const hoursLine = ({ open_at, close_at }: OperatingHoursEntry): string =>
  `${withoutSeconds(open_at)} — ${withoutSeconds(close_at)}`;
