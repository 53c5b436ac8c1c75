import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { checkSettings, settings } from './settings';

const complete = Object.fromEntries(settings.map(name => [name, 'https://example.com']));

test('a production build names the missing settings', () => {
  const { EXPO_PUBLIC_CDN_URL: _, ...rest } = complete;
  const environment = { ...rest, NODE_ENV: 'production', EXPO_PUBLIC_API_URL: '' };
  expect(() => checkSettings(environment)).toThrow(/: EXPO_PUBLIC_API_URL, EXPO_PUBLIC_CDN_URL$/);
});

test.each([
  ['with all settings', { ...complete, NODE_ENV: 'production' }],
  ['for the local platform', { NODE_ENV: 'production', EXPO_PUBLIC_PLATFORM: 'local' }],
  ['for development', { NODE_ENV: 'development' }],
])('a build %s is accepted', (_, environment) => {
  expect(() => checkSettings(environment)).not.toThrow();
});

test('the README explains every setting', () => {
  const readme = readFileSync('README.md', 'utf8');
  expect(settings.filter(name => !readme.includes(`\`${name}\``))).toEqual([]);
});
