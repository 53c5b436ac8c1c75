import { beforeAll, expect, test } from '@jest/globals';
import { fireEvent, screen } from '@testing-library/react-native';
import { demoUsers } from '../local-platform/demoUsers';
import { app } from '../src/core/user/app';
import { expectNoProblems, open, pause, press, QUIET, start } from './app';
import { storeSignIn } from './platform';

beforeAll(storeSignIn);

test('a group, the inbox and the dialogs that start a conversation fit on a phone', async () => {
  await start('main');
  await press('Ask me');
  await expectNoProblems('a question to the assistant');
  await press('Close');
  await press(/^Inbox/, 'tab');
  await pause(100);
  await expectNoProblems('the inbox');
  await press('New conversation');
  await expectNoProblems('the menu of the inbox');
  await press('Ask Orvan');
  await expectNoProblems('a question to a business');
  // The Return key sends the message, and is labelled accordingly.
  expect(screen.getByLabelText('Message').props.returnKeyType).toBe('send');
  const finger = { persist() {}, currentTarget: { measure() {} }, nativeEvent: {} };
  // A scroll view around the button must not take over the touch, because that would end a recording.
  expect(fireEvent(screen.getByLabelText('Hold to record'), 'responderGrant', finger)).toBe(true);
  fireEvent(screen.getByLabelText('Hold to record'), 'responderRelease', finger);
  await open('contacts');
  await press('Johannes Shikongo');
  await expectNoProblems('a contact');

  await open('chat', { channelInboxId: 804, userId: demoUsers.selma.id });
  await screen.findByLabelText('Message');
  app.set({ isConnected: false });
  await expectNoProblems('a conversation without a connection');
  app.set({ isConnected: true });
  for (const tab of ['Members', 'Files', 'Milestones']) {
    await press(tab, 'tab');
    await expectNoProblems(tab);
  }
  await press(/^Food and drink/);
  // The Return key adds the task, and the keyboard stays open for the next one.
  expect((await screen.findByLabelText('Task title')).props.returnKeyType).toBe('go');
  await press('Edit Food and drink');
  await expectNoProblems('a milestone that is edited');
  await press('Delete Food and drink');
  await expectNoProblems('the end of a milestone');
  await pause(QUIET);
  await press('CANCEL');
  await press('Create new milestone');
  expect((await screen.findByLabelText('Add tasks')).props.returnKeyType).toBe('go');
  await expectNoProblems('a new milestone');
});
