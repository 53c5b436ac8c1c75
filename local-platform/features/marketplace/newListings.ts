import type { Account } from '#/core/platform/records';
import type { Feature } from '../../platform';
import { type PlatformRequest, requireOwnId } from '../../request';
import { refuse } from '../../responses';
import { feedCategories } from '../feed/categories';
import { businessFor, listIn } from '../feed/feed';
import { mediaNamed } from '../feed/posts';
import { placeName } from '../places/places';
import { carMakes, carModels, carTypes } from './cars';
import { type Listing, listingTags, tagsOf } from './listings';
import { entryOf } from './marketplace';

const DAY = 24 * 60 * 60_000;
const CARS = 3;
const RAFFLES = 9;

/** The marketplace type for each category number that the forms ask for. */
const kinds: Record<number, number> = { 5: 1, 15: 7, 16: 2, 163: 5 };

const raffleCategories = ['Travel', 'Electronics', 'Vehicles', 'Food & drink', 'Home', 'Other'].map(
  (name, index) => ({ id: 1721 + index, name }),
);

/** Subtypes of properties. Land has none. */
const subTypes: Record<string, string[]> = {
  Houses: ['Town house', 'House with a flat', 'Holiday house'],
  Flats: ['Studio', 'Penthouse', 'Flat with a garden'],
  Farms: ['Cattle farm', 'Game farm'],
};

const typesOf = (kind: number) => feedCategories.find(({ id }) => id === kind)?.subcategories ?? [];
const subTypesOf = (type: number) =>
  (subTypes[[...typesOf(2), ...typesOf(7)].find(({ id }) => id === type)?.name ?? ''] ?? []).map(
    (description, index) => ({ id: type * 100 + index, description }),
  );

/** The tags for a category. 11 stands for new cars and 12 for used ones. */
function tagsFor(category: number) {
  if (category === 11) return tagsOf(CARS);
  if (category === 12) return tagsOf(CARS).filter(({ name }) => name !== 'new' && name !== 'warranty');
  if (raffleCategories.some(({ id }) => id === category)) return tagsOf(RAFFLES);
  return tagsOf(feedCategories.find(({ id }) => typesOf(id).some(type => type.id === category))?.id ?? 0);
}

type Request = PlatformRequest<Account>;

/** Fields that differ between the kinds of listings. */
type Own = Pick<Listing, 'group' | 'categories'> & Partial<Listing>;

function typeIn(request: Request, field: string, kind: number): number {
  const id = request.number(field);
  if (!typesOf(kind).some(type => type.id === id)) throw refuse(422, 'Please choose a type.');
  return id;
}

function readProperty(request: Request): Own {
  const isRent = request.text('listing_type') === '15';
  const kind = isRent ? 7 : 2;
  const type = typeIn(request, 'property_type', kind);
  const category = request.number('category');
  if (category !== type && !subTypesOf(type).some(({ id }) => id === category))
    throw refuse(422, 'This belongs to another type.');
  for (const field of ['erf_size', 'floor_size']) request.number(field);
  return {
    group: 'PROPERTY',
    categories: [kind, type],
    facts: {
      bedrooms: request.number('bedroom_count'),
      bathrooms: request.number('bathroom_count'),
      garages: request.number('garage_count'),
      forSale: Number(!isRent),
      forRent: Number(isRent),
    },
  };
}

const capitalized = (text: string) => text.charAt(0) + text.slice(1).toLowerCase();

/** The category of a car type, if it isn't "Cars". */
const tabOf: Record<string, string> = { Bakkie: 'Bakkies', Motorcycle: 'Motorcycles', Trailer: 'Trailers' };

function readCar(request: Request): Own {
  const isVehicle = request.text('listing_type') === 'VEHICLE';
  const make = request.number('car_make');
  const type = carTypes.find(({ id }) => id === request.number('model_type'));
  const models = carModels(make);
  if (!type || (models.length && !models.some(({ id }) => id === request.number('car_model'))))
    throw refuse(422, 'Please choose a make, a model and a type.');
  if (isVehicle) for (const field of ['mileage', 'engine_size']) request.number(field);
  const tab = typesOf(CARS).find(({ name }) => name === (tabOf[type.name] ?? 'Cars'));
  return {
    group: 'CAR',
    categories: tab ? [CARS, tab.id] : [CARS],
    facts: {
      transmissionType: isVehicle ? capitalized(request.text('transmission_type')) : null,
      fuelType: isVehicle ? capitalized(request.text('fuel_type')) : null,
      yearRegistered: request.number('year_registered'),
    },
  };
}

