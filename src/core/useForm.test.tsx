import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { demoUsers } from '../../local-platform/demoUsers';
import { app } from './app';
import { giveBack } from './draft';
import { startSession } from './session';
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

const problems = () => [form.field('title').problem, form.correction('price').problem];

test('what is wrong shows once the form is sent, has the focus, and goes when it is corrected', () => {
  open();
  expect(problems()).toEqual([undefined, undefined]);
  act(() => form.field('title').onChangeText('Bicycle'));
  act(() => expect(form.isReady()).toBe(false));
  expect(focused).toEqual(['price']);
  expect(problems()).toEqual([undefined, 'Please enter a price']);
  act(() => form.change({ price: '500' }));
  expect(problems()).toEqual([undefined, undefined]);

  act(() => expect(form.isReady()).toBe(true));
  act(form.clear);
  expect(problems()).toEqual([undefined, undefined]);
});

test('a draft is there again until it was sent or the session ends; other entries end with their scene', () => {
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

test('what could not be sent is back in its form, and never in the place of what was written since', () => {
  const send = () => {
    const sent = form.values;
    act(form.clear);
    return sent;
  };
  const write = (title: string) => act(() => form.change({ title }));
  open('post');
  write('One');
  const one = send();
  act(() => giveBack('post', one));
  expect(form.values.title).toBe('One');

  const again = send();
  write('Two');
  act(() => giveBack('post', again));
  expect(form.values.title).toBe('Two');
  send();
  expect(form.values.title).toBe('One');
  send();
  expect(form.values.title).toBe('');
});

test('a photo that took its time joins what has been written meanwhile, also once the form is closed', () => {
  const leave = open('photos');
  const { change } = form;
  act(() => form.change({ title: 'House' }));
  leave();
  change(({ title }) => ({ photo: `${title}.jpg` }));
  open('photos');
  expect(form.values).toMatchObject({ title: 'House', photo: 'House.jpg' });
});
