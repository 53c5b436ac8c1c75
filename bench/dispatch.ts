import { readFile } from 'node:fs/promises';
import { run } from './served';

const REPORT = 'build/dispatch.json';

/** Measures how long all slices together take to handle one action. */
export async function dispatch() {
  await run(`vitest bench --run --outputJson ${REPORT} bench/dispatch.bench.ts`);
  const { files } = JSON.parse(await readFile(REPORT, 'utf8'));
  const milliseconds: number = files[0].groups[0].benchmarks[0].median;
  return { 'one dispatch through all slices': `${(milliseconds * 1000).toFixed(1)} µs` };
}
