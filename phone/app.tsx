import { afterEach, beforeEach, expect, jest } from '@jest/globals';
import { configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { App } from '../src/app/App';
import { router } from '../src/core/navigation/router';
import type { SceneKey } from '../src/core/navigation/scenes';
import { forgetNotices } from '../src/core/notices/notify';
import { hasAllResponses } from './device';
import { layoutFaults } from './faults';
import type { Drawn } from './layout';

configure({ asyncUtilTimeout: 15_000 });

const SPLASH_TIME = 3000;

/** Check often, because the tests wait for many scenes that open quickly. */
const SOON = { interval: 10 };

/** Errors and warnings of React, React Native and the application. */
const complaints: string[] = [];
const complain = (...details: unknown[]) => {
  complaints.push(details.map(detail => (detail as Error)?.stack ?? JSON.stringify(detail)).join(' '));
};

beforeEach(() => {
  // The application updates itself, so its updates aren't wrapped in `act`.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  jest.spyOn(console, 'error').mockImplementation(complain);
  jest.spyOn(console, 'warn').mockImplementation(complain);
});
afterEach(() => {
  // A notice that one test leaves open would cover the next one.
  forgetNotices();
  expect(complaints.splice(0)).toEqual([]);
});

/** Finds text outside of text elements. Browsers show it, but on a phone the application crashes. */
const looseTexts = ({ type, children }: Drawn): string[] =>
  (children ?? []).flatMap(child => {
    if (typeof child !== 'string') return looseTexts(child);
    return /^(Text|RNSVGTSpan)$/.test(type) ? [] : [`"${child}" in ${type}`];
  });

/** Waits until everything is loaded, and expects no problems on the screen. */
export async function expectNoProblems(place: string): Promise<void> {
  await waitFor(() => expect(hasAllResponses()).toBe(true), SOON);
  const faults = await layoutFaults();
  const problems = [...complaints.splice(0), ...looseTexts(screen.toJSON() as Drawn), ...faults];
  expect({ place, problems }).toEqual({ place, problems: [] });
}

/** Starts the application and skips its splash. */
export async function start(first: SceneKey): Promise<void> {
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['nextTick', 'setImmediate'] });
  render(<App />);
  jest.advanceTimersByTime(SPLASH_TIME);
  jest.useRealTimers();
  await waitFor(() => expect(router.current()).toBe(first));
}

/** Opens a scene, closes all others, and waits for its code. */
export async function open(key: SceneKey, params?: object): Promise<void> {
  (router.reset as (key: SceneKey, params?: object) => void)(key, params);
  const isScene = ({ props }: { props: { dataSet?: { scene: string } } }) => props.dataSet?.scene === key;
  await waitFor(
    () =>
      expect(screen.UNSAFE_root.findAll(isScene).length > 0 && !screen.queryByTestId('arriving')).toBe(true),
    SOON,
  );
}

/** Compares a boolean, because describing how an element differs from `null` takes half a second. */
export const waitUntilGone = (what: string, find: (what: string) => unknown) =>
  waitFor(() => expect(Boolean(find(what))).toBe(false));

export async function press(name: string | RegExp, role = 'button', event = {}): Promise<void> {
  fireEvent.press(await screen.findByRole(role, { name }), event);
}

export const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** In milliseconds. A notice that opens by itself ignores taps at first, so wait this long before a tap on it. */
export const QUIET = 500;
