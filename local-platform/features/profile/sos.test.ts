/*
 * Sends requests through one shared platform to check who can raise an alarm, who is told about
 * it, and how profile entries are protected and kept. The platform is built once and reset before
 * each test; results are read from responses and straight from the platform's state.
 */
import { beforeEach, expect, test } from 'vitest';
import { demoUsers } from '../../demoUsers';
import { Platform } from '../../platform';
import { caller } from '../../testing';
import { features } from '..';

const platform = new Platform(features);
beforeEach(() => platform.reset());
const signIn = (user: keyof typeof demoUsers) => caller(platform).signIn(demoUsers[user]);

/**
 * Accuracy is text here, so the trigger has to accept a number in string form as well.
 */
const place = { latitude: -22.56, longitude: 17.08, accuracy: '12.35' };

test('an SOS of a member reaches all of their friends, with or without a position', async () => {
  const selma = await signIn('selma');
  expect((await selma.post('/api/app/sos/trigger', place)).status).toBe(200);
  const told = () => platform.state.outbox.map(({ to, text }) => [to, text.includes('-22.56, 17.08')]);
  expect(told()).toEqual([
    ['0812345678', true],
    ['0811230001', true],
  ]);
  await selma.post('/api/app/sos/trigger', { latitude: null, longitude: null, accuracy: 0 });
  // This entry lacks the coordinates, so it must stem from the second alarm: the check relies on
  // newer messages standing at the front of the outbox.
  expect(told()[0]).toEqual(['0812345678', false]);
});

test("refuses an SOS of a user who isn't a member", async () => {
  const johannes = await signIn('johannes');
  expect((await johannes.get('/api/app/sos/user/access')).body).toMatchObject({ success: true, data: false });
  expect((await johannes.post('/api/app/sos/trigger', place)).status).toBe(403);
  expect(platform.state.alarms).toEqual([]);
});

test('only the owner can change or remove rescue friends', async () => {
  const johannes = await signIn('johannes');
  expect((await johannes.get('/api/user/kin/getall')).body.obj).toEqual([]);
  const entry = { name: 'Me', relationship: 'Friend', contact_number: '0819999999' };
  // Johannes has no entries yet, so id 1 isn't his, and he is told that it doesn't exist.
  expect((await johannes.patch('/api/user/kin/update/1', entry)).status).toBe(404);
  expect((await johannes.delete('/api/user/kin/remove/1')).status).toBe(404);
  const { id } = (await johannes.post('/api/user/kin/add', entry)).body.obj;
  await johannes.delete(`/api/user/kin/remove/${id}`);
  // His own entry was added and removed again, so the two that remain belong to others.
  expect(platform.state.nextOfKin).toHaveLength(2);
});

test("medical details that aren't sent keep their values", async () => {
  const selma = await signIn('selma');
  await selma.post('/api/user/medical-aid/update', { medical_aid_provider_id: 1, number: '5' });
  expect((await selma.get('/api/user/medical-aid')).body.data).toMatchObject({
    provider: { id: 1 },
    number: '5',
    blood_type: 'O+',
  });
});
