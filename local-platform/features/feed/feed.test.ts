import { beforeEach, expect, test } from 'vitest';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';
import { postCategories } from './categories';

const platform = new Platform(features);
const { selma, frieda } = demoUsers;
const as = (user: typeof selma) => caller(platform).signIn(user);

beforeEach(() => platform.reset());

const postForm = (user: typeof selma, business: number, files = ['filename0.jpg', 'filename1.mp4']) => {
  const form = new FormData();
  const fields = {
    business_id: 1716,
    user_id: user.id,
    post_as_business: business,
    title: 'New',
    detail: 'Hi',
  };
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value));
  form.append('categories[]', String(postCategories[0]?.id));
  for (const name of files) form.append('media[]', new Blob(['x']), name);
  return form;
};

test('a linked post comes first, and a category contains only its own posts', async () => {
  const user = await as(selma);
  const { id, categories } = platform.state.posts[70] ?? { id: 0, categories: [] };
  const list = (app: string, rest = '') =>
    user.get(`/api/marketplacefeed/feeds?app_id=${encodeURIComponent(app)}&category=4${rest}`);
  expect((await list(`1716/feedId/${id}`)).body.data.data[0].id).toBe(id);
  const { body } = await list('1716', `&subcategory[0]=${categories[0]}`);
  expect(body.data.total).toBe(
    platform.state.posts.filter(post => post.categories[0] === categories[0]).length,
  );
});

test('users can post for their own businesses only, with photos and videos', async () => {
  const [user, owner] = await Promise.all([as(selma), as(frieda)]);
  const add = '/api/marketplace/listing/post/add';
  expect((await user.post(add, postForm(selma, 2101))).status).toBe(403);
  expect((await user.post(add, postForm(frieda, 0))).status).toBe(403);
  expect((await owner.post(add, postForm(frieda, 2101))).body.success).toBe(true);
  const { body } = await user.get('/api/marketplacefeed/feeds?app_id=1716');
  expect(body.data.data[0].data).toMatchObject({
    posterName: 'Bakery am Markt',
    isBusiness: true,
    media: [{ type: 'IMAGE' }, { type: 'VIDEO' }],
  });
});

test('pays for the answers to a survey only once', async () => {
  const user = await as(selma);
  const balance = () => platform.state.coins.get(selma.id) ?? 0;
  const before = balance();
  const answer = { 'answers[0][id]': '6011', 'answers[0][answer]': '2' };
  const send = (body: object) => user.post('/api/marketplacefeed/survey/601/answers', body);
  expect((await send({})).status).toBe(422);
  expect((await send(answer)).body.success).toBe(true);
  expect((await send(answer)).status).toBe(422);
  expect(balance()).toBe(before + 15);
});