const readGoods =
  (group: Listing['group'], kind: number) =>
  (request: Request): Own => {
    const total = request.number('quantity', 1);
    return { group, categories: [kind, typeIn(request, 'category', kind)], total, left: total };
  };

function readRaffle(request: Request): Own {
  const days = request.number('duration');
  const total = request.text('raffle_type') === 'UNLIMITED' ? 100_000 : request.number('raffle_quantity');
  if (days < 1 || days > 32) throw refuse(422, 'A raffle lasts 1 to 32 days.');
  if (total < 1) throw refuse(422, 'Please set the limit.');
  const categories = listIn(request.body['category[]']).map(Number);
  if (!raffleCategories.some(({ id }) => categories.includes(id)))
    throw refuse(422, 'Please choose a category.');
  return { group: 'RAFFLE', categories: [RAFFLES], total, left: total, endsAt: Date.now() + days * DAY };
}

/** The forms by their name in the address: the type id that each one sends, and its read function. */
const forms: Record<string, [typeId: number, read: (request: Request) => Own]> = {
  property: [5, readProperty],
  car: [6, readCar],
  shopandbuy: [9, readGoods('SHOP', 1)],
  agriculture: [12, readGoods('AGRICULTURE', 5)],
  raffle: [13, readRaffle],
};

const listing = '/api/marketplace/listing';

/** Adds listings of users, and returns the choices for the forms. */
export const newListings: Feature = platform => {
  platform.get(`${listing}/categoryandtags/:id`, request => {
    const id = request.number('id');
    const types = id === 172 ? raffleCategories : typesOf(kinds[id] ?? 0);
    return { data: types.map(type => ({ id: type.id, name: type.name })) };
  });
  platform.get(`${listing}/subcategories/:id`, request => ({ data: subTypesOf(request.number('id')) }));
  platform.get(`${listing}/tags/:id`, request => ({ data: tagsFor(request.number('id')) }));
  platform.get(`${listing}/car/make`, () => ({ data: carMakes }));
  platform.get(`${listing}/car/type`, () => ({ data: carTypes }));
  platform.get(`${listing}/car/model/:make`, request => ({ data: carModels(request.number('make')) }));

  for (const [name, [typeId, read]] of Object.entries(forms))
    platform.post(`${listing}/${name}/add`, request => {
      const { state } = platform;
      const { user, body } = request;
      requireOwnId(request, 'user_id');
      request.number('business_id');
      if (request.number('listing_type_id') !== typeId) throw refuse(422, 'This is another kind of listing.');
      const business = businessFor(request, 'listed_as_business_id');
      const town = request.number('location_id');
      if (!placeName(town)) throw refuse(422, 'Please choose a town.');
      const price = request.number('price_value');
      if (price < 0) throw refuse(422, 'Please enter a price.');
      const tags = listIn(body['tags[]']).map(Number);
      const files = listIn(body['media[]']).filter(file => file instanceof File);
      const added: Listing = {
        id: Math.max(...state.listings.map(({ id }) => id)) + 1,
        name: request.text('name'),
        description: request.text('description'),
        poster: user,
        business: state.merchants.find(({ business_id }) => business_id === business?.id),
        town,
        tags: listingTags.filter(({ id }) => tags.includes(id)),
        media: files.map(file => mediaNamed(platform.keepFile(file), file.name.endsWith('.mp4'))),
        price,
        minimumBid: 0,
        currentBid: 0,
        facts: null,
        left: 1,
        total: 1,
        isPending: !business && !user.premium_member && name !== 'raffle',
        acceptCall: request.text('accept_call') === '1',
        acceptBid: request.text('accept_bid') === '1',
        hearts: new Set(),
        ...read(request),
      };
      state.listings.unshift(added);
      state.feedEntries.unshift(entryOf(added));
      return { message: 'Your listing is in the marketplace.', data: added.id };
    });
};
