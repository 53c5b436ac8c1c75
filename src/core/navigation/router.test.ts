import { beforeEach, expect, test } from 'vitest';
import { paramsOf, router } from './router';
import { sceneStack } from './sceneStack';

beforeEach(() => router.reset('main'));

test('keeps the parameters of a scene, even functions, until it is closed', () => {
  const params = { reloadScreen: () => {} };
  router.open('editHomeScreen', params);
  const [route] = sceneStack.routes().slice(-1);
  if (!route) throw new Error('No scene is open.');
  // The navigator can only store plain data in its routes.
  expect(structuredClone(route)).toEqual(route);
  expect(router.currentParams()).toBe(params);
  router.open('scanner');
  expect(paramsOf(route)).toBe(params);
  router.reset('main');
  expect(paramsOf(route)).toEqual({});
});

test('`popTo` returns to the nearest scene with that key; false if none is open', () => {
  for (const key of ['careviaHome', 'main', 'careviaHome', 'careviaDoctors', 'careviaHome'] as const)
    router.open(key);
  const keys = () => sceneStack.routes().map(({ name }) => name);
  expect(router.popTo('careviaHome')).toBe(true);
  expect(keys()).toEqual(['main', 'careviaHome', 'main', 'careviaHome']);
  expect(router.popTo('splash')).toBe(false);
  router.replace('scanner');
  expect(router.previous()).toBe('main');
  router.reset('login');
  expect(router.pop()).toBe(false);
  expect(keys()).toEqual(['login']);
});
