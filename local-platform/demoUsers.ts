import type { Account, AppCountry } from '#/core/platform/records';
import { address } from './responses';

/** Password of all demo accounts. They exist on this development server only. */
export const demoPassword = 'demo1234';

/** Payment PIN of Selma and Anil. The other demo users haven't chosen one yet. */
export const demoPin = '1234';

export const namibia: AppCountry = {
  id: 1,
  name: 'Namibia',
  image_name: address('/cdn/image/upload/v1/flag-na'),
  selectable: 1,
  currency_symbol: 'N$',
};

export const mauritius: AppCountry = {
  id: 2,
  name: 'Mauritius',
  image_name: address('/cdn/image/upload/v1/flag-mu'),
  selectable: 1,
  currency_symbol: 'Rs',
};

const homes = {
  windhoek: {
    app_country: namibia,
    cellphone_country_code: '+264',
    location_id: 501,
    location_name: 'Windhoek',
  },
  portLouis: {
    app_country: mauritius,
    cellphone_country_code: '+230',
    location_id: 901,
    location_name: 'Port Louis',
  },
};

export const demoUsers = {
  selma: person(101, 'Selma', 'Nangolo', 'F', '1994-03-17', '811234567', homes.windhoek, true),
  anil: person(102, 'Anil', 'Ramdin', 'M', '1988-11-02', '52512345', homes.portLouis),
  johannes: person(103, 'Johannes', 'Shikongo', 'M', '1991-07-25', '812345678', homes.windhoek),
  frieda: {
    ...person(104, 'Frieda', 'van der Merwe', 'F', '1979-01-09', '813456789', homes.windhoek),
    feed_businesses: [
      { id: 2102, name: 'Kalahari Tours', image_logo_name: 'places-kalahari' },
      { id: 2101, name: 'Bakery am Markt', image_logo_name: 'shops-bakery' },
    ],
  },
  marie: person(105, 'Marie', 'Lafleur', 'F', '1997-05-30', '57654321', homes.portLouis),
};

function person(
  id: number,
  name: string,
  last_name: string,
  gender: 'M' | 'F',
  date_of_birth: string,
  cellphone: string,
  home: (typeof homes)[keyof typeof homes],
  isPremium = false,
): Account {
  const udid = `OR-${id * 7919}`;
  const picture = `people-${name.toLowerCase()}`;
  return {
    id,
    name,
    first_name: name,
    last_name,
    email: `${name.toLowerCase()}@example.com`,
    cellphone,
    gender,
    date_of_birth,
    image_name: picture,
    img_url: address(`/cdn/image/upload/v1/${picture}`),
    udid,
    badge_url: address(`/cdn/image/upload/v1/qr-${udid}`),
    premium_member: isPremium ? 1 : 0,
    medical_aid: null,
    medical_aid_member_number: null,
    feed_businesses: [],
    ...home,
  };
}
