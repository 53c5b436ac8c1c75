import { Linking, Platform } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { hostOf, isShownInside, isWebAddress, links, openUrl } from './links';

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
});

test.each([
  ['https://pay.example.com/win?to=orvan.example', 'pay.example.com'],
  ['https://orvan.example@evil.example:8443/', 'evil.example:8443'],
  ['https://www.orvan.example.payments.evil.example', '…example.payments.evil.example'],
  ['no address', ''],
])('the host of %s is shown as "%s"', (url, host) => {
  expect(hostOf(url)).toBe(host);
});

test('the values in a link are encoded', () => {
  expect(links.call('+264 (81) 123-4567')).toBe('tel:+264811234567');
  expect(links.sms('1234', 'a&b=c?')).toBe('sms:1234?body=a%26b%3Dc%3F');
  expect(links.mail('a@b.na?bcc=c@d.na', 'Hi & bye')).toBe(
    'mailto:a%40b.na%3Fbcc%3Dc%40d.na?subject=Hi%20%26%20bye',
  );
});

test.each([
  ['android', 'geo:0,0?q=-1.5,2.25'],
  ['ios', 'maps:0,0?q=@-1.5,2.25'],
  ['web', 'https://www.google.com/maps/search/?api=1&query=-1.5,2.25'],
] as const)('a link to the map on %s', (system, link) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(system as 'web');
  expect(links.map(-1.5, 2.25)).toBe(link);
});

test.each([
  ['https://example.com', true, true],
  ['tel:123', false, true],
  ['javascript:alert(1)', false, false],
  [' JavaScript:alert(1)', false, false],
  ['java\n\tscript:alert(1)', false, false],
  ['intent://scan/#Intent;end', false, false],
  ['www.example.com', false, false],
])('%s is a web address: %s; it can be opened: %s', async (url, isWeb, opens) => {
  const open = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  expect(isWebAddress(url)).toBe(isWeb);
  expect(await openUrl(url)).toBe(opens);
  expect(open).toHaveBeenCalledTimes(opens ? 1 : 0);
});

test('pages without encryption are shown inside the application only in development', () => {
  expect(isShownInside('http://example.com')).toBe(true);
  vi.stubEnv('NODE_ENV', 'production');
  expect(isShownInside('http://example.com')).toBe(false);
  expect(isShownInside('https://example.com')).toBe(true);
});

test('`openUrl` returns false if the device has no application for the link', async () => {
  vi.spyOn(Linking, 'openURL').mockRejectedValue(new Error('No application'));
  expect(await openUrl('geo:0,0?q=1,2')).toBe(false);
});
