import { beforeAll, beforeEach, expect, test } from '@jest/globals';
import { screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { router } from '../src/core/navigation/router';
import { notify } from '../src/core/notices/notify';
import { pause, press, QUIET, start, waitUntilGone } from './app';
import { leaveApplication, pressBack } from './device';
import { storeSignIn } from './platform';

beforeAll(storeSignIn);
beforeEach(() => start('main'));

test('the back button leads from the inbox to Home, and from there out of the application', async () => {
  await press(/^Inbox/, 'tab');
  await waitUntilGone('SOS', screen.queryByText);
  pressBack();
  await screen.findByText('SOS');
  expect(leaveApplication).not.toHaveBeenCalled();
  pressBack();
  expect(leaveApplication).toHaveBeenCalled();
});

test('the application keeps its state if it is opened again before Android has closed its last screen', async () => {
  const storeOf = () => screen.UNSAFE_getAllByType(Provider)[0]?.props.store;
  const { unmount } = screen;
  const store = storeOf();
  await start('main');
  unmount();
  expect(storeOf()).toBe(store);
  router.open('vouchers');
  expect(router.current()).toBe('vouchers');
  notify.alert('Good news');
  await screen.findByText('Good news');
  await pause(QUIET);
  pressBack();
  await waitUntilGone('Good news', screen.queryByText);
  expect(router.current()).toBe('vouchers');
});
