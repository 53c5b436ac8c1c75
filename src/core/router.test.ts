import { type NavigationState, StackActions } from '@react-navigation/native';
import { expect, test, vi } from 'vitest';
import { forgetClosedScenes, navigation, paramsOf, router } from './router';

const dispatch = vi.spyOn(navigation, 'dispatch').mockReturnValue();

/** What lies on the stack, from the bottom. */
function stackOf(...routes: { name: string; params?: object }[]) {
  vi.spyOn(navigation, 'getRootState').mockReturnValue({ routes } as unknown as NavigationState);
}

test('keeps parameters of any kind for as long as their scene is open', () => {
  const params = { reloadScreen: () => {} };
  router.open('editHomeScreen', params);
  const action = dispatch.mock.lastCall?.[0] as ReturnType<typeof StackActions.push>;
  const route = { name: 'editHomeScreen', params: action.payload.params };
  // What a navigator keeps of a route has to be plain data.
  expect(structuredClone(route)).toEqual(route);

  stackOf({ name: 'main' }, route);
  forgetClosedScenes();
  expect(paramsOf(route)).toBe(params);
  stackOf({ name: 'main' });
  forgetClosedScenes();
  expect(paramsOf(route)).toEqual({});
});

test('returns to the nearest scene of a key, and only to one that is there', () => {
  const stack = ['main', 'careviaHome', 'main', 'careviaHome', 'careviaDoctors', 'careviaHome'];
  stackOf(...stack.map(name => ({ name })));
  expect(router.popTo('careviaHome')).toBe(true);
  expect(dispatch).toHaveBeenLastCalledWith(StackActions.pop(2));
  dispatch.mockClear();
  expect(router.popTo('splash')).toBe(false);
  stackOf({ name: 'main' });
  expect(router.pop()).toBe(false);
  expect(dispatch).not.toHaveBeenCalled();
});
