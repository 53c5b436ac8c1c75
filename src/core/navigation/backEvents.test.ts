import { afterEach, expect, test, vi } from 'vitest';
import { listenForBack } from './backEvents';

interface Entry {
  state: unknown;
  /** Added by a script without a click of the user. */
  isUnasked?: boolean;
  /** The user clicked something while this entry was the current one. */
  isMet?: boolean;
}

/** The index of the entry to which Back leads from the newest one; negative outside of the application. */
const browsers: Record<string, (entries: Entry[]) => number> = {
  Chromium: entries => entries.length - 2,
  Safari: entries => entries.findLastIndex(({ isUnasked }) => !isUnasked) - 1,
  Firefox: entries => entries.slice(0, -1).findLastIndex(({ isMet }) => isMet),
};

afterEach(() => vi.unstubAllGlobals());

test.each(Object.entries(browsers))(
  '%s: each Back closes one thing and never leaves the page',
  async (_name, lead) => {
    // An entry from before the page was loaded.
    const entries: Entry[] = [{ state: 'reserve' }];
    let at = 0;
    let isTouched = false;
    const page = new EventTarget();
    const go = (to: number) => {
      if (to >= entries.length) return;
      at = to;
      page.dispatchEvent(new Event('popstate'));
    };
    vi.stubGlobal('window', page);
    vi.stubGlobal('document', new EventTarget());
    vi.stubGlobal('HTMLIFrameElement', class {});
    vi.stubGlobal('location', { hash: '', pathname: '/', search: '' });
    vi.stubGlobal('history', {
      get state() {
        return entries[at]?.state;
      },
      get length() {
        return entries.length;
      },
      replaceState: (state: unknown) => Object.assign(entries[at] as Entry, { state }),
      pushState(state: unknown) {
        at += 1;
        entries.splice(at, entries.length, { state, isUnasked: !isTouched });
      },
      forward: () => queueMicrotask(() => go(at + 1)),
    });

    const close = vi.fn(() => true);
    const stop = listenForBack(close);
    isTouched = true;
    Object.assign(entries[at] as Entry, { isMet: true });
    page.dispatchEvent(new Event('click'));
    isTouched = false;
    for (let times = 1; times <= 6; times += 1) {
      const target = lead(entries.slice(0, at + 1));
      expect(target, 'in the application').toBeGreaterThanOrEqual(0);
      go(target);
      await Promise.resolve();
      expect(close).toHaveBeenCalledTimes(times);
    }
    go(at + 1);
    expect(close).toHaveBeenCalledTimes(6);
    stop();
  },
);
