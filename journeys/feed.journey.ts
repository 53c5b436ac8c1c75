import { join } from 'node:path';
import { type App, demoUsers, expect, test } from './journey';

const { selma, frieda } = demoUsers;
const FEEDS = '**/api/marketplacefeed/**';

/** A real video, because the browser reads its width and height. */
const clip = join(__dirname, '../local-platform/media/clip.mp4');

async function openFeed(app: App, user: 'selma' | 'frieda' = 'selma') {
  await app.startAs(user);
  await app.tab('Feed').click();
  await app.page.getByRole('article').first().waitFor();
}

const cards = (app: App) => app.page.getByRole('article');
const card = (app: App, title: string) => app.page.getByRole('article', { name: title, exact: true });
const titles = (app: App) => cards(app).evaluateAll(list => list.map(({ ariaLabel }) => ariaLabel));
const countRequests = (app: App, end: string) =>
  app.platform.state.requests.filter(({ path }) => path.endsWith(end)).length;

test('scrolling shows every post once, and another tab or search never shows posts of the previous one', async ({
  app,
}) => {
  await openFeed(app);
  const seen = new Set<string>();
  const { posts } = app.platform.state;
  await expect(async () => {
    for (const title of await titles(app)) seen.add(title ?? '');
    await app.page.mouse.move(200, 400);
    await app.page.mouse.wheel(0, 900);
    expect(seen.size).toBeGreaterThanOrEqual(30);
  }).toPass({ intervals: [60] });
  const wanted = posts.slice(0, 30).map(({ title }) => title);
  expect(wanted.filter(title => !seen.has(title))).toEqual([]);

  await app.page.route(FEEDS, async route => {
    // The responses to the first requests come last.
    const isFirst = route.request().url().includes('subcategory');
    await new Promise(resolve => setTimeout(resolve, isFirst ? 500 : 50));
    await route.continue();
  });
  await app.page.mouse.wheel(0, -400);
  await app.tab('News').click();
  await app.tab('All').click();
  await app.button('Search').click();
  const field = app.page.getByPlaceholder('Search...');
  await field.pressSequentially('bongo');
  await expect(card(app, 'Who has seen Bongo?')).toBeVisible();
  await app.page.waitForTimeout(600);
  for (const title of await titles(app)) expect(title).toContain('Bongo');
  await field.fill('');
  await expect(card(app, posts[0]?.title ?? '')).toBeVisible();
  await app.back();
  await expect(field).toHaveCount(0);
});

test("posts keep the height with which they appear, so that the feed doesn't jump under a finger", async ({
  app,
  page,
}) => {
  await page.addInitScript(() => {
    const atFirst = new Map<Element, number>();
    // Measure each post before the browser draws it.
    const look = new MutationObserver(() => {
      for (const post of document.querySelectorAll('article'))
        if (!atFirst.has(post)) atFirst.set(post, post.clientHeight);
    });
    look.observe(document, { childList: true, subtree: true });
    const grown = () => [...atFirst].map(([post, height]) => post.clientHeight - height);
    Object.assign(window, { grown });
  });
  await openFeed(app);
  await expect(app.button('READ MORE').nth(2)).toBeAttached();
  const grown = await page.evaluate(() => (window as unknown as { grown: () => number[] }).grown());
  expect(grown.length).toBeGreaterThan(3);
  expect(grown.filter(Boolean)).toEqual([]);
});

test('a coin for a post shows on its card, on the open post and in the list of givers, even after a lost response', async ({
  app,
}) => {
  await openFeed(app);
  const post = app.platform.state.posts[0];
  const first = card(app, post?.title ?? '');
  await first.getByRole('button', { name: 'Give a Querl' }).click();
  await expect(first.getByRole('button', { name: '1 Querls' })).toBeVisible();

  // The response is lost, and the list, which shows the real state, is slow.
  app.fault({ path: '/api/marketplacefeed/*', delay: 1500 });
  app.fault({ path: `/api/feed/${post?.id}/toggle-like`, after: true, times: 1 });
  await first.getByRole('button', { name: 'Take the Querl back' }).click();
  await expect(first.getByRole('button', { name: '0 Querls' })).toBeVisible();
  await expect(app.text('Something went wrong')).toHaveCount(0);

  await first.getByRole('button', { name: 'Give a Querl' }).click();
  await first.getByRole('button', { name: /^Open/ }).click();
  await app
    .dialog(post?.title ?? '')
    .getByText('1 Querls')
    .click();
  await expect(app.dialog('Querls').getByRole('listitem', { name: 'Selma Nangolo' })).toBeVisible();
});

