import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { demoUsers } from '../../../local-platform/demoUsers';
import { app } from '../user/app';
import { startSession } from '../user/session';
import { clearDraft, restoreDraft, unsavedEntries } from './draft';
import { type FieldProps, type Form, useForm } from './useForm';

interface Listing {
  title: string;
  price: string;
  photo?: string;
}

let form: Form<Listing>;
const focused: string[] = [];

const Input = ({ name, ref }: FieldProps<string> & { name: string }) => {
  ref({ focus: () => focused.push(name) });
  return null;
};

function Listings({ draft }: { draft?: string }) {
  form = useForm<Listing>(
    { title: '', price: '' },
    {
      draft,
      check: ({ title, price }) => ({
        title: title ? '' : 'Please enter a title',
        price: Number(price) ? '' : 'Please enter a price',
      }),
    },
  );
  return (
    <>
      <Input name="title" {...form.field('title')} />
      <Input name="price" {...form.field('price')} />
    </>
  );
}

function open(draft?: string): () => void {
  let scene: ReactTestRenderer | undefined;
  act(() => {
    scene = create(<Listings draft={draft} />);
  });
  return () => act(() => scene?.unmount());
}

beforeAll(() => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
});
beforeEach(() => {
  focused.length = 0;
});

const problems = () => [form.field('title').problem, form.errorProps('price').problem];

test('errors appear when the form is sent and go when corrected; the first wrong field gets the focus', () => {
  open();
  expect(problems()).toEqual([undefined, undefined]);
  act(() => form.field('title').onChangeText('Bicycle'));
  act(() => expect(form.validate()).toBe(false));
  expect(focused).toEqual(['price']);
  expect(problems()).toEqual([undefined, 'Please enter a price']);
  act(() => form.change({ price: '500' }));
  expect(problems()).toEqual([undefined, undefined]);

  act(() => expect(form.validate()).toBe(true));
  act(form.clear);
  expect(problems()).toEqual([undefined, undefined]);
});

test('a draft is kept until it is sent or the session ends; without a key, entries are lost with the scene', () => {
  const enter = (draft?: string) => {
    const leave = open(draft);
    act(() => form.change({ title: 'House' }));
    act(() => form.change({ photo: 'house.jpg' }));
    leave();
    open(draft);
    return form.values;
  };
  expect(enter()).toEqual({ title: '', price: '' });
  expect(enter('property')).toEqual({ title: 'House', price: '', photo: 'house.jpg' });
  open('car');
  expect(form.values.title).toBe('');

  open('property');
  act(form.clear);
  open('property');
  expect(form.values).toEqual({ title: '', price: '' });

  enter('property');
  app.set({ token: 'first' });
  startSession({ account: demoUsers.selma, token: 'second' });
  open('property');
  expect(form.values.title).toBe('');
});

test('entries that could not be sent return to their form, but never replace newer ones', () => {
  const send = () => {
    const sent = form.values;
    act(form.clear);
    return sent;
  };
  const write = (title: string) => act(() => form.change({ title }));
  open('post');
  write('One');
  const one = send();
  act(() => restoreDraft('post', one));
  expect(form.values.title).toBe('One');

  const again = send();
  write('Two');
  act(() => restoreDraft('post', again));
  expect(form.values.title).toBe('Two');
  send();
  expect(form.values.title).toBe('One');

  const last = send();
  write('Three');
  act(() => restoreDraft('post', last));
  write('');
  open('post');
  expect(form.values.title).toBe('One');
  send();
  expect(form.values.title).toBe('');
});

test('a photo that loads slowly is added to the newest entries, even if the form is closed', () => {
  const leave = open('photos');
  const { change } = form;
  act(() => form.change({ title: 'House' }));
  leave();
  change(({ title }) => ({ photo: `${title}.jpg` }));
  open('photos');
  expect(form.values).toMatchObject({ title: 'House', photo: 'House.jpg' });
});

test.each([
  ['nothing was entered', {}, { title: 'House', price: '5' }, {}],
  ['one field was changed', { title: 'Flat' }, { title: 'House', price: '7' }, { title: 'Flat' }],
  ['a field was changed back', { title: 'House' }, { title: 'House', price: '5' }, {}],
  ['a field was emptied', { price: '' }, { title: 'House', price: '5' }, { price: '' }],
  [
    'one of two changes is already saved',
    { title: 'Flat', price: '7' },
    { title: 'Flat', price: '5' },
    { price: '7' },
  ],
  ['the same list was chosen again', { tags: [1, 2] }, { title: 'House', price: '5', tags: [1, 2] }, {}],
  [
    'a list has another order',
    { tags: [2, 1] },
    { title: 'House', price: '5', tags: [1, 2] },
    { tags: [2, 1] },
  ],
  [
    'the platform stores the same values in another format',
    { title: ' Flat\n', price: '450', fee: '1.5' },
    { title: 'Flat', price: '450.00', fee: '1.50' },
    {},
  ],
  ['only a leading zero differs', { phone: '0810' }, { phone: '810' }, { phone: '0810' }],
])('what is left to save if %s', (_, entries, record, left) => {
  expect(unsavedEntries<object>(record, entries)).toEqual(left);
});

const selma = { name: 'Selma', town: 'Windhoek', phone: '081' };
let edit: Form<typeof selma>;

function Profile({ stored }: { stored: typeof selma }) {
  edit = useForm(stored, { draft: 'profile' });
  return null;
}

