import { beforeAll, expect, jest, test } from '@jest/globals';
import { screen, waitFor } from '@testing-library/react-native';
import { Linking, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { sceneSamples } from '../journeys/sceneSamples';
import { demoPin } from '../local-platform/demoUsers';
import { router } from '../src/core/router';
import { type SceneKey, scenes } from '../src/core/scenes';
import { expectPeace, gone, open, pause, press, start } from './app';
import { frame, KEYBOARD, push, raiseKeyboard, user } from './device';
import { ask, rememberSelma } from './platform';

let token: string;
beforeAll(async () => {
  token = await rememberSelma();
});

test('every tab and every scene opens', async () => {
  await start('main');
  await waitFor(() => expect(push.optIn).toHaveBeenCalled());
  for (const tab of ['Feed', 'Pay', /^Inbox/, 'Wallet', 'Home']) {
    await press(tab, 'tab');
    await pause(100);
    expectPeace(String(tab));
  }
  for (const key of Object.keys(scenes) as SceneKey[]) {
    // It leads on by itself.
    if (key === 'splash') continue;
    await open(key, sceneSamples[key]);
    expectPeace(key);
  }
});

test('a link that reaches the phone opens its target', async () => {
  await start('main');
  const [[, follow] = []] = jest.mocked(Linking.addEventListener).mock.calls;
  follow?.({ url: 'quenzo://vouchers/77' });
  await waitFor(() => expect(router.current()).toBe('vouchers'));
});

test('a card is paid with once its bank, asked in a web view, has agreed', async () => {
  await start('main');
  await screen.findByText('SOS');
  await open('checkout', await ask('/local/purchases/parking', {}, token));
  await press(/^NO CARD SELECTED/);
  await press(/^Card .*1234$/);
  await press(/^PAY /);
  for (const digit of demoPin) await press(digit);
  await press('PAY');

  const page = await waitFor(() => screen.UNSAFE_getByType('RNCWebView' as never));
  const { uri, method, body } = page.props.newSource;
  expect({ path: new URL(uri).pathname, method }).toEqual({
    path: '/api/v1/services/3dsecure/payacs',
    method: 'POST',
  });
  const challenge = Object.fromEntries(new URLSearchParams(body));
  await ask('/api/v1/services/3dsecure/outcome', { ...challenge, status: 'SUCCEED' });
  await screen.findByText('THANKS FOR BUYING WITH ORVAN APP');
});

test('who forbids the camera is told where to allow it', async () => {
  user.allows = false;
  await start('main');
  await open('scanner');
  await screen.findByText(/camera can't be used/);
});

test('the keyboard takes its room from the scene and from what lies above it, and a footer makes way', async () => {
  await start('main');
  await open('addCreditCard');
  await screen.findByText('SAVE CARD');
  raiseKeyboard();
  await gone('SAVE CARD', screen.queryByText);
  const isCut = ({ props }: { props: { style?: StyleProp<ViewStyle> } }) =>
    StyleSheet.flatten(props.style)?.maxHeight === frame.height - KEYBOARD;
  expect(screen.UNSAFE_getAllByType('View' as never).filter(isCut)).toHaveLength(2);
});
