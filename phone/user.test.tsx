import { beforeAll, expect, jest, test } from '@jest/globals';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CameraView } from 'expo-camera';
import { AppState, Keyboard, Linking, NativeModules, StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';
import { sceneSamples } from '../journeys/sceneSamples';
import { demoPin } from '../local-platform/demoUsers';
import { scenes } from '../src/app/scenes';
import { TapShield } from '../src/app/TapShield';
import { router } from '../src/core/navigation/router';
import type { SceneKey } from '../src/core/navigation/scenes';
import { notify } from '../src/core/notices/notify';
import { signOut } from '../src/core/user/session';
import { share } from '../src/device/share';
import { expectNoProblems, open, pause, press, QUIET, start, waitUntilGone } from './app';
import { forgetPages, lowerKeyboard, openShareSheet, push, raiseKeyboard, user, webPages } from './device';
import { ask, storeSignIn } from './platform';

let token: string;
beforeAll(async () => {
  token = await storeSignIn();
});

test('every tab and every scene opens', async () => {
  await start('main');
  await waitFor(() => expect(push.optIn).toHaveBeenCalled());
  for (const tab of ['Feed', 'Pay', /^Inbox/, 'Wallet', 'Home']) {
    await press(tab, 'tab');
    await pause(100);
    await expectNoProblems(String(tab));
  }
  for (const key of Object.keys(scenes) as SceneKey[]) {
    // The splash opens another scene by itself.
    if (key === 'splash') continue;
    await open(key, sceneSamples[key]);
    await expectNoProblems(key);
  }
});

test('a post is read, commented on and written', async () => {
  await start('main');
  await press('Feed', 'tab');
  await pause(100);
  await expectNoProblems('the feed');
  await press('Open Fresh out of the oven');
  await expectNoProblems('a post');
  await press('Comment');
  await expectNoProblems('comments');
  await press('Back');
  await press('Back');
  await press('Create a post');
  await screen.findByText('Events');
  await expectNoProblems('a new post');
});

test('something without a link or a text can be shared', () => {
  share({ title: 'Braai', message: '', url: '' });
  expect(openShareSheet).toHaveBeenCalledWith({ title: 'Braai', message: '' }, undefined);
});

test('a link that reaches the phone opens its target', async () => {
  await start('main');
  const [[, follow] = []] = jest.mocked(Linking.addEventListener).mock.calls;
  follow?.({ url: 'quenzo://vouchers/77' });
  await waitFor(() => expect(router.current()).toBe('vouchers'));
});

test('a card payment succeeds once the bank has confirmed it in a web view', async () => {
  await start('main');
  await screen.findByText('SOS');
  await open('checkout', await ask('/local/purchases/parking', {}, token));
  await press(/^NO CARD SELECTED/);
  await press(/^Card .*1234$/);
  await press(/^PAY /);
  await screen.findByText('CLEAR');
  await expectNoProblems('the PIN');
  for (const digit of demoPin) await press(digit);
  await press('PAY');

  const page = await waitFor(() => screen.UNSAFE_getByType('RNCWebView' as never));
  const { uri, method, body } = page.props.newSource;
  expect({ path: new URL(uri).pathname, method }).toEqual({
    path: '/api/v1/services/3dsecure/payacs',
    method: 'POST',
  });

  jest.mocked(Linking.openURL).mockResolvedValue(undefined);
  const follow = (url: string, lockIdentifier: number) =>
    page.props.onShouldStartLoadWithRequest({ nativeEvent: { url, lockIdentifier } });
  follow('tel:+26461123', 1);
  follow('https://bank.example/code', 2);
  expect(webPages.shouldStartLoadWithLockIdentifier.mock.calls).toEqual([
    [false, 1],
    [true, 2],
  ]);
  expect(Linking.openURL).toHaveBeenCalledWith('tel:+26461123');

  const challenge = Object.fromEntries(new URLSearchParams(body));
  await ask('/api/v1/services/3dsecure/outcome', { ...challenge, status: 'SUCCEED' });
  await screen.findByText('THANKS FOR BUYING WITH ORVAN APP');
});

test('a user who denies the camera is told where to allow it, and can scan after doing so', async () => {
  user.grantsPermissions = false;
  await start('main');
  await open('scanner');
  const refusal = "The camera can't be used. Please allow it in the settings of your device.";
  await screen.findByText(refusal);
  user.grantsPermissions = true;
  for (const [, hear] of jest.mocked(AppState.addEventListener).mock.calls) hear('active');
  await waitUntilGone(refusal, screen.queryByText);
  // On Android `data` is only a readable form of the code, and `raw` is the code itself.
  fireEvent(screen.UNSAFE_getByType(CameraView), 'barcodeScanned', { data: 'Raffle', raw: 'message-raffle' });
  await screen.findByText('You take part in the raffle. Good luck!');
});

test("the phone's clock is readable above the badge and the settings", async () => {
  const icons = () => jest.mocked(NativeModules.StatusBarManager.setStyle).mock.lastCall?.[0];
  await start('main');
  await press('My badge');
  await expectNoProblems('the badge');
  await press('Settings');
  await waitFor(() => expect(icons()).toBe('dark-content'));
  await pause(QUIET);
  await press('Close settings');
  await waitFor(() => expect(icons()).toBe('light-content'));
});

test('a notice stays above the keyboard, and the footer is hidden to make room for it', async () => {
  await start('main');
  await open('addCreditCard');
  await screen.findByText('SAVE CARD');
  notify.alert('Good news');
  await screen.findByText('Good news');
  await expectNoProblems('a notice');
  raiseKeyboard();
  await waitUntilGone('SAVE CARD', screen.queryByText);
});

test('the keyboard\'s "done" sends nothing, and choosing a recent number shows the button at once', async () => {
  jest.spyOn(Keyboard, 'dismiss').mockImplementation(lowerKeyboard);
  await start('main');
  await open('electricity');
  // The field has the focus, so the keyboard opens.
  raiseKeyboard();
  await waitUntilGone('SUBMIT', screen.queryByText);
  await press('Recently used numbers');
  await press('04012345678');
  await screen.findByText('SUBMIT');
  fireEvent(screen.getByPlaceholderText('Meter number'), 'submitEditing');
  await expectNoProblems('the number');
  await press('SUBMIT');
  await waitUntilGone('SUBMIT', screen.queryByText);
});

test('a second tap right after the first has opened or closed something is ignored, except in the SOS scene', async () => {
  const shield = () => screen.UNSAFE_getByType(TapShield).children[0] as ReactTestInstance | undefined;
  const isShielded = () => shield() !== undefined;
  const finger = { nativeEvent: { pageX: 180, pageY: 400 } };
  const closeNotice = async () => {
    notify.alert('Good news');
    await screen.findByText('Good news');
    await pause(QUIET);
    await press('OK', 'button', finger);
  };
  await start('main');
  await closeNotice();
  await waitFor(() => expect(isShielded()).toBe(true));
  const { left, top, width, height } = StyleSheet.flatten(shield()?.props.style);
  expect([left + width / 2, top + height / 2]).toEqual([180, 400]);
  expect(width).toBeLessThan(100);
  // Otherwise Android leaves out this view, because it draws nothing.
  expect(shield()?.props.collapsable).toBe(false);
  await waitFor(() => expect(isShielded()).toBe(false));
  await open('sos');
  await closeNotice();
  await waitUntilGone('Good news', screen.queryByText);
  expect(isShielded()).toBe(false);

  await press(/^ADD MEDICAL INFO/, 'button', finger);
  await waitFor(() => expect(isShielded()).toBe(true));
  await press('Back', 'button', finger);
  await waitUntilGone('Medical Info', screen.queryByText);
  expect(isShielded()).toBe(false);
});

test('a pending SOS stays visible above the scene, and can be opened', async () => {
  await start('main');
  await open('sos');
  const show = jest.fn();
  notify.strip({ text: 'Your SOS waits for a connection', onPress: show });
  await press('Your SOS waits for a connection');
  expect(show).toHaveBeenCalledTimes(1);
  await expectNoProblems('a pending SOS');
  notify.strip(null);
});

test('the SOS is sent when the user holds the panic button and lets go', async () => {
  await start('main');
  await open('sos');
  const button = await screen.findByLabelText(/^SOS/);
  // Android's scroll views must not take over the touch.
  expect(fireEvent(button, 'responderGrant')).toBe(true);
  await screen.findByText('Let go: your SOS is being sent');
  fireEvent(button, 'responderRelease');
  await screen.findByText(/^Your SOS has arrived/);
  await expectNoProblems('the end of an SOS');
  await pause(QUIET);
  await press('CLOSE');

  await press('Neighborhood Watch', 'tab');
  await screen.findByText(/^Katutura/);
  await expectNoProblems('the neighbourhood watches');
  await press('Panic Button', 'tab');
  await press(/^ADD MEDICAL INFO/);
  await screen.findByText('Ndapewa Amutenya');
  await expectNoProblems('the medical details');
  await press(/^Add a Rescue Friend/);
  await screen.findByText("Enter your friend's details");
  await expectNoProblems('a friend');
});

test('signing out removes notifications and the sign-ins of web pages', async () => {
  await start('main');
  await signOut();
  expect(router.current()).toBe('login');
  expect(push.clearAllNotifications).toHaveBeenCalled();
  expect(forgetPages).toHaveBeenCalled();
});