test("a coin that takes long to give can't be given again after a change of tab", async ({ app }) => {
  await openFeed(app);
  const post = app.platform.state.posts[0];
  const first = card(app, post?.title ?? '');
  const toggle = `/api/feed/${post?.id}/toggle-like`;
  app.fault({ path: toggle, delay: 2000 });
  await first.getByRole('button', { name: 'Give a Querl' }).click();
  await app.tab('Home').click();
  await app.tab('Feed').click();
  await expect(first.getByRole('button', { name: 'Give a Querl' })).toBeDisabled();
  await expect(first.getByRole('button', { name: 'Take the Querl back' })).toBeEnabled();
  expect(countRequests(app, toggle)).toBe(1);
});

test('new comments and replies show at once and on return, and only comments are counted', async ({
  app,
}) => {
  await openFeed(app);
  const post = app.platform.state.posts[1];
  const second = card(app, post?.title ?? '');
  const comment = second.getByRole('button', { name: /^Comment/ });
  const comments = app.dialog('Comments');
  const replies = app.dialog('Replies');
  const write = async (place: typeof comments, text: string) => {
    await place.getByPlaceholder('Write a comment...').fill(text);
    await place.getByRole('button', { name: 'Send' }).click();
    await expect(place.getByRole('listitem', { name: text })).toBeVisible();
  };
  await comment.click();
  await write(comments, 'Rye, please!');
  await comments.getByRole('button', { name: 'Reply to Selma Nangolo' }).click();
  await write(replies, 'With seeds.');

  // The comment is stored but the response is lost: the comment shows, and the text stays in the field.
  app.fault({ path: `/api/feed/${post?.id}/comment/new`, after: true, times: 1 });
  await replies.getByPlaceholder('Write a comment...').fill('And nuts.');
  await replies.getByRole('button', { name: 'Send' }).click();
  await app.button('OK').click();
  await expect(replies.getByRole('listitem', { name: 'And nuts.' })).toBeVisible();
  await expect(replies.getByPlaceholder('Write a comment...')).toHaveValue('And nuts.');
  await app.back();
  await app.back();
  await expect(comment).toHaveAccessibleName('Comment, 2 so far');
  await comment.click();
  await expect(comments.getByRole('listitem', { name: 'With seeds.' })).toBeVisible();
  expect(post?.comments.at(-1)?.replies).toHaveLength(2);
});

for (const [fate, isLost, message] of [
  ['comes late', false, 'Your comment has been sent.'],
  ['gets lost', true, /Your comment may have been sent/],
] as const)
  test(`a comment whose response ${fate} shows when the user comes back`, async ({ app }) => {
    await openFeed(app);
    const post = app.platform.state.posts[1];
    const comment = card(app, post?.title ?? '').getByRole('button', { name: /^Comment/ });
    await comment.click();
    await app.page.getByPlaceholder('Write a comment...').fill('Rye, please!');
    app.fault({ path: `/api/feed/${post?.id}/comment/new`, after: isLost, delay: 2000, times: 1 });
    await app.button('Send').click();
    await app.back();
    await comment.click();
    await expect(app.text(message)).toBeVisible();
    await expect(app.dialog('Comments').getByRole('listitem', { name: 'Rye, please!' })).toBeVisible();
  });

test("a new comment isn't taken for a reply, and its draft survives a change of tab", async ({ app }) => {
  const post = app.platform.state.posts[1];
  const first = post?.comments[0];
  // Posts and comments are numbered separately, so their ids can be equal.
  if (post && first) first.id = post.id;
  await openFeed(app);
  const comment = card(app, post?.title ?? '').getByRole('button', { name: /^Comment/ });
  const textIn = (title: string) => app.dialog(title).getByPlaceholder('Write a comment...');
  await comment.click();
  await textIn('Comments').fill('Rye, please!');
  await app
    .button(/^Reply to/)
    .first()
    .click();
  await expect(textIn('Replies')).toHaveValue('');
  await app.back();
  await app.back();
  await app.tab('Wallet').click();
  await app.tab('Feed').click();
  await comment.click();
  await expect(textIn('Comments')).toHaveValue('Rye, please!');
  await app.button('Send').click();
  await expect(textIn('Comments')).toHaveValue('');
  await app.button('Send').click();
  await expect(app.text('Please enter a comment')).toHaveCount(0);
  expect(post?.comments).toHaveLength(2);
});

