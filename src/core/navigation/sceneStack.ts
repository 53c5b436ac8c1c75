import { CommonActions, createNavigationContainerRef, StackActions } from '@react-navigation/native';
import type { SceneKey } from './scenes';

/** One open scene. */
export interface Route {
  /** A unique id: the same scene may be open twice. */
  key: string;
  name: SceneKey;
  /** Plain data only: the number under which the router keeps the scene's parameters. */
  params?: { entry: number };
}

/** The navigator on phones. */
const navigation = createNavigationContainerRef();

/** Connects the stack to a navigator until it unmounts. On Android the next one may connect before that. */
export function joinNavigator(navigator: typeof navigation.current): () => void {
  navigation.current = navigator;
  return () => {
    if (navigation.current === navigator) navigation.current = null;
  };
}

/** The open scenes, the one on top last. */
export const sceneStack = {
  routes: () => ((navigation.isReady() && navigation.getRootState()?.routes) || []) as Route[],
  push: (name: SceneKey, params: Route['params']) => navigation.dispatch(StackActions.push(name, params)),
  replace: (name: SceneKey, params: Route['params']) =>
    navigation.dispatch(StackActions.replace(name, params)),
  reset: (name: SceneKey, params: Route['params']) =>
    navigation.dispatch(CommonActions.reset({ index: 0, routes: [{ name, params }] })),
  pop: (count: number) => navigation.dispatch(StackActions.pop(count)),
  subscribe: (listener: () => void) => navigation.addListener('state', listener),
};
