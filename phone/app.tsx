import { afterEach, beforeEach, expect, jest } from '@jest/globals';
import { configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { App } from '../src/app/App';
import { forgetNotices } from '../src/core/notify';
import { router } from '../src/core/router';
import type { SceneKey } from '../src/core/scenes';
import { isAnswered } from './device';
import { layoutFaults } from './faults';
import type { Drawn } from './layout';

configure({ asyncUtilTimeout: 15_000 });

const SPLASH_TIME = 3000;

/** Many scenes are waited for, each for a moment. */
const SOON = { interval: 10 };

/** What React, the toolkit or the application itself complain of. */
const complaints: string[] = [];
const complain = (...details: unknown[]) => {
  complaints.push(details.map(detail => (detail as Error)?.stack ?? JSON.stringify(detail)).join(' '));
};

beforeEach(() => {
  // The application moves by itself, and nobody announces each of its steps.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  jest.spyOn(console, 'error').mockImplementation(complain);
  jest.spyOn(console, 'warn').mockImplementation(complain);
});
afterEach(() => {
  // A notice that a test leaves open would stand over the next one.
  forgetNotices();
  expect(complaints.splice(0)).toEqual([]);
});

/** Text that stands in no text element: browsers draw it, a phone ends the application. */
const looseTexts = ({ type, children }: Drawn): string[] =>
  (children ?? []).flatMap(child => {
    if (typeof child !== 'string') return looseTexts(child);
    return /^(Text|RNSVGTSpan)$/.test(type) ? [] : [`"${child}" in ${type}`];
  });

/** Nothing is wrong with what is on the screen, once all of it has come. */
export async function expectPeace(place: string): Promise<void> {
  await waitFor(() => expect(isAnswered()).toBe(true), SOON);
  const faults = await layoutFaults();
  const problems = [...complaints.splice(0), ...looseTexts(screen.toJSON() as Drawn), ...faults];
  expect({ place, problems }).toEqual({ place, problems: [] });
}

/** Starts the application and jumps over its splash. */
export async function start(first: SceneKey): Promise<void> {
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['nextTick', 'setImmediate'] });
  render(<App />);
  jest.advanceTimersByTime(SPLASH_TIME);
  jest.useRealTimers();
  await waitFor(() => expect(router.current()).toBe(first));
}

/** Opens a scene as the only one, and waits for its code. */
export async function open(key: SceneKey, params?: object): Promise<void> {
  (router.reset as (key: SceneKey, params?: object) => void)(key, params);
  const isScene = ({ props }: { props: { dataSet?: { scene: string } } }) => props.dataSet?.scene === key;
  await waitFor(
    () =>
      expect(screen.UNSAFE_root.findAll(isScene).length > 0 && !screen.queryByTestId('arriving')).toBe(true),
    SOON,
  );
}

/** An element can't be compared: to tell how it differs from none takes half a second. */
export const gone = (what: string, find: (what: string) => unknown) =>
  waitFor(() => expect(Boolean(find(what))).toBe(false));

export async function press(name: string | RegExp, role = 'button', event = {}): Promise<void> {
  fireEvent.press(await screen.findByRole(role, { name }), event);
}

export const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** What comes unasked listens once nobody has tapped for a moment. */
export const QUIET = 500;
