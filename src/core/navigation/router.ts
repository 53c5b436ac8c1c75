import { type Route, sceneStack } from './sceneStack';
import type { SceneKey } from './scenes';

/**
 * The parameters of each scene. A feature adds its own by declaration merging:
 * `declare module '#/core/navigation/router' { interface SceneParams { checkout: CheckoutSceneParams } }`.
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
 * The parameters of open scenes. They stay in memory, so they may contain functions and never get into an
 * address. A route only carries the number of its entry.
 */
const paramsByEntry = new Map<number, object>();
let lastEntry = 0;

function keep(params: object | undefined) {
  lastEntry += 1;
  if (params) paramsByEntry.set(lastEntry, params);
  return { entry: lastEntry };
}

const { routes } = sceneStack;

export const paramsOf = ({ params }: Pick<Route, 'params'>): object =>
  paramsByEntry.get(params?.entry ?? 0) ?? {};

/** Deletes the parameters of closed scenes. */
sceneStack.subscribe(() => {
  const open = new Set(routes().map(({ params }) => params?.entry));
  for (const entry of paramsByEntry.keys()) if (!open.has(entry)) paramsByEntry.delete(entry);
});

export const router = {
  /** Opens a scene on top of the others. Opening the same one twice gives two scenes. */
  open<Key extends SceneKey>(key: Key, ...[params]: Optional<ParamsOf<Key>>): void {
    sceneStack.push(key, keep(params));
  },

  /** Closes all scenes and opens this one. */
  reset<Key extends SceneKey>(key: Key, ...[params]: Optional<ParamsOf<Key>>): void {
    sceneStack.reset(key, keep(params));
  },

  replace<Key extends SceneKey>(key: Key, ...[params]: Optional<ParamsOf<Key>>): void {
    sceneStack.replace(key, keep(params));
  },

  /** Returns to the scene below; false when there is none. */
  pop(): boolean {
    const canPop = routes().length > 1;
    if (canPop) sceneStack.pop(1);
    return canPop;
  },

  /** Returns to the nearest scene below that has this key; false when there is none. */
  popTo(key: SceneKey): boolean {
    const below = routes().slice(0, -1);
    const index = below.findLastIndex(route => route.name === key);
    if (index < 0) return false;
    sceneStack.pop(below.length - index);
    return true;
  },

  current: (): SceneKey | undefined => routes().at(-1)?.name,
  previous: (): SceneKey | undefined => routes().at(-2)?.name,

  currentParams(): object {
    const scene = routes().at(-1);
    return scene ? paramsOf(scene) : {};
  },

  /** A unique id: the same scene may be open twice. */
  currentId: (): string | undefined => routes().at(-1)?.key,
};
