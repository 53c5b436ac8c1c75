import { expect, test } from 'vitest';
import { createApi } from './api';
import { pagePath, path, withQuery } from './path';

test('values in a path are encoded, and invalid ones throw', () => {
  expect(path`/api/shop/${'../user?x=1#y'}/cart/${7}`.text).toBe('/api/shop/..%2Fuser%3Fx%3D1%23y/cart/7');
  expect(() => path`/api/shop/${'..'}`).toThrow();
  expect(() => path`/api/shop/${undefined as unknown as number}/cart`).toThrow();
});

test('leaves out missing query values', () => {
  const address = withQuery(path`/api/list`, { search: 'a&b', page: 1, town: null, tag: undefined });
  expect(address.text).toBe('/api/list?search=a%26b&page=1');
  expect(withQuery(address, { more: true }).text).toBe('/api/list?search=a%26b&page=1&more=true');
});

test('the next page is requested from the same host, whatever host its address contains', async () => {
  const asked: string[] = [];
  globalThis.fetch = async url => {
    asked.push(String(url));
    return Response.json({});
  };
  const api = createApi('https://health.test/api');
  await api.get(path`/doctors`, 'token');
  await api.get(pagePath('https://elsewhere.test/api/doctors?page=2'), 'token');
  expect(asked).toEqual(['https://health.test/api/doctors', 'https://health.test/api/doctors?page=2']);
  expect(() => pagePath('x:.elsewhere.test/doctors?page=2')).toThrow();
});