function visit(stored: typeof selma) {
  let scene: ReactTestRenderer | undefined;
  act(() => {
    scene = create(<Profile stored={stored} />);
  });
  return {
    show: (newer: typeof selma) => act(() => scene?.update(<Profile stored={newer} />)),
    leave: () => act(() => scene?.unmount()),
  };
}

test('a reload of the record never changes typed text, and equal text counts as saved', () => {
  const scene = visit(selma);
  act(() => edit.change({ town: 'Windhoek ' }));
  expect(edit.values.town).toBe('Windhoek ');
  expect(edit.isChanged).toBe(false);
  act(() => edit.change({ town: 'Windhoek West ' }));
  scene.show({ ...selma, town: 'Windhoek West' });
  expect(edit.values.town).toBe('Windhoek West ');
  scene.leave();
  const later = visit({ ...selma, town: 'Windhoek West' });
  later.show({ ...selma, town: 'Walvis Bay' });
  expect(edit.values.town).toBe('Walvis Bay');
  later.leave();
});

test('the draft of a stored record never undoes later changes, and is gone once it is saved', () => {
  const first = visit(selma);
  expect(edit.isChanged).toBe(false);
  act(() => edit.change({ name: 'Selma N.', phone: '085' }));
  first.leave();

  // Another device has changed the town. The phone number was saved, though the response got lost.
  const stored = { name: 'Selma', town: 'Swakopmund', phone: '085' };
  const second = visit(stored);
  expect(edit.values).toEqual({ name: 'Selma N.', town: 'Swakopmund', phone: '085' });
  second.show({ ...stored, phone: '086' });
  expect(edit.values.phone).toBe('086');

  const sent = edit.values;
  act(() => edit.change({ town: 'Walvis Bay' }));
  act(() => void edit.keep(sent));
  expect(edit.values).toEqual({ ...sent, town: 'Walvis Bay' });
  act(() => edit.change({ town: 'Swakopmund' }));
  expect(edit.isChanged).toBe(false);

  // The record is saved after the user has left the form.
  act(() => edit.change({ name: 'Selma' }));
  const { values, keep } = edit;
  second.leave();
  keep(values);
  visit({ ...stored, name: 'Selma Nangolo' });
  expect(edit.values.name).toBe('Selma Nangolo');

  act(() => edit.change({ name: 'Selma' }));
  act(() => clearDraft('profile'));
  expect(edit.isChanged).toBe(false);
});

test('what was entered during a save stays, even if it is the old value', () => {
  const { leave } = visit({ ...selma, phone: '0' });
  act(() => edit.change({ name: 'Selma N.', phone: '081' }));
  const { values, keep } = edit;
  act(() => edit.change({ name: 'Selma' }));
  // The platform stores phone numbers without the zero.
  act(() => void keep({ ...values, phone: '81' }, values));
  expect(edit.values).toEqual({ ...selma, phone: '81' });
  expect(edit.isChanged).toBe(true);
  leave();
  act(() => clearDraft('profile'));
});

test('a record that is saved after the form was closed keeps the changes of another device', () => {
  const { leave } = visit(selma);
  for (const town of ['Swakopmund', selma.town]) act(() => edit.change({ name: 'Selma N.', town }));
  const { applyTo, keep } = edit;
  leave();
  const newest = { ...selma, town: 'Walvis Bay' };
  const sent = applyTo(newest);
  keep(sent);
  visit(sent).leave();
  expect(edit.values).toEqual({ ...newest, name: 'Selma N.' });
  expect(edit.isChanged).toBe(false);
});

test.each([
  ['as it was sent', '085'],
  ['in another format', '0085'],
])(
  'an old value that the user enters again is saved, if the platform has stored the other %s',
  (_, phone) => {
    visit({ ...selma, phone: '081' });
    act(() => edit.change({ phone: '085' }));
    act(() => void edit.applyTo({ ...selma, phone: '081' }));
    act(() => edit.change({ phone: '081' }));
    // The response got lost.
    let sent: unknown;
    act(() => {
      sent = edit.applyTo({ ...selma, phone });
    });
    expect([sent, edit.values]).toEqual([
      { ...selma, phone: '081' },
      { ...selma, phone: '081' },
    ]);
    expect(edit.isChanged).toBe(true);
    act(() => clearDraft('profile'));
  },
);

test('an old value that the user enters again while the response gets lost stays when the record is reloaded', () => {
  const scene = visit(selma);
  act(() => edit.change({ name: 'Selma N.' }));
  act(() => void edit.applyTo(selma));
  act(() => edit.change({ name: selma.name }));
  scene.show({ ...selma, name: 'Selma N.' });
  expect(edit.values.name).toBe(selma.name);
  expect(edit.isChanged).toBe(true);
  scene.leave();
  act(() => clearDraft('profile'));
});

test('a form that is opened again while its record is being saved gets the saved values', () => {
  const first = visit(selma);
  act(() => edit.change({ name: 'Selma N.' }));
  const { values, keep } = edit;
  first.leave();
  // The first visit's changes aren't saved yet.
  visit(selma);
  act(() => edit.change({ town: 'Swakopmund' }));
  act(() => void keep(values));
  expect(edit.values).toEqual({ ...selma, name: 'Selma N.', town: 'Swakopmund' });
  act(() => edit.change({ name: 'Selma' }));
  expect(edit.isChanged).toBe(true);
});
