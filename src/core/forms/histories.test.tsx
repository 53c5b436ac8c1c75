import { setImmediate as settle } from 'node:timers/promises';
import fc from 'fast-check';
import { View } from 'react-native';
import { act, create } from 'react-test-renderer';
import { test, vi } from 'vitest';
import { histories } from '../../../scripts/histories';
import { type Dispatch, defineOperation } from '../data/operation';
import { api, NoResponse, type PlatformResponse } from '../platform/api';
import type { Account } from '../platform/records';
import { signOut, startSession } from '../user/session';
import { isEquivalent, restoreDraft } from './draft';
import { type Form, useForm } from './useForm';
import { useSubmit } from './useSubmit';

vi.mock('../notices/report', () => ({ report: () => {} }));
vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
vi.spyOn(console, 'error').mockReturnValue();
const renderer = create(<View />);

const nothing = { name: '', fee: '' };
type Entries = typeof nothing;
const fields = ['name', 'fee'] as const;

/** Saves that wait until the newest record is loaded. */
let loads: (() => void)[];
let requests: { entries: Entries; user: number; end: (response: Promise<PlatformResponse>) => void }[];
/** The same form may be open several times. These are the records with which it was opened. */
let scenes: Entries[];
/** The form that the user sees, and its SAVE button. */
let form: Form<Entries> | undefined;
let tap: () => unknown;
let way: keyof ReturnType<typeof waysToSave>;
const isNew = () => way.startsWith('new entry');
const closes = () => way === 'new entry, after closing';
let user: number;
/** The record on the platform, and as it was last loaded or saved. */
let stored = nothing;
const store = ({ name, fee }: Entries) => {
  stored = isNew() ? nothing : { name: name.trim(), fee: Number(fee).toFixed(2) };
  return stored;
};
let known = nothing;
/** What the user has entered. It must stay in its field until it is saved. */
const typed = new Map<keyof Entries, string>();
/** Changes that were sent, but may not have been saved. */
const unsure = new Map<keyof Entries, string>();
const isUnsure = (field: keyof Entries) =>
  unsure.has(field) && !isEquivalent(unsure.get(field), known[field]);
/** Whether each text is saved. Only for new entries: in an edited record, one text may replace another. */
const isSaved = new Map<string, boolean>();
let story: string[];

function promise(what: string, isKept: boolean) {
  if (!isKept) throw new Error([what, ...story].join('\n'));
}
const dispatch = ((action: unknown) => typeof action === 'function' && action(dispatch)) as Dispatch;

const send = defineOperation({
  type: 'SEND',
  request(entries: Entries) {
    story.push(`  Sent: ${JSON.stringify(entries)}`);
    for (const field of way === 'changes' ? fields : [])
      if (!isEquivalent(entries[field], known[field])) unsure.set(field, entries[field]);
    return new Promise<PlatformResponse>(end => requests.push({ entries, user, end }));
  },
  pick: () => null,
  notice: 'none',
});

/** The ways in which scenes save a form. */
const waysToSave = ({ values, applyTo, keep, clear }: Form<Entries>) => {
  const save = async (entries = values) => (await dispatch(send(entries))).kind;
  return {
    async changes() {
      const sender = user;
      await new Promise<void>(end => loads.push(end));
      if (user !== sender) return;
      const sent = applyTo(stored);
      if ((await save(sent)) !== 'ok') return;
      load();
      keep(stored, sent);
    },
    async record() {
      if ((await save()) === 'ok') keep(values);
    },
    async 'new entry'() {
      if ((await save()) === 'ok') keep(nothing, values);
    },
    async 'new entry, after closing'() {
      clear();
      scenes.pop();
      if (['refused', 'failed'].includes(await save())) restoreDraft('form', values);
    },
  };
};

function Scenes({ records: [record = nothing, ...above] }: { records: Entries[] }) {
  form = useForm(way === 'changes' ? known : record, { draft: 'form' });
  [tap] = useSubmit(waysToSave(form)[way], closes() ? undefined : form.key);
  return above.length > 0 && <Scenes records={above} />;
}

function load() {
  // The new value may come from the user, who has then entered the old one again. Otherwise, if the record has
  // changed, an entry that equals the old or the new value isn't a change.
  for (const field of fields.filter(field => !isEquivalent(known[field], stored[field])))
    if (!isUnsure(field) && [known, stored].some(record => isEquivalent(record[field], typed.get(field))))
      typed.delete(field);
  known = stored;
  return stored;
}

