import { beforeEach, expect, test } from 'vitest';
import type { CategoryNode } from '#/features/directory/records';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';
import { listedOf } from './businesses';

const platform = new Platform(features);
const signIn = (user: keyof typeof demoUsers) => caller(platform).signIn(demoUsers[user]);
const BASE = '/api/ecosystem/businesslistings';

beforeEach(() => platform.reset());

const businessesIn = ({ business, all_children = [] }: CategoryNode): unknown[] => [
  ...(business ? [business] : []),
  ...all_children.flatMap(businessesIn),
];

test('the regions together contain all businesses', async () => {
  const selma = await signIn('selma');
  const regions = (await selma.get(`${BASE}/getall/44`)).body.obj as CategoryNode[];
  expect(regions).toHaveLength(6);
  const trees = await Promise.all(
    regions.map(({ id }) => selma.get(`${BASE}/subcategoriesandbusinesses/getall/${id}`)),
  );
  const found = new Set(
    trees.flatMap(({ body }) => businessesIn(body.obj[0]).map(business => (business as { id: number }).id)),
  );
  expect(found.size).toBe(listedOf(platform.state).length);
  expect(found.size).toBe(150);
});

test('a favourite belongs to one user, and a second toggle removes it', async () => {
  const [selma, anil] = [await signIn('selma'), await signIn('anil')];
  const listOf = async (user: typeof selma) =>
    (await user.get('/api/voduzuduziz/business/favorite/list')).body.data.length;
  const id = listedOf(platform.state)[0]?.merchant.business_id;
  const toggle = () => selma.post(`/api/voduzuduziz/business/favorite/${id}/toggle`);
  const { body } = await toggle();
  expect(body.data.business_id).toBe(id);
  expect([await listOf(selma), await listOf(anil)]).toEqual([1, 0]);
  await toggle();
  expect(await listOf(selma)).toBe(0);
});

test('refuses to price more products than there are', async () => {
  const selma = await signIn('selma');
  const seller = listedOf(platform.state).find(({ merchant }) => merchant.business_id % 4 !== 2);
  const address = `${BASE}/entry/getadditionaldetail/${seller?.merchant.business_id}`;
  const [product] = (await selma.get(address)).body.products;
  const priced = (quantity: number) =>
    selma.post('/api/wallet/listingproducts', { products: [{ id: product.id, quantity }] });
  expect((await priced(product.quantity)).body.data[0].amount).toBe(product.amount * product.quantity);
  expect((await priced(product.quantity + 1)).status).toBe(422);
  expect((await priced(-1)).status).toBe(422);
});
