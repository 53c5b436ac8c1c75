import { mediaNamed } from '../local-platform/features/feed/posts';
import { scroll } from './list';
import { run, scriptsUntilHome, withServed } from './served';

const POSTS = 1000;
const SECONDS = 5;
const SPEED = 100;

/** Measures how smoothly 1,000 posts with pictures scroll, and whether the start loads the feed's code. */
export async function feed() {
  await run('npm run site');
  return withServed('build/site', async open => {
    const app = await open();
    const { state } = app.platform;
    const entries = state.feedEntries.filter(({ type }) => type === 'POST');
    state.feedEntries = Array.from({ length: POSTS }, (_, index) => {
      const entry = entries[index % entries.length] as (typeof entries)[number];
      const media = [0, 1].map(place => mediaNamed(`places-${index % 50}-${place}`, false));
      return {
        ...entry,
        id: index + 1,
        show: user => {
          const { data, ...rest } = entry.show(user);
          return { ...rest, data: { ...data, media } };
        },
      };
    });

    const scripts = await scriptsUntilHome(app);
    const atStart = scripts.filter(script => script.includes('No feeds found')).length;

    await app.tab('Feed').click();
    await app.page.getByRole('article').first().waitFor();
    const pages = () =>
      state.requests.filter(({ path }) => path.startsWith('/api/marketplacefeed/feeds')).length;
    while (pages() < POSTS / 10) await app.page.evaluate(scroll, [0.2, 3000] as const);
    await app.page.waitForTimeout(500);
    await app.page.evaluate(scroll, [0.1, -1e6] as const);
    const { due, dropped } = await app.page.evaluate(scroll, [SECONDS, SPEED] as const);
    return {
      'scripts with the feed before home is there': String(atStart),
      'frames dropped while 1,000 posts scroll': `${dropped} of ${due}`,
    };
  });
}
