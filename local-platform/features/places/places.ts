/*
 * Keeps a fixed table of countries, their towns and the suburbs of those towns, and answers
 * lookups on it. The routes serve the country list and the towns of one country, while placeName
 * and townNamed search the same table for other code. Nothing here changes the table, so results
 * can be shared without copying.
 */
import type { Suburb, Town } from '#/core/platform/records';
import type { Feature } from '../../platform';
import { refuse } from '../../responses';
import { keywordTags } from './businesses';

/**
 * A country has an id and a name like a suburb, so placeName can search both in one flat list.
 */
interface Country extends Suburb {
  towns: Town[];
}

/**
 * Suburb ids are derived from the town: 501 gives Windhoek's suburbs 50100 to 50106. They depend
 * on the order of the arguments, so add new suburbs at the end, or stored ids will point to
 * another place. More than 100 suburbs would run into the ids of the next town.
 */
const town = (id: number, name: string, ...suburbs: string[]): Town => ({
  id,
  name,
  suburbs: suburbs.map((suburb, index) => ({ id: id * 100 + index, name: suburb })),
});

/**
 * Ids must differ across countries, towns and suburbs, because placeName takes the first match of
 * any kind.
 */
const countries: Country[] = [
  {
    id: 129,
    name: 'Namibia',
    towns: [
      town(
        501,
        'Windhoek',
        'Avis',
        'Eros',
        'Katutura',
        'Khomasdal',
        'Klein Windhoek',
        'Olympia',
        'Pioneerspark',
      ),
      town(502, 'Swakopmund', 'Kramersdorf', 'Mondesa', 'Ocean View', 'Vineta'),
      town(503, 'Walvis Bay', 'Kuisebmond', 'Langstrand', 'Meersig', 'Narraville'),
      town(504, 'Oshakati', 'Evululuko', 'Okandjengedi', 'Uupindi'),
      town(505, 'Rundu', 'Kehemu', 'Safari', 'Tutungeni'),
      town(506, 'Otjiwarongo', 'Orwetoveni', 'Spes Bona'),
      town(507, 'Keetmanshoop', 'Tseiblaagte', 'Westdene'),
      town(508, 'Katima Mulilo', 'Ngweze', 'Nambweza'),
      town(509, 'Tsumeb', 'Nomtsoub'),
      town(510, 'Lüderitz', 'Benguela', 'Nautilus'),
      town(511, 'Okahandja', 'Nau-Aib', 'Veddersdal'),
      town(512, 'Ongwediva'),
      town(513, 'Outjo'),
      town(514, 'Henties Bay'),
    ],
  },
  {
    id: 117,
    name: 'Mauritius',
    towns: [
      town(901, 'Port Louis', 'Bell Village', 'Caudan', 'Champ de Mars', 'Plaine Verte', 'Roche Bois'),
      town(902, 'Curepipe', 'Eau Coulée', 'Floréal', 'Forest Side'),
      town(903, 'Quatre Bornes', 'Belle Rose', 'Sodnac'),
      town(904, 'Grand Baie', 'Pereybère', 'Pointe aux Canonniers'),
      town(905, 'Mahébourg', 'Blue Bay'),
      town(906, 'Flic en Flac'),
    ],
  },
  { id: 167, name: 'South Africa', towns: [town(951, 'Cape Town', 'Bellville', 'Sea Point')] },
  { id: 23, name: 'Botswana', towns: [] },
];

/**
 * A country without towns, such as Botswana, gives an empty list, while an unknown id is refused
 * with 404.
 */
export const townsOf = (country: number): Town[] => {
  const found = countries.find(({ id }) => id === country);
  if (!found) throw refuse(404, 'There is no such country.');
  return found.towns;
};

/** The name of a suburb, town or country. An account stores the id of the most exact one. */
export const placeName = (place: number): string | undefined =>
  countries
    .flatMap(country => [country, ...country.towns, ...country.towns.flatMap(({ suburbs = [] }) => suburbs)])
    .find(({ id }) => id === place)?.name;

/**
 * The match is exact, including case and accents. A wrong name throws a plain error instead of a
 * refusal with a status.
 */
export function townNamed(name: string): Town {
  const found = countries.flatMap(({ towns }) => towns).find(town => town.name === name);
  if (!found) throw new Error(`There is no town ${name}`);
  return found;
}

export const places: Feature = platform => {
  platform.get('/api/v2/location/countries', { auth: false }, () => ({
    data: countries.map(({ id, name }) => ({ id, name })),
  }));

  // Both town routes give the same list, but this one wraps it in data and the older path below in
  // obj.
  platform.get('/api/v2/location/countries/:id/cities', { auth: false }, request => ({
    data: townsOf(request.number('id')),
  }));

  platform.get('/api/location/cities/get/by-country/:id', request => ({
    obj: townsOf(request.number('id')),
  }));

  platform.get('/api/voduzuduziz/keywordtags', () => ({ data: keywordTags }));
};
