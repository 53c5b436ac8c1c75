import { useRef } from 'react';
import type { Failure, Outcome } from '../data/operation';
import { notify } from '../notices/notify';
import { useSubmit } from './useSubmit';

/** Reports refusals only. After a lost response, `useRemoteToggle` first reads the real state. */
export const onlyRefusals =
  (tell: (message: string) => void) =>
  ({ kind, message }: Failure): void => {
    if (kind === 'refused') tell(message);
  };

interface Options<Thing> {
  /** Use the same name in all scenes that show the thing, so that they don't undo each other's requests. */
  name: string;
  toggle: (thing: Thing) => Promise<Outcome<unknown>>;
  isOn: (thing: Thing) => boolean;
  /** Reads the real state from the platform; undefined if that fails. */
  readIsOn: (thing: Thing) => Promise<boolean | undefined>;
}

/**
 * For a state that the platform can only toggle, such as a heart. After a lost response it reads the real state,
 * because a second request might undo the first one. If that fails too, the next tap reads the state before it sends
 * anything.
 */
export function useRemoteToggle<Thing extends { id: number | string }>({
  name,
  toggle,
  isOn,
  readIsOn,
}: Options<Thing>) {
  const unsure = useRef(new Set<Thing['id']>());
  const find = async (thing: Thing) => {
    const found = await readIsOn(thing);
    if (found === undefined) unsure.current.add(thing.id);
    else unsure.current.delete(thing.id);
    return found;
  };
  return useSubmit(async (thing: Thing) => {
    const wasOn = isOn(thing);
    const shouldBeOn = !wasOn;
    if (unsure.current.has(thing.id) && (await find(thing)) !== wasOn) return;
    const outcome = await toggle(thing);
    if (outcome.kind === 'failed' && (await find(thing)) !== shouldBeOn) notify.toast(outcome.message);
  }, name);
}
