import { beforeEach, expect, test, vi } from 'vitest';
import { configureStore } from '#/app/store';
import { notices } from '#/core/notices/notify';
import { path } from '#/core/platform/path';
import type { DeviceFile } from '#/device/files';
import type { PickedMedia } from '../requests/upload';
import { publish } from './uploads';

const returned: [key: string, entries: object][] = [];
const forgotten: string[] = [];
const sent: { form: FormData; answer: (reply?: object) => void }[] = [];

vi.mock('#/core/platform/upload', () => ({
  upload: (_path: unknown, _token: unknown, form: FormData) =>
    new Promise((resolve, reject) => {
      const answer = (body?: object) => (body ? resolve({ status: 200, body }) : reject(new Error('cut')));
      sent.push({ form, answer });
    }),
}));
vi.mock('#/core/forms/draft', () => ({
  restoreDraft: (key: string, entries: object) => returned.push([key, entries]),
}));
vi.mock('#/device/leaving', () => ({ askBeforeLeaving: () => () => {} }));
vi.mock('#/device/files', () => ({
  appendFile: async (form: FormData, field: string, { uri, name }: DeviceFile) => {
    if (uri === 'gone') throw new Error('gone');
    form.append(field, new Blob([uri]), name);
  },
  forgetFile: (uri: string) => forgotten.push(uri),
}));

const picked = (uri: string, resource_type: PickedMedia['resource_type']): PickedMedia => ({
  id: uri,
  resource_type,
  file: { uri, name: uri, type: '', size: 1 },
});
const post = (entries: object, media: PickedMedia[] = []) =>
  configureStore().dispatch(
    publish(
      { path: path`/add`, draft: 'post', entries, fields: { title: 'A', 'tags[]': [3, 1] }, media },
      'token',
    ),
  );
const told = () => notices.get().dialogs.at(-1)?.message;

beforeEach(() => {
  sent.length = 0;
  returned.length = 0;
  forgotten.length = 0;
  notices.set({ dialogs: [] });
});

test('sends the fields, lists and media in order, then deletes the local copies of the files', async () => {
  const media = [picked('a', 'image'), picked('b', 'video'), picked('c', 'image')];
  const posting = post({}, media);
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  const parts = [...(sent[0]?.form.entries() ?? [])].map(([name, value]) => [
    name,
    value instanceof File ? value.name : value,
  ]);
  expect(parts).toEqual([
    ['title', 'A'],
    ['tags[]', '3'],
    ['tags[]', '1'],
    ['media[]', 'filename0.jpg'],
    ['media[]', 'filename1.mp4'],
    ['media[]', 'filename2.jpg'],
  ]);
  sent[0]?.answer({ success: true, message: 'Posted' });
  expect(forgotten).toEqual([]);
  expect(await posting).toMatchObject({ message: 'Posted' });
  expect(forgotten).toEqual(['a', 'b', 'c']);
  expect(returned).toEqual([]);
});

test('after a failure, the entries are back in their form', async () => {
  const [first, second] = [{ title: 'one' }, { title: 'two' }];
  const posting = [first, second].map(entries => post(entries, [picked('a', 'image')]));
  await vi.waitFor(() => expect(sent).toHaveLength(2));
  sent[0]?.answer({ success: false, message: 'Too long' });
  await posting[0];
  expect(told()).toBe('Too long');
  sent[1]?.answer();
  await posting[1];
  expect(told()).toContain('may have been published');

  await post(first, [picked('gone', 'image')]);
  expect(told()).toContain("can't be opened");
  await post(second, [{ id: 'not there yet', resource_type: 'video' }]);
  expect(sent).toHaveLength(2);
  expect(forgotten).toEqual([]);
  expect(returned.map(([, entries]) => entries)).toEqual([first, second, first, second]);
});
