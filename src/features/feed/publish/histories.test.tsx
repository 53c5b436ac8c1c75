import fc from 'fast-check';
import { useState } from 'react';
import { act, create } from 'react-test-renderer';
import { test, vi } from 'vitest';
import { notices } from '#/core/notices/notify';
import { api, NoResponse } from '#/core/platform/api';
import { signOut, startSession } from '#/core/user/session';
import { histories } from '../../../../scripts/histories';
import { PostModal } from './PostModal';
import { useUploads } from './uploads';

vi.mock('#/core/data/store', () => ({ useDispatch: () => dispatch }));
vi.mock('#/core/notices/report', () => ({ report: () => {} }));
vi.mock('#/core/platform/upload', () => ({
  upload: (_path: unknown, _token: unknown, form: FormData) =>
    upload(['detail', 'categories[]', 'media[]'].flatMap(name => form.getAll(name)).join()),
}));
vi.mock('#/device/leaving', () => ({ askBeforeLeaving: () => () => {} }));
vi.mock('#/device/media', () => ({ usePickers: () => ({ pickPhotos }) }));
vi.mock('#/device/files', () => ({
  forgetFile: (uri: string) => files.delete(uri),
  async appendFile(form: FormData, field: string, { uri }: { uri: string }) {
    if (!files.has(uri) || uri.startsWith('damaged')) throw new Error("The file can't be read");
    form.append(field, uri);
  },
}));
// Simple elements replace the components that only draw something.
vi.mock('react-native', async original => ({
  ...(await original<object>()),
  ...{ View: 'div', ScrollView: 'div', ActivityIndicator: 'img' },
}));
vi.mock('lucide-react-native/icons/images', () => ({ default: 'svg' }));
vi.mock('lucide-react-native/icons/plus', () => ({ default: 'svg' }));
vi.mock('lucide-react-native/icons/x', () => ({ default: 'svg' }));
vi.mock('#/components/dialogs/ModalScreen', () => ({
  ModalScreen: ({ children, footer }: Record<string, unknown>) => [children, footer],
}));
vi.mock('#/components/fields/TextField', () => ({ TextField: 'input' }));
vi.mock('#/components/layout/FooterButton', () => ({ FooterButton: 'button' }));
vi.mock('#/components/media/Picture', () => ({ Picture: 'img' }));
vi.mock('#/components/Touchable', () => ({ Touchable: 'button' }));
vi.mock('./PostingAs', () => ({ PostingAs: () => null }));
vi.mock('./SelectVideos', () => ({ SelectVideos: () => null }));

vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
vi.spyOn(console, 'error').mockReturnValue();
const scene = create(null as never);
let feed: { isOpen: boolean; setOpen: (isOpen: boolean) => void; uploads: number };
let user = 0;
let lastId = 0;
/** The entries that the user has left in the form. "..." is a photo that isn't ready. */
let left: string;
/** Posts that weren't published, until the user sends, changes or removes them. */
let failed: string[];
let published: string[];
let uploads: { user: number; post: string; end: (response: unknown) => void }[];
let picks: { user: number; end: (picked: object) => void }[];
/** The photos that the browser keeps in memory. */
const files = new Set<string>();
let story: string[];

const dispatch = (action: unknown): unknown => typeof action === 'function' && action(dispatch);
const pickPhotos = () => new Promise(end => picks.push({ user, end }));
const upload = (post: string) => new Promise(end => uploads.push({ user, post, end }));

function Feed() {
  const [isOpen, setOpen] = useState(false);
  feed = { isOpen, setOpen, uploads: useUploads().length };
  return isOpen && <PostModal appId={1} onClose={() => setOpen(false)} />;
}

const run = (work: () => unknown) => act(async () => void (await work()));
const all = (type: string) => scene.root.findAll(found => found.type === type).map(({ props }) => props);
const button = (name: string) => all('button').find(one => (one.label ?? one['aria-label']).startsWith(name));
const tap = (name: string) => run(() => void (button(name)?.disabled || button(name)?.onPress()));

function read(): string {
  const photos = all('img').map(({ source = '...' }) => source);
  return [all('input')[1]?.value, button('News')?.['aria-checked'] && 1, ...photos].filter(Boolean).join();
}

/** A category alone is chosen again with one tap, so it must not keep back a failed post. */
const isWritten = () => !['', '1'].includes(left);

function promise(what: string, isKept: boolean) {
  if (!isKept) throw new Error([what, ...story].join('\n'));
}

