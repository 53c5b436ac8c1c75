import { observable } from '../observable';
import type { sceneStack as phoneStack, Route } from './sceneStack';
import type { SceneKey } from './scenes';

let opened = 0;

function open(name: SceneKey, params?: Route['params']): Route {
  opened += 1;
  return { key: `${name}-${opened}`, name, params };
}

const stack = observable({ routes: [open('splash')] });
const routes = () => stack.get().routes;
const set = (changed: Route[]) => stack.set({ routes: changed });

/** The stack for browsers. React Navigation would be a large part of the start bundle. */
export const sceneStack: typeof phoneStack = {
  routes,
  push: (name, params) => set([...routes(), open(name, params)]),
  replace: (name, params) => set([...routes().slice(0, -1), open(name, params)]),
  reset: (name, params) => set([open(name, params)]),
  pop: count => set(routes().slice(0, -count)),
  subscribe: stack.subscribe,
};
