import { CommonActions, createNavigationContainerRef, StackActions } from '@react-navigation/native';
import type { SceneKey } from './scenes';

/** One open scene. */
export interface Route {
  /** Tells two scenes of one name apart. */
  key: string;
  name: SceneKey;
  /** Plain data: the number under which the router keeps what the scene was opened with. */
  params?: { entry: number };
}

/** The phone's own navigator. */
const navigation = createNavigationContainerRef();

/** Joins the stack to a navigator until that goes. On Android the next one may have come by then, which stays. */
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
