import { scroll } from './list';
import { run, waitForHome, withServed } from './served';

const MALL = 2100;
const SECONDS = 5;
const SPEED = 100;

/** Measures how smoothly the 2,000 products of the largest shop scroll once they are loaded. */
export async function shop() {
  await run('npm run site');
  return withServed('build/site', async open => {
    const app = await open();
    await app.storeSignIn('selma');
    await app.load();
    await waitForHome(app);
    await app.open('shopProduct', { selectedBusinessId: MALL });
    const row = app.page.getByRole('listitem');
    await row.first().waitFor();
    const { requests } = app.platform.state;
    const pages = () => requests.filter(({ path }) => path.endsWith('/v2/products')).length;
    while (pages() < 40) await app.page.evaluate(scroll, [0.2, 3000] as const);
    await row.last().waitFor();
    await app.page.evaluate(scroll, [0.1, -1e6] as const);
    const { due, dropped } = await app.page.evaluate(scroll, [SECONDS, SPEED] as const);
    return { 'frames dropped while 2,000 products scroll': `${dropped} of ${due}` };
  });
}