function enter(field: keyof Entries, text: string) {
  if (!form || form.values[field] === text) return;
  isSaved.delete(form.values[field]);
  if (text) isSaved.set(text, !isNew());
  typed.set(field, text);
  // While the record is being saved, its old value is a change.
  if (isEquivalent(text, known[field]) && (closes() || !(loads.length + requests.length || isUnsure(field))))
    typed.delete(field);
  form.set(field)(text);
}

function save() {
  if (!form?.isChanged) return;
  if (closes()) typed.clear();
  tap();
  tap();
}

function end(status?: number) {
  const { entries = nothing, user: sender, end } = requests.shift() ?? {};
  const isOk = status === 200 && sender === user;
  if (isOk) known = store(entries);
  if (isOk) unsure.clear();
  for (const field of isOk ? fields : []) {
    const text = entries[field];
    promise(`"${text}" is saved once.`, !isNew() || !isSaved.get(text));
    if (text) isSaved.set(text, true);
    if (typed.get(field) === text) typed.delete(field);
  }
  const response = { status: status ?? 0, body: { success: status === 200 } };
  end?.(status ? Promise.resolve(response) : Promise.reject(new NoResponse('')));
}

async function signIn() {
  await signOut();
  scenes = [];
  user += 1;
  typed.clear();
  isSaved.clear();
  unsure.clear();
  known = store({ name: `${user}00`, fee: `${user}00` });
  await startSession({ account: { id: user } as Account, token: `token ${user}` });
}

const newText = () => `${user}${100 + story.length}`;
const events = {
  'The user opens the form.': () => scenes.push(load()),
  'The user enters a name.': () => enter('name', `${newText()} `),
  'The user enters the old name.': () => enter('name', known.name),
  'The user taps SAVE twice.': save,
  'The first request succeeds.': () => end(200),
  'The first request is refused.': () => end(422),
  'The first request is lost.': () => end(),
  'The user goes back.': () => scenes.pop(),
  'The user enters a fee.': () => enter('fee', newText()),
  'The platform saves what was sent first.': () => requests[0]?.user === user && store(requests[0].entries),
  'The record is loaded again.'() {
    // While no form is open, nobody needs the record. It is loaded when the form opens again.
    if (way === 'changes' && scenes.length + loads.length) load();
    for (const end of loads.splice(0)) end();
  },
  'Another device changes the name.': () => store({ ...stored, name: newText() }),
  'Another user signs in.': signIn,
};
type Event = keyof typeof events;
const all = Object.keys(events) as Event[];

async function play(event: Event) {
  story.push(event);
  await act(async () => {
    await events[event]();
    await settle();
    form = undefined;
    renderer.update(<View>{scenes.length > 0 && <Scenes records={scenes} />}</View>);
  });
  if (!form) return;
  const { values, isChanged } = form as Form<Entries>;
  story.push(`  The form contains ${JSON.stringify(values)}${isChanged ? ', not saved yet.' : ''}`);
  for (const text of Object.values(values).filter(Boolean))
    promise('No text of one user is shown to the next one.', text[0] === `${user}`[0]);
  for (const [field, text] of typed) promise(`The ${field} stays as it was entered.`, values[field] === text);
  if (closes()) return;
  const expected = { ...known, ...Object.fromEntries(typed) };
  promise('The other fields show the newest record.', isEquivalent(values, expected));
  promise('The form says whether something is unsaved.', isChanged !== isEquivalent(values, known));
}

async function playAll(ofStory: typeof way, history: Event[]) {
  [way, loads, requests, scenes, story, user] = [ofStory, [], [], [], [`The form saves: ${ofStory}`], 0];
  for (const event of ['Another user signs in.', ...history] as const) await play(event);
  // In the end everything works, and the user saves what is left.
  do {
    await play('The record is loaded again.');
    while (requests.length) await play('The first request succeeds.');
    await play('The user opens the form.');
    await play('The user taps SAVE twice.');
  } while (loads.length + requests.length);
  for (const [text, is] of isSaved) promise(`"${text}" is saved.`, is);
}

test('whatever happens, nothing that was entered is lost, saved twice or shown to another user', async () => {
  vi.spyOn(api, 'post').mockResolvedValue({ status: 200 });
  const ways = fc.constantFrom('changes', 'record', 'new entry', 'new entry, after closing');
  const event = fc.constantFrom(...all, ...all.slice(0, 6), ...all.slice(0, 6));
  const history = fc.array(event, { maxLength: 30, size: 'max' });
  await fc.assert(fc.asyncProperty(ways, history, playAll), histories(500));
});