test('a link opens its post once, whatever town is selected, and the post can be reported', async ({
  app,
}) => {
  const post = app.platform.state.posts[70];
  const town = app.platform.state.posts.find(other => other.town !== post?.town)?.town;
  await app.page.addInitScript(
    towns => localStorage.setItem('selectedLocation', towns),
    JSON.stringify([{ id: town, name: 'The picked one' }]),
  );
  await openFeed(app);
  await app.page.evaluate(id => {
    location.hash = `feed/1716/feedId/${id}`;
  }, post?.id);
  const opened = app.dialog(post?.title ?? '');
  await opened.getByRole('button', { name: /^More about/ }).click();
  await app.button('Report feed').click();
  await expect(app.text('Thank you. We will look at this post.')).toBeVisible();
  expect(app.platform.state.feedReports).toEqual([{ user_id: selma.id, feed_id: post?.id }]);
  await app.back();
  await app.tab('Events').last().click();
  await app.tab('All').last().click();
  await expect(app.scene('main').getByRole('article').first()).toBeVisible();
  await expect(opened).toHaveCount(0);

  // The tabs stay when the user comes back, even if loading them fails.
  const noTabs = { path: '/api/marketplacefeed/categories', status: 500, times: 1 };
  await app.tab('Wallet').last().click();
  app.fault({ ...noTabs });
  await app.tab('Feed').last().click();
  await expect(app.scene('main').getByRole('article').first()).toBeVisible();
  await expect(app.scene('main').getByRole('tab', { name: 'Events' })).toBeVisible();

  // The tabs of another business can't be loaded. The tabs of the first one must not replace them.
  app.fault({ ...noTabs });
  await app.open('main', { feedPage: 1, value_id: 12 });
  await expect(app.scene('main').getByRole('article').first()).toBeVisible();
  await expect(app.scene('main').getByRole('tab', { name: 'Events' })).toHaveCount(0);
});

test('the user can still create a post after following a link that only contains the id of a post', async ({
  app,
}) => {
  await openFeed(app);
  const linked = app.platform.state.posts[20];
  await app.page.evaluate(id => {
    location.hash = `feed/feedId/${id}`;
  }, linked?.id);
  await app.dialog(linked?.title ?? '').waitFor();
  await app.back();
  await app.scene('main').getByRole('button', { name: 'Create a post' }).click();
  await app.field('TYPE YOUR MESSAGE').fill('See you there!');
  await app.page.getByRole('checkbox', { name: 'Events' }).click();
  await app.button('POST').click();
  await expect(app.text('Your post is in the feed.')).toBeVisible();
});

test('a business posts photos and a video, and the draft is kept if the first attempt fails', async ({
  app,
}) => {
  await openFeed(app, 'frieda');
  const photo = await app.page.screenshot();
  const choose = async (
    button: string,
    files: Parameters<Awaited<ReturnType<typeof pick>>['setFiles']>[0],
  ) => {
    const chooser = pick();
    await app.button(button).click();
    await (await chooser).setFiles(files);
  };
  const pick = () => app.page.waitForEvent('filechooser');
  const named = (name: string) => ({ name, mimeType: 'image/png', buffer: photo });

  await app.button('Create a post').click();
  await app.button(/Change$/).click();
  await app.page.getByRole('radio', { name: 'Bakery am Markt' }).click();
  await app.field('GIVE YOUR POST A TITLE').fill('Plum cake');
  await choose('Add photos', [named('one.png'), named('two.png')]);
  await expect(app.page.getByRole('img', { name: 'Photo 2' })).toBeVisible();
  await choose('Add a video', clip);
  await expect(app.page.getByRole('img', { name: 'Video 1' })).toBeVisible();
  await app.field('TYPE YOUR MESSAGE').fill('From four o’clock.');
  await app.field('TYPE YOUR MESSAGE').blur();
  // The categories are at the end of the form, out of sight.
  await app.page.setViewportSize({ width: 390, height: 600 });
  await app.button('POST').click();
  await expect(app.text('Please select at least 1 category')).toBeInViewport({ ratio: 1 });
  await app.page.getByRole('checkbox', { name: 'Food' }).click();

  const ADD = '/api/marketplace/listing/post/add';
  app.fault({ path: ADD, drop: true, delay: 2000, times: 1 });
  await app.button('POST').click();
  await expect(app.text('Posting...')).toBeVisible();
  await app.tab('Wallet').click();
  await app.tab('Feed').click();
  await expect(app.text('Posting...')).toBeVisible();
  await app.button('OK').click();
  await expect(app.text('Posting...')).toHaveCount(0);

  await app.button('Create a post').click();
  await expect(app.field('TYPE YOUR MESSAGE')).toHaveValue('From four o’clock.');
  await expect(app.page.getByRole('img', { name: /^Photo/ })).toHaveCount(2);
  await app.button('POST').click();
  await expect(app.text('Your post is in the feed.')).toBeVisible();
  await app.button('OK').click();
  expect(countRequests(app, ADD)).toBe(2);

  const post = card(app, 'Plum cake');
  await expect(post).toHaveCount(1);
  await expect(post).toContainText('Bakery am Markt');
  await expect(post.getByRole('button', { name: 'Video 3 of 3' })).toBeVisible();
  expect(app.platform.state.posts.filter(({ title }) => title === 'Plum cake')).toHaveLength(1);
  expect(frieda.feed_businesses).toHaveLength(2);
});

