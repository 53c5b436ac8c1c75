import { expect, jest, test } from '@jest/globals';
import AsyncStorage from '@react-native-async-storage/async-storage';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { demoPassword, demoUsers } from '../local-platform/demoUsers';
import { router } from '../src/core/navigation/router';
import { notify } from '../src/core/notices/notify';
import { storage } from '../src/core/storage/storage';
import { expectNoProblems, pause, press, QUIET, start, waitUntilGone } from './app';
import { leaveApplication, pressBack, push, secrets, user } from './device';

test('the back button closes an alert, then a modal, then the scene, and only then leaves the application', async () => {
  await start('InitialScreen');
  await press('SIGN IN');
  await press(/^Dial code/);
  await screen.findByPlaceholderText('Search');
  await expectNoProblems('the countries');
  notify.alert('Good news');
  await screen.findByText('Good news');

  await pause(QUIET);
  pressBack();
  await waitUntilGone('Good news', screen.queryByText);
  expect(screen.getByPlaceholderText('Search')).toBeTruthy();
  pressBack();
  await waitUntilGone('Search', screen.queryByPlaceholderText);
  expect(router.current()).toBe('login');
  pressBack();
  await waitFor(() => expect(router.current()).toBe('InitialScreen'));

  expect(leaveApplication).not.toHaveBeenCalled();
  pressBack();
  expect(leaveApplication).toHaveBeenCalled();
});

test('a phone number that is typed while a slow phone reads the last one is not replaced', async () => {
  await storage.write('lastLoginInfo', { phoneNumber: '811111111', cellphone_country_code: '+264' });
  const { read } = storage;
  const slowRead = jest.spyOn(storage, 'read').mockImplementation(async key => {
    if (key === 'lastLoginInfo') await pause(1000);
    return read(key);
  });
  await start('InitialScreen');
  await press('SIGN IN');
  fireEvent.changeText(await screen.findByPlaceholderText('Your number'), '812345678');
  await pause(1000);
  expect(screen.getByPlaceholderText('Your number').props.value).toBe('812345678');
  slowRead.mockRestore();
});

test('the token is stored encrypted until the user signs out, which also stops notifications', async () => {
  user.grantsPermissions = false;
  await start('InitialScreen');
  await press('SIGN IN');
  await press(/email/, 'radio');
  fireEvent.changeText(await screen.findByPlaceholderText('Your email'), demoUsers.selma.email);
  fireEvent.changeText(screen.getByPlaceholderText('Your password'), demoPassword);
  await press('SIGN IN');
  await waitFor(() => expect(router.current()).toBe('main'));
  expect([...secrets.keys()]).toEqual(['token']);
  expect(await AsyncStorage.getAllKeys()).toContain('account');
  expect(await AsyncStorage.getAllKeys()).not.toContain('token');

  await press('Close');
  await press('DONE');
  await screen.findByText('Location permission denied by user.');
  expect(push.optIn).not.toHaveBeenCalled();

  await press('My badge');
  await press('Settings');
  await press('Signout');
  await screen.findByText('SIGN OUT NOTICE');
  await pause(QUIET);
  await press('SIGN ME OUT');
  await waitFor(() => expect(router.current()).toBe('login'));
  expect(push.optOut).toHaveBeenCalled();
  expect(secrets.size).toBe(0);
});
