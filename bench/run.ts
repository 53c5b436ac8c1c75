import { provideBrowser } from '../scripts/browser';
import { chat } from './chat';
import { dispatch } from './dispatch';
import { feed } from './feed';
import { list } from './list';
import { map } from './map';
import { market } from './market';
import { shop } from './shop';
import { size } from './size';
import { start } from './start';
import { typing } from './typing';

const benchmarks: Record<string, () => Promise<Record<string, string>>> = {
  size,
  start,
  dispatch,
  list,
  chat,
  shop,
  feed,
  typing,
  market,
  map,
};

/** Prints the figures of all benchmarks, or of those that are named. */
async function main() {
  provideBrowser();
  const names = process.argv.length > 3 ? process.argv.slice(3) : Object.keys(benchmarks);
  for (const name of names) {
    const measure = benchmarks[name];
    if (!measure)
      throw new Error(`There is no benchmark "${name}", only ${Object.keys(benchmarks).join(', ')}.`);
    for (const [figure, value] of Object.entries(await measure())) console.log(figure.padEnd(50), value);
  }
}

main().catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
