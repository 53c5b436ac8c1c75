import { type Route, sceneStack } from './sceneStack';
import type { SceneKey } from './scenes';

/**
 * The parameters of each scene. A feature adds its own by declaration merging:
 * `declare module '#/core/router' { interface SceneParams { checkout: CheckoutSceneParams } }`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the features
export interface SceneParams {}

export type ParamsOf<Key> = Key extends keyof SceneParams ? SceneParams[Key] : undefined;

type Optional<Params> = undefined extends Params
  ? []
  : Partial<Params> extends Params
    ? [params?: Params]
    : [params: Params];

/**
 * Parameters stay in memory, so that they can be of any kind, functions too, and never reach an address.
 * A route carries only the number under which its own are found.
 */
const held = new Map<number, object>();
let lastEntry = 0;

function keep(params: object | undefined) {
  lastEntry += 1;
  if (params) held.set(lastEntry, params);
  return { entry: lastEntry };
}

const { routes } = sceneStack;

export const paramsOf = ({ params }: Pick<Route, 'params'>): object => held.get(params?.entry ?? 0) ?? {};

/** The parameters of scenes that are gone are forgotten. */
sceneStack.subscribe(() => {
  const open = new Set(routes().map(({ params }) => params?.entry));
  for (const entry of held.keys()) if (!open.has(entry)) held.delete(entry);
});

export const router = {
  /** Puts a scene on top; opening one twice gives two of it. */
  open<Key extends SceneKey>(key: Key, ...[params]: Optional<ParamsOf<Key>>): void {
    sceneStack.push(key, keep(params));
  },

  /** Leaves this scene as the only one. */
  reset<Key extends SceneKey>(key: Key, ...[params]: Optional<ParamsOf<Key>>): void {
    sceneStack.reset(key, keep(params));
  },

  /** Puts a scene in the place of the current one. */
  replace<Key extends SceneKey>(key: Key, ...[params]: Optional<ParamsOf<Key>>): void {
    sceneStack.replace(key, keep(params));
  },

  /** Returns to the scene below; false when there is none. */
  pop(): boolean {
    const canPop = routes().length > 1;
    if (canPop) sceneStack.pop(1);
    return canPop;
  },

  /** Returns to the nearest scene of that key below; false when there is none. */
  popTo(key: SceneKey): boolean {
    const below = routes().slice(0, -1);
    const index = below.findLastIndex(route => route.name === key);
    if (index < 0) return false;
    sceneStack.pop(below.length - index);
    return true;
  },

  current: (): SceneKey | undefined => routes().at(-1)?.name,
  previous: (): SceneKey | undefined => routes().at(-2)?.name,

  /** What the current scene was opened with. */
  currentParams(): object {
    const scene = routes().at(-1);
    return scene ? paramsOf(scene) : {};
  },

  /** Tells two scenes of one key apart. */
  currentId: (): string | undefined => routes().at(-1)?.key,
};
