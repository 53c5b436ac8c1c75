/*
 * Builds the vouchers on sale by crossing every operator with every bundle. Object.entries
 * supplies an operator and its surcharge, and voucherOf turns that pair and one bundle into a
 * voucher. The list is computed once, when the module loads, and stays grouped by operator.
 */
import type { AirtimeVoucher } from '#/features/bills/records';

type Bundle = [desc: string, price: number, message: string];

const bundles: Bundle[] = [
  ['100 MB today', 5, 'Until midnight.'],
  ['Airtime 10', 10, 'Calls, messages and data. Never expires.'],
  ['300 MB for 3 days', 15, 'Starts with the first use.'],
  ['Airtime 20', 20, 'Calls, messages and data. Never expires.'],
  ['1 GB and 100 minutes for a week', 35, '1 GB of data, 100 minutes to all networks and 300 messages.'],
  ['Airtime 50', 50, 'Calls, messages and data. Never expires.'],
  [
    '3 GB for a week, with music and maps that cost no data between six in the evening and six in the morning',
    75,
    'Music, maps and messages go on when the 3 GB are used up, at a lower speed. The bundle starts at once, ends after seven days and can be bought again before that: what is left is added to the new one.',
  ],
  ['Airtime 100', 100, 'Calls, messages and data. Never expires.'],
  ['5 GB for a month', 149, 'For one phone, and for a computer beside it.'],
  ['Airtime 200', 200, 'Calls, messages and data. Never expires.'],
  ['10 GB for a month', 249, 'For one phone, and for a computer beside it.'],
  ['30 GB for a month', 499, 'Twice as much from midnight to six.'],
];

/** What each operator adds to the price of a data bundle. Airtime costs its face value. */
const operators = { AWEH: 0, MTC: 4, TNMOBILE: -2, PARATUS: 0.5, CELLC: 2.9 };

/**
 * The place feeds both the code and the picture, so a bundle inserted in the middle renumbers
 * those after it. Airtime is recognised by the start of its description and keeps its numeric
 * price, while data prices become text: 5 + 4 for MTC gives '9.00', cut to '9', and 5 + 2.9 for
 * CELLC gives '7.90'. Places 3 and 8 get no picture.
 */
const voucherOf = (group: string, surcharge: number, [desc, price, message]: Bundle, place: number) => {
  const isAirtime = desc.startsWith('Airtime');
  return {
    code: `${group}-${101 + place}`,
    group,
    desc,
    price: isAirtime ? price : (price + surcharge).toFixed(2).replace('.00', ''),
    message,
    image_name: place % 5 === 3 ? null : `${group.toLowerCase()}-${isAirtime ? 'airtime' : 'data'}`,
  };
};

/**
 * Twelve bundles give each operator the numbers 101 to 112 behind its own name.
 */
export const catalogue: AirtimeVoucher[] = Object.entries(operators).flatMap(([group, surcharge]) =>
  bundles.map((bundle, place) => voucherOf(group, surcharge, bundle, place)),
);

/** Packages aren't part of the catalogue. They have their own requests. */
export const packages = [
  { code: 'GO', name: 'Go', price: 12, days: 7 },
  { code: 'GIG', name: 'Gig', price: 35, days: 7 },
  { code: 'PRIME', name: 'Prime', price: 149, days: 30 },
];