test('only five photos can be added, and the draft of a post is kept', async ({ app }) => {
  await openFeed(app);
  const photo = await app.page.screenshot();
  await app.button('Create a post').click();
  await app.field('TYPE YOUR MESSAGE').fill('What a night!');
  const chooser = app.page.waitForEvent('filechooser');
  await app.button('Add photos').click();
  const files = Array.from({ length: 6 }, (_, index) => ({
    name: `${index}.png`,
    mimeType: 'image/png',
    buffer: photo,
  }));
  await (await chooser).setFiles(files);
  await expect(app.text('The others were not added.')).toBeVisible();
  await app.button('OK').click();
  // A tap on the middle of a photo doesn't remove it.
  await app.page.getByRole('img', { name: 'Photo 1' }).click();
  await app.button('Remove Photo 2').click();
  await app.back();
  await app.tab('Wallet').click();
  await app.tab('Feed').click();
  await app.button('Create a post').click();
  await expect(app.field('TYPE YOUR MESSAGE')).toHaveValue('What a night!');
  await expect(app.page.getByRole('img', { name: /^Photo/ })).toHaveCount(4);
});

test("an empty page doesn't end the feed, and a linked post only opens if it is on the first page", async ({
  app,
}) => {
  const { posts } = app.platform.state;
  const linked = posts[12];
  await app.startAs('selma');
  await app.page.route('**/api/marketplacefeed/feeds?*', async route => {
    const url = new URL(route.request().url());
    url.searchParams.set('app_id', '1716');
    const response = await route.fetch({ url: url.href });
    const body = await response.json();
    if (url.searchParams.get('page') === '1') body.data.data = [];
    await route.fulfill({ response, json: body });
  });
  await app.page.evaluate(id => {
    location.hash = `feed/1716/feedId/${id}`;
  }, linked?.id);
  await expect(card(app, linked?.title ?? '')).toBeAttached();
  await expect(app.dialog(linked?.title ?? '')).toHaveCount(0);
});

test('a video that failed to load can be loaded again, and pauses when another scene covers it', async ({
  app,
}) => {
  await openFeed(app);
  const isVideo = ({ type }: { type: string }) => type === 'VIDEO';
  const post = app.platform.state.posts.slice(0, 10).find(({ media }) => media.some(isVideo));
  const clips = '**/cdn/video/**';
  await app.page.route(clips, route => route.abort());
  await card(app, post?.title ?? '')
    .getByRole('button', { name: /^Video/ })
    .first()
    .click();
  await expect(app.text("This video couldn't be loaded.")).toBeVisible();
  await app.page.unroute(clips);
  await app.button('TRY AGAIN').click();
  const video = app.page.locator('video');
  await expect(video).toHaveJSProperty('error', null);
  await expect(app.text("This video couldn't be loaded.")).toHaveCount(0);

  // A video pauses when another scene covers it, because its controls are out of reach.
  await video.evaluate((shown: HTMLVideoElement) => {
    shown.loop = true;
  });
  await expect(video).toHaveJSProperty('paused', false);
  await app.open('contacts');
  await expect(video).toHaveJSProperty('paused', true);
});

