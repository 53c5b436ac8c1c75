import { test as base, expect, type Served, serve } from '../journeys/journey';
import { scenes } from '../src/app/scenes';
import type { SceneKey } from '../src/core/navigation/scenes';
import { acts } from './acts';
import { type FaultName, faults } from './faults';
import { isFaultPossible, recordGoodRun, tryFault } from './tryFaults';
import type { SceneAct } from './visitor';

/** FAULTS="cut,two taps" runs only these faults. One name contains a comma with a space after it. */
const names = (process.env.FAULTS?.split(/,(?! )/) ?? Object.keys(faults)) as FaultName[];

const sceneActs = (Object.keys(scenes) as SceneKey[]).flatMap((scene): SceneAct[] => [
  { scene },
  ...Object.entries(acts[scene] ?? {}).map(([name, act]) => ({ scene, name, ...act })),
]);

const test = base.extend<object, { secured: Served }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the names of fixtures from this pattern
  secured: [({}, use) => serve(true, use), { scope: 'worker' }],
});

for (const sceneAct of sceneActs) {
  const { scene, name, reloads } = sceneAct;
  test(`${scene}: ${name ?? 'open'}`, async ({ browser, served, secured }) => {
    const good = await recordGoodRun(browser, served, sceneAct);
    // Leave out requests that the scene sends when it opens: the test that only opens it covers them.
    const opening = name && !reloads ? await recordGoodRun(browser, served, { scene }) : null;
    const problems: string[] = [];
    for (const request of good.answers.keys()) {
      if (opening?.answers.has(request)) continue;
      for (const fault of names.filter(fault => isFaultPossible(good, request, fault))) {
        const platform = faults[fault].kind === 'lost' ? secured : served;
        let found = await tryFault(browser, platform, good, request, fault);
        // Try again, because a busy machine can cause problems too.
        if (found.length) found = await tryFault(browser, platform, good, request, fault);
        if (found.length) problems.push(`${request} · ${fault} · ${found.join('; ')}`);
      }
    }
    expect(problems).toEqual([]);
  });
}
