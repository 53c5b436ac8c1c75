import type { Reply } from '#/core/api';
import { businessIdOf } from '../business';
import type { ShopBusiness } from '../records';

/** By business, the newest word on whether it has the user's heart: that of a read, or what a tap has made of it. */
export type Hearts = Record<string, { isOn: boolean }>;

interface State {
  hearts: Hearts;
}

/** What was known when a read went out: on its way, it doesn't learn of a tap. */
export interface Known {
  known: Hearts;
}

/** Around the request of a read that tells of hearts. */
export const withHearts =
  (request: Promise<Reply>) =>
  async ({ shop }: { shop: State }): Promise<Reply> => {
    const reply = await request;
    return { ...reply, body: { ...reply.body, known: shop.hearts } };
  };

type Word = [id: number | string, isOn?: boolean];

function hear(words: Word[], known: Hearts, { hearts }: State): State {
  const news = words.filter(([id, isOn]) => isOn !== undefined && hearts[id] === known[id]);
  return { hearts: { ...hearts, ...Object.fromEntries(news.map(([id, isOn = false]) => [id, { isOn }])) } };
}

export const hearOf = (businesses: ShopBusiness[], { known }: Known, state: State): State =>
  hear(
    businesses.map(business => [businessIdOf(business), business.favourited]),
    known,
    state,
  );

/** Of all that have a heart: whatever isn't among them has none. */
export const hearOfAll = (favourites: ShopBusiness[], { known }: Known, state: State): State =>
  hear(
    [
      ...Object.keys(known).map((id): Word => [id, false]),
      ...favourites.map((business): Word => [String(businessIdOf(business)), true]),
    ],
    known,
    state,
  );
