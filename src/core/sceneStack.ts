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

/** Joins the stack to the phone's own navigator. */
export const navigation = createNavigationContainerRef();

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
