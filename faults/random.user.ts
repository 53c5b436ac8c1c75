/**
 * A user who presses at random while the connection keeps changing and other users send messages. The test
 * reports freezes, crashes, blank pages, endless spinners and errors. `build/random-user.log` also contains the
 * last steps before each of them. This command runs four seeds for ten minutes each:
 *
 *     SEED=1 RUNS=4 DURATION=600 npm run faults -- --workers 4
 *
 * The seed decides about the user, the window size and the steps. On a busy machine the application may seem
 * frozen for a moment: try the same seed again.
 */
import { appendFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import { App, demoUsers, expect, test } from '../journeys/journey';
import { sceneSamples } from '../journeys/sceneSamples';
import { sendChatMessage } from '../local-platform/features/chat/conversations';
import { scenes } from '../src/app/scenes';
import type { SceneKey } from '../src/core/navigation/scenes';

const number = (name: string, otherwise: number) => Number(process.env[name] ?? otherwise);
const DURATION = number('DURATION', 300) * 1000;
const SEED = number('SEED', 1);
const LOG = 'build/random-user.log';

const sizes = [
  [390, 780],
  [320, 640],
  [768, 1024],
  [1280, 800],
] as const;
const users = ['selma', 'johannes', 'frieda', 'anil'] as const;
const words = [
  'Thanks',
  '12',
  '081234567',
  'Brötchen & <b>Kaffee</b>',
  'a',
  '-5',
  '1,50',
  'selma@example.com',
  '🙂🙂',
  '',
];
const notPressed = /sign out|log ?out|delete my account|^yes, delete/i;

function createRandom(seed: number) {
  let state = (seed * 7919) % 4294967296;
  const next = () => {
    state = (state * 1664525 + 1013904223) % 4294967296;
    return state / 4294967296;
  };
  return { next, pick: <Item>(all: readonly Item[]) => all[Math.floor(next() * all.length)] as Item };
}

/** Runs in the page. */
function look() {
  const isVisible = (element: Element) =>
    element.checkVisibility({ visibilityProperty: true, opacityProperty: true });
  const waiting = '[role=progressbar]:not([aria-valuenow]),[data-testid=arriving]';
  return {
    spins: [...document.querySelectorAll(waiting)].some(isVisible),
    scene: [...document.querySelectorAll<HTMLElement>('[data-scene]')].at(-1)?.dataset.scene ?? '',
    isBlank: !document.getElementById('root')?.innerText.trim(),
  };
}

/** Runs in the page. Returns the middle of a random element that can be pressed. */
function choose([random, notPressed]: readonly [number, string]) {
  const roles = ['button', 'tab', 'radio', 'checkbox', 'switch', 'link', 'option'].map(
    role => `[role=${role}]`,
  );
  const nameOf = (element: HTMLElement) => element.ariaLabel || element.innerText;
  const all = [...document.querySelectorAll<HTMLElement>(['button', 'a', ...roles].join())].flatMap(
    element => {
      const { x, y, width, height } = element.getBoundingClientRect();
      const middle = { x: x + width / 2, y: y + height / 2 };
      const hit = document.elementFromPoint(middle.x, middle.y);
      const canBeHit = width > 1 && hit && (element.contains(hit) || hit.contains(element));
      if (!canBeHit || element.ariaDisabled === 'true' || new RegExp(notPressed, 'i').test(nameOf(element)))
        return [];
      return [{ ...middle, name: nameOf(element).trim().replace(/\s+/g, ' ').slice(0, 30) }];
    },
  );
  return all[Math.floor(random * all.length)];
}

for (let seed = SEED; seed < SEED + number('RUNS', 1); seed += 1)
  test(`a random user finds no problems, seed ${seed}`, async ({ browser, served }) => {
    test.setTimeout(DURATION + 120_000);
    const { next, pick } = createRandom(seed);
    const [width, height] = sizes[seed % 4] as (typeof sizes)[number];
    const user = users[(seed >> 2) % 4] as (typeof users)[number];
    const userId = demoUsers[user].id;
    const { state } = served.platform;
    served.platform.reset();

    const steps: string[] = [];
    const found = new Map<string, string>();
    const addProblem = (what: string) => {
      const key = what.replace(/\d+/g, '#').slice(0, 160);
      if (found.has(key)) return;
      found.set(key, what);
      appendFileSync(LOG, `${seed} ${user} ${width}: ${what}\n    after ${steps.slice(-8).join(' > ')}\n`);
    };

    const context = await browser.newContext({ viewport: { width, height }, hasTouch: seed % 2 === 0 });
    context.setDefaultTimeout(4000);

    const arrive = async () => {
      const page = await context.newPage();
      // After a freeze, faults may be left that would hit the sign-in.
      state.faults = [];
      await new App(page, served).storeSignIn(user);
      page.on('pageerror', ({ message }) => addProblem(`uncaught: ${message.split('\n')[0]}`));
      page.on('crash', () => addProblem('the page crashed'));
      page.on('dialog', dialog => void dialog.accept().catch(() => {}));
      page.on('console', message => {
        const text = message.text();
        // After a double tap on "Call" the browser blocks the second link.
        const isHarmless = /Failed to load resource|WebSocket|Not allowed to launch 'tel:/.test(text);
        if (message.type() === 'error' && !isHarmless) addProblem(`console: ${text.slice(0, 300)}`);
      });
      await page.goto(served.url);
      await page.locator('[data-scene=main]').waitFor({ timeout: 30_000 });
      return page;
    };

    /** Causes an event that doesn't come from the user. */
    const surprise = async () => {
      const kind = pick(['message', 'membership', 'cut', 'offline']);
      steps.push(`(${kind})`);
      if (kind === 'message') {
        const other = pick(Object.values(demoUsers).filter(({ id }) => id !== userId));
        const conversation = pick(state.conversations);
        sendChatMessage(served.platform, conversation, other, pick(words) || 'x');
      }
      if (kind === 'membership')
        served.platform.publish(`user-chat-channel-${userId}`, 'account-update', { premium_member: 1 });
      if (kind === 'cut') served.platform.sockets.disconnect();
      if (kind !== 'offline') return;
      await context.setOffline(true);
      await sleep(next() * 4000);
      await context.setOffline(false);
    };

    const changeConnection = () => {
      const connections = [
        [],
        [{ path: '*', delay: Math.floor(next() * 2500) }],
        [{ path: '/api/*', status: 500, times: 2 }],
        [{ path: '/api/*', drop: true, times: 2 }],
      ];
      state.faults = pick(connections);
      steps.push(`(line ${JSON.stringify(state.faults[0] ?? 'good')})`);
    };

    const act = async (page: Page, scene: string) => {
      const kind = next();
      if (kind < 0.62) {
        const target = await page.evaluate(choose, [next(), notPressed.source] as const);
        steps.push(`${scene}: ${target?.name ?? 'Escape'}`);
        if (!target) return page.keyboard.press('Escape');
        return page.mouse.click(target.x, target.y, { clickCount: next() < 0.1 ? 2 : 1 });
      }
      if (kind < 0.74) {
        const fields = page.locator('input:visible,textarea:visible');
        const count = await fields.count();
        const word = pick(words);
        steps.push(`type "${word}"`);
        if (count) await fields.nth(Math.floor(next() * count)).fill(word, { timeout: 800 });
        return;
      }
      if (kind < 0.86) {
        steps.push('scroll');
        await page.mouse.move(width / 2, height / 2);
        return page.mouse.wheel(0, next() < 0.8 ? 1500 + next() * 6000 : -5000);
      }
      if (kind < 0.95) {
        steps.push('back');
        return kind < 0.93 ? page.keyboard.press('Escape') : page.goBack({ timeout: 2000 });
      }
      if (kind < 0.96) {
        steps.push('reload');
        return page.reload({ timeout: 15_000 });
      }
      const key = pick((Object.keys(scenes) as SceneKey[]).filter(name => name !== 'splash'));
      steps.push(`open ${key}`);
      await new App(page, served).open(key, sceneSamples[key]);
    };

    let page = await arrive();
    const since = { spins: 0, isBlank: 0 };
    for (const end = Date.now() + DURATION; Date.now() < end; ) {
      if (next() < 0.08) changeConnection();
      if (next() < 0.06) await surprise();
      const seen = await Promise.race([
        page.evaluate(look).catch(() => null),
        sleep(10_000, 'frozen' as const),
      ]);
      if (seen === 'frozen') {
        addProblem('the application is frozen');
        page.close().catch(() => {});
        page = await arrive();
        continue;
      }
      if (!seen) {
        await sleep(500);
        continue;
      }
      for (const [what, patience] of [
        ['spins', 30_000],
        ['isBlank', 8000],
      ] as const) {
        if (!seen[what]) since[what] = 0;
        else since[what] ||= Date.now();
        if (since[what] && Date.now() - since[what] > patience)
          addProblem(`${what} for ever in ${seen.scene}`);
      }
      // The element may have disappeared in the meantime.
      await act(page, seen.scene).catch(() => {});
      await sleep(60 + (next() < 0.5 ? 0 : next() * 900));
    }
    await context.close();
    expect([...found.values()]).toEqual([]);
  });
