import { scroll } from './list';
import { run, withServed } from './served';

const SECONDS = 5;
const SPEED = 100;

/** Measures how smoothly listings scroll while each of them counts down. */
export async function market() {
  await run('npm run site');
  return withServed('build/site', async open => {
    const app = await open();
    await app.openGallery('longMarketplace');
    await app.button('Open Auction 0').waitFor();
    const { due, dropped } = await app.page.evaluate(scroll, [SECONDS, SPEED] as const);
    return { 'frames dropped while 1,000 auctions scroll': `${dropped} of ${due}` };
  });
}