/** Checks what the user sees, then closes the notices. `notice` is a part of the expected one. */
function look(notice = '') {
  const told = notices.get().dialogs.map(({ message }) => message);
  notices.set({ dialogs: [] });
  promise(`Expected notice: "${notice}", not "${told}".`, notice ? `${told}`.includes(notice) : !told.length);
  promise('All uploads are shown.', feed.uploads === uploads.filter(upload => upload.user === user).length);
  if (!feed.isOpen) return;
  const hasPhotos = all('img').every(({ source }) => !source || files.has(source));
  promise('The photos in the form are still in memory.', hasPhotos);
  const isBack = !isWritten() && failed.includes(read());
  promise(`The form has "${left}" or a failed post, not "${read()}".`, isBack || read() === left);
  left = read();
}

/** The user opens the form, if it is closed, and changes something. */
async function edit(work: () => unknown) {
  if (!feed.isOpen) {
    await run(() => feed.setOpen(true));
    look();
    promise('A failed post is in the form that is opened next.', !failed.length || isWritten());
  }
  await work();
  if (read() !== left) failed = failed.filter(post => post !== left);
  left = read();
}

async function write(text = `Text ${++lastId}`) {
  await run(() => {
    all('input')[1]?.onChangeText(text);
    if (button('News')?.['aria-checked'] !== Boolean(text)) button('News')?.onPress();
  });
  while (!text && button('Remove')) await tap('Remove');
}

async function send() {
  await edit(() => left.startsWith('Text') || write());
  const post = left;
  // After a lost response, the user finds out that the post is there.
  if (published.includes(post)) return edit(() => write(''));
  await tap('POST');
  await tap('POST');
  if (feed.isOpen) return;
  const isDamaged = post.includes('damaged');
  [left, failed] = ['', failed.filter(other => other !== post).concat(isDamaged ? post : [])];
  promise('All that the user has entered is uploaded.', isDamaged || uploads.at(-1)?.post === post);
  look(isDamaged ? "can't be opened" : '');
}

/** Without a message, the response is lost. */
async function end(place: 0 | -1, isPublished: boolean, message?: string) {
  const [upload] = uploads.splice(place, 1);
  if (!upload) return;
  promise('A post is published once.', !isPublished || !published.includes(upload.post));
  if (isPublished) published.push(upload.post);
  if (upload.user === user && message !== 'Published') failed.push(upload.post);
  const response = { status: 200, body: { success: isPublished, message } };
  await run(() => upload.end(message ? response : Promise.reject(new NoResponse())));
  look(upload.user === user ? (message ?? 'may have been published') : '');
}

async function endPick(photo: string) {
  const pick = picks.shift();
  if (pick?.user === user && left.includes('...')) files.add(photo);
  if (pick?.user === user) left = left.replace('...', photo);
  await run(() => pick?.end({ kind: 'ok', data: [{ uri: photo }] }));
}

const events = {
  'The user writes.': () => edit(() => write()),
  'The user taps only a category.': () => edit(() => isWritten() || tap('News')),
  'The user adds a photo.': () => picks.some(pick => pick.user === user) || edit(() => tap('Add photos')),
  'The user removes a photo.': () => edit(() => tap('Remove')),
  'The user empties the form.': () => edit(() => write('')),
  'The user closes the form.': () => run(() => feed.setOpen(false)),
  'The user sends a post.': send,
  'The photo is ready.': () => endPick(`photo ${++lastId}`),
  'The photo is damaged.': () => endPick(`damaged ${++lastId}`),
  'The first upload succeeds.': () => end(0, true, 'Published'),
  'The first upload is refused.': () => end(0, false, 'Too long'),
  'The first upload breaks off.': () => end(0, false),
  'The response to the latest upload is lost.': () => end(-1, true),
  'Another user signs in.': () =>
    run(async () => {
      await signOut();
      feed.setOpen(false);
      [user, left, failed] = [user + 1, '', []];
      files.clear();
      await startSession({ account: { id: user } as never, token: `token ${user}` });
    }),
};

async function play(history: (keyof typeof events)[]) {
  [uploads, picks, published, story] = [[], [], [], []];
  const tell = async (event: keyof typeof events) => {
    story.push(event);
    await events[event]();
    look();
  };
  for (const event of ['Another user signs in.', ...history] as const) await tell(event);
  while (picks.length) await tell('The photo is ready.');
  while (uploads.length) await tell('The first upload succeeds.');
  do {
    await tell('The user sends a post.');
    await tell('The first upload succeeds.');
    await tell('The user empties the form.');
  } while (failed.length);
  promise('Photos that nobody needs are removed from memory.', !files.size);
}

test('a post is published once or is back in its form, and the next user sees nothing of it', async () => {
  const response = { status: 200, body: { success: true, data: [{ id: 1, name: 'News' }] } };
  Object.assign(api, { get: async () => response, post: async () => response });
  await run(() => scene.update(<Feed />));
  const event = fc.constantFrom(...(Object.keys(events) as (keyof typeof events)[]));
  await fc.assert(fc.asyncProperty(fc.array(event, { maxLength: 30, size: 'max' }), play), histories(300));
});
