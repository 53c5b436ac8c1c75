import { beforeEach, expect, test, vi } from 'vitest';

const device = new Map<string, string>();

beforeEach(() => {
  device.clear();
  vi.resetModules();
  vi.stubGlobal('localStorage', { getItem: (key: string) => device.get(key) ?? null });
});

async function restored(stored: Record<string, string>) {
  for (const [key, text] of Object.entries(stored)) device.set(key, text);
  const { app, restoreApp } = await import('./app');
  await restoreApp();
  return app.get();
}

test('starts with nothing stored', async () => {
  expect(await restored({})).toMatchObject({
    account: null,
    token: null,
    selectedCountry: null,
    showAppIntroSlider: 'true',
    showCustomHomeModal: true,
    navigationInfo: null,
    location: { lat: '-21.20101', lng: '17.288762' },
    selectedLocation: [],
  });
});

test('restores the sign-in, the market and the flags from the device', async () => {
  const market = { id: 1, name: 'Namibia' };
  const state = await restored({
    account: JSON.stringify({ id: 7, app_country: market }),
    token: '"abc"',
    firstLaunch: 'false',
    firstCustomHomeLaunch: 'false',
  });
  expect(state).toMatchObject({
    account: { id: 7 },
    token: 'abc',
    selectedCountry: market,
    showAppIntroSlider: 'false',
    showCustomHomeModal: false,
  });
});

test.each([
  ['the token', { account: '{"id":7}' }],
  ['the account', { token: '"abc"' }],
])('nobody is signed in if the device has lost %s', async (_, stored) => {
  expect(await restored(stored)).toMatchObject({ account: null, token: null });
});

test('treats empty and damaged values as missing and restores the others', async () => {
  const state = await restored({ account: '{"id":', location: '', navigationInfo: '{"business_id":5}' });
  expect(state).toMatchObject({
    account: null,
    location: { lat: '-21.20101' },
    navigationInfo: { business_id: 5 },
  });
});
