import { scroll } from './list';
import { run, scriptsUntilHome, withServed } from './served';

const SECONDS = 5;

/** Measures how smoothly a map with 500 markers moves, and whether the start loads the map's code. */
export async function map() {
  await run('npm run site');
  return withServed('build/site', async open => {
    const app = await open();
    const scripts = await scriptsUntilHome(app);
    const withMap = scripts.filter(script => script.includes('leaflet-container'));

    await app.openGallery('maps');
    const sample = app.page.getByRole('region', { name: 'Hundreds of places' });
    await sample.scrollIntoViewIfNeeded();
    await sample.getByRole('img', { name: 'Shop 499' }).waitFor();
    const { x = 0, y = 0, width = 0, height = 0 } = (await sample.boundingBox()) ?? {};
    const { mouse } = app.page;
    await mouse.move(x + width / 2, y + height / 2);
    await mouse.down();
    const counted = app.page.evaluate(scroll, [SECONDS, 0] as const);
    let isOver = false;
    counted.finally(() => {
      isOver = true;
    });
    for (let step = 0; !isOver; step += 1)
      await mouse.move(x + width / 2 + 80 * Math.sin(step / 20), y + height / 2 + 80 * Math.cos(step / 20));
    await mouse.up();
    const { due, dropped } = await counted;
    return {
      'scripts of the map until the home scene': String(withMap.length),
      'frames dropped while 500 markers are dragged': `${dropped} of ${due}`,
    };
  });
}
