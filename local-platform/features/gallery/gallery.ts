/*
 * Seeds 1000 made-up shops into the platform's state and serves them in pages of 20, filtered by a
 * search in the name alone.
 */
import type { SampleShop } from '#/gallery/records';
import type { Feature } from '../../platform';
import { paginate } from '../../responses';

declare module '../../platform' {
  interface PlatformState {
    sampleShops: SampleShop[];
  }
}

const kinds = ['Bakery', 'Barber', 'Bookshop', 'Butcher', 'Car wash', 'Garage', 'Laundry', 'Pharmacy'];
/**
 * Eight kinds and seven towns share no divisor, so a pair of kind and town returns only after 56
 * shops.
 */
const towns = ['Windhoek', 'Swakopmund', 'Walvis Bay', 'Rundu', 'Oshakati', 'Port Louis', 'Curepipe'];
const COUNT = 1000;

/** A long list with pages and a search, for the list samples of the gallery. */
export const gallery: Feature = platform => {
  platform.seed('sampleShops', () =>
    Array.from({ length: COUNT }, (_, index) => ({
      id: index + 1,
      name: `${kinds[index % kinds.length]} ${index + 1}`,
      street: `${(index % 90) + 1} Independence Avenue, ${towns[index % towns.length]}`,
      image_name: `shops-${index + 1}`,
    })),
  );

  platform.get('/api/gallery/shops', { auth: false }, request => {
    // An empty search matches each shop, since every string includes the empty one.
    const search = request.text('search', '').toLowerCase();
    const found = platform.state.sampleShops.filter(({ name }) => name.toLowerCase().includes(search));
    return { data: paginate(found, request, 20) };
  });
};
