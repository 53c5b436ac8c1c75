import { beforeEach, expect, test } from 'vitest';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';
import { feedCategories } from '../feed/categories';
import type { Listing } from './listings';

const platform = new Platform(features);
const { selma, johannes, frieda } = demoUsers;
const as = (user: typeof selma) => caller(platform).signIn(user);
const find = (fits: (listing: Listing) => boolean) => platform.state.listings.find(fits) as Listing;

beforeEach(() => platform.reset());

test('each kind of listing has three pages, and only the owner sees a pending listing', async () => {
  const [owner, other] = await Promise.all([as(johannes), as(frieda)]);
  const total = async (user: typeof owner, category: number) =>
    (await user.get(`/api/marketplacefeed/feeds?app_id=1716&category=${category}`)).body.data.total;
  for (const kind of [1, 2, 5, 7, 9, 10]) expect(await total(other, kind)).toBeGreaterThan(20);
  expect((await total(owner, 3)) - (await total(other, 3))).toBe(1);
  const { id } = find(({ isPending }) => isPending);
  expect((await other.get(`/api/marketplace/listing/${id}`)).status).toBe(404);
});

test("refuses bids below the minimum, after the end and on the user's own listings", async () => {
  const user = await as(selma);
  const bid = (listing: Listing, amount: number) =>
    user.post('/api/listing/bid', { listing_id: listing.id, user_id: selma.id, amount });
  const open = find(({ group, endsAt = 0 }) => group === 'AUCTION' && endsAt > Date.now());
  expect((await bid(open, open.minimumBid - 1)).status).toBe(422);
  expect((await bid(open, open.minimumBid + 500)).body.success).toBe(true);
  expect(open.currentBid).toBe(open.minimumBid + 500);
  const over = find(({ endsAt = Date.now() + 1 }) => endsAt < Date.now());
  expect((await bid(over, 1_000_000)).status).toBe(422);
  open.poster = selma;
  expect((await bid(open, 1_000_000)).status).toBe(422);
});

test('sells no more raffle tickets than are left, at the price of the listing', async () => {
  const user = await as(selma);
  const raffle = find(({ group }) => group === 'RAFFLE');
  const buy = (quantity: number | string) =>
    user.get(`/api/marketplace/listing/v3/raffle/buy/${raffle.id}/1716/0.01/${quantity}`);
  const { body } = await buy(3);
  expect(body.data.checkout.at(-1)).toMatchObject({ type: 'TOTAL', amount: raffle.price * 3 });
  expect((await buy(raffle.left + 1)).status).toBe(422);
  expect((await buy('1.5')).status).toBe(422);
});

test('a search uses the chosen category, and not the categories above it', async () => {
  const user = await as(selma);
  const { categories = [] } = find(({ group }) => group === 'CAR');
  const { body } = await user.post('/api/marketplacefeed/search', { app_id: 1716, categories });
  const found = body.data.data.map(
    ({ id }: { id: number }) => find(listing => listing.id === id).categories[1],
  );
  expect(new Set(found)).toEqual(new Set([categories[1]]));
});

test('a search for one subcategory of each category leaves out the other subcategories', async () => {
  const user = await as(selma);
  const shop = feedCategories.filter(({ id }) => id === 1);
  const parts = shop.flatMap(({ subcategories }) => subcategories ?? []);
  const firstOf = parts.flatMap(({ subcategories }) => subcategories?.slice(0, 1) ?? []);
  const categories = [...shop, ...parts, ...firstOf].map(({ id }) => id);
  const { body } = await user.post('/api/marketplacefeed/search', { app_id: 1716, categories });
  const found = body.data.data.map(({ id }: { id: number }) => find(listing => listing.id === id).name);
  expect(found).toContain('Phone with two cameras');
  expect(found).not.toContain('Loudspeaker for the garden');
});