test('a survey with every kind of question can be answered, and pays its reward once', async ({ app }) => {
  await app.withKeyboard();
  await openFeed(app);
  const before = app.platform.state.coins.get(selma.id) ?? 0;
  const survey = card(app, app.platform.state.posts[3]?.title ?? '');
  await survey.getByRole('button', { name: 'Take Survey' }).click();
  const scene = app.scene('TakeSurvey');
  const submit = scene.getByRole('button', { name: 'SUBMIT' });
  await scene.getByRole('textbox').nth(0).fill('Sossusvlei');
  await scene.getByRole('textbox').nth(1).fill('selma@example.com');
  await scene.getByRole('textbox').nth(2).fill('4');
  await scene.getByRole('radio', { name: 'Bumpy' }).click();
  await scene.getByRole('checkbox', { name: 'Dust' }).click();
  await scene.getByRole('checkbox', { name: 'Lions' }).click();
  const photo = { name: 'view.png', mimeType: 'image/png', buffer: await app.page.screenshot() };
  for (const [index, file] of [photo, clip, clip].entries()) {
    await expect(submit).toBeDisabled();
    const chooser = app.page.waitForEvent('filechooser');
    await scene.getByRole('button', { name: 'ADD ANOTHER FILE' }).nth(index).click();
    await (await chooser).setFiles(file);
    await expect(scene.getByRole('button', { name: /^Remove/ })).toHaveCount(index + 1);
  }
  // The Return key doesn't send the survey, because there may be questions left below.
  await scene.getByRole('textbox').nth(2).press('Enter');
  await scene.getByRole('checkbox', { name: 'Elephants' }).click();
  await submit.click();
  await expect(app.text(/You just earned 25 Querl/)).toBeVisible();
  // As a premium member Selma gets 10 more.
  expect(app.platform.state.coins.get(selma.id)).toBe(before + 35);
  await expect(async () => {
    await app.back();
    await expect(app.button('DONE')).toHaveCount(0, { timeout: 300 });
  }).toPass();
  await submit.click();
  await expect(app.text('You have answered this already.')).toBeVisible();
  expect(app.platform.state.coins.get(selma.id)).toBe(before + 35);
});

test("answers to a survey are kept after Back, and a lost response isn't reported as a failure", async ({
  app,
}) => {
  await openFeed(app);
  const { posts, coins } = app.platform.state;
  const before = coins.get(selma.id) ?? 0;
  const survey = posts[1]?.survey;
  const take = card(app, posts[1]?.title ?? '').getByRole('button', { name: survey?.buttonName });
  const scene = app.scene('TakeSurvey');
  await take.click();
  await scene.getByRole('radio').first().click();
  await app.back();
  await take.click();
  await expect(scene.getByRole('radio').first()).toBeChecked();
  app.fault({ path: `/api/marketplacefeed/survey/${survey?.id}/answers`, after: true, times: 1 });
  await scene.getByRole('button', { name: 'SUBMIT' }).click();
  await expect(app.text(/answers may have been sent/)).toBeVisible();
  expect(coins.get(selma.id)).toBeGreaterThan(before);
});

test('the thanks for a survey show even if the user leaves while it is being sent', async ({ app }) => {
  await openFeed(app);
  const post = app.platform.state.posts[5];
  const take = card(app, post?.title ?? '').getByRole('button', { name: post?.survey?.buttonName });
  await take.click();
  const field = app.scene('TakeSurvey').getByRole('textbox');
  await field.fill('Shade');
  app.fault({ path: '/api/marketplacefeed/survey/*', delay: 1500, times: 1 });
  await app.button('SUBMIT').click();
  await app.back();
  await expect(app.text('Thanks for taking this survey.')).toBeVisible();
  await take.click();
  await expect(field).toHaveValue('');
});

test('two taps on Send start one conversation with a business, and Back returns to its post', async ({
  app,
}) => {
  await openFeed(app);
  await app.page.mouse.move(200, 400);
  const later = app.platform.state.posts[6]?.title ?? '';
  await expect(async () => {
    await app.page.mouse.wheel(0, 500);
    await expect(card(app, later)).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [100] });
  const count = app.platform.state.conversations.length;
  await card(app, later)
    .getByRole('button', { name: /^Chat with/ })
    .click();
  await app.page.getByPlaceholder('Aa').fill('Are you open today?');
  await app.button('Send').dblclick();
  await app.scene('chat').waitFor();
  expect(app.platform.state.conversations).toHaveLength(count + 1);
  await app.back();
  await expect(card(app, later)).toBeInViewport();
});
