import { useRef } from 'react';
import { notify } from './notify';
import type { Failure, Outcome } from './operation';
import { useSubmit } from './useSubmit';

/** The notice of what turns: without an answer `useTurn` looks before it tells. */
export const refusalBy =
  (tell: (message: string) => void) =>
  ({ kind, message }: Failure): void => {
    if (kind === 'refused') tell(message);
  };

interface Turning<Thing> {
  /** The same on all screens that show it: none of them undoes what another one has on its way. */
  name: string;
  turn: (thing: Thing) => Promise<Outcome<unknown>>;
  isOn: (thing: Thing) => boolean;
  /** Reads whether it is on by now; nothing where that can't be had. */
  look: (thing: Thing) => Promise<boolean | undefined>;
}

/**
 * For what the platform only turns over, as a heart. While nobody knows what has become of a tap, another one might
 * undo it: then it looks first, and leaves alone what is as the user wants it.
 */
export function useTurn<Thing extends { id: number | string }>({ name, turn, isOn, look }: Turning<Thing>) {
  const unsure = useRef(new Set<Thing['id']>());
  const find = async (thing: Thing) => {
    const found = await look(thing);
    if (found === undefined) unsure.current.add(thing.id);
    else unsure.current.delete(thing.id);
    return found;
  };
  return useSubmit(async (thing: Thing) => {
    const wasOn = isOn(thing);
    if (unsure.current.has(thing.id) && (await find(thing)) !== wasOn) return;
    const outcome = await turn(thing);
    if (outcome.kind === 'failed' && (await find(thing)) !== !wasOn) notify.toast(outcome.message);
  }, name);
}
