import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { RescueFriendModal } from './RescueFriendModal';

vi.mock('#/core/data/store', () => ({ useDispatch: () => dispatch }));
vi.mock('#/core/navigation/router', () => ({ router: {} }));
vi.mock('#/features/accounts', () => ({ getAvailableProviders: () => () => new Promise(() => {}) }));
vi.mock('../friends/FriendsPage', () => ({ FriendsPage: ({ children }: Parent) => children }));
vi.mock('../friends/Caption', () => ({ Caption: () => null }));
vi.mock('#/components/waiting/Loaded', () => ({
  Loaded: ({ record, children }: { record: { data: unknown }; children: (data: unknown) => unknown }) =>
    record.data && children(record.data),
}));
vi.mock('#/components/media/Picture', () => ({ Picture: () => null }));
vi.mock('#/components/fields/Form', () => ({ Form: ({ children }: Parent) => children }));
vi.mock('#/components/fields/Unsaved', () => ({ Unsaved: () => null }));
vi.mock('#/components/fields/SelectInput', () => ({ SelectInput: () => null }));
vi.mock('#/components/fields/TextField', () => ({ TextField: 'input' }));
vi.mock('#/components/Button', () => ({ Button: 'button' }));

interface Parent {
  children: unknown;
}

const dispatch = (action: unknown): unknown => typeof action === 'function' && action(dispatch);

/** The details on the platform. */
let stored = {
  provider: { id: 1, name: 'Nammed', image_name: '' },
  number: '4711',
  doctor_name: 'Dr. Iipinge',
  doctor_contact_number: '061223344',
  blood_type: 'A+',
  allergies: 'Nuts',
};

test('a medical detail that is changed back while the form is being saved still has to be saved', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  const saves: (() => void)[] = [];
  vi.stubGlobal('fetch', async (_url: string, { method, body }: RequestInit) => {
    if (method === 'POST') {
      await new Promise<void>(resolve => saves.push(resolve));
      stored = { ...stored, ...JSON.parse(String(body)) };
    }
    return Response.json({ success: true, data: stored });
  });
  const scene = create(null as never);
  const propsOf = (label: string) => scene.root.findByProps({ label }).props;
  const wait = (isDone: () => unknown) => act(() => vi.waitFor(() => expect(isDone()).toBeTruthy()));
  await act(async () => scene.update(<RescueFriendModal handleRescueFriendsModal={() => {}} />));
  await wait(() => propsOf('ALLERGIES'));
  const write = (text: string) => act(async () => propsOf('ALLERGIES').onChangeText(text));

  await write('Bees');
  await act(async () => propsOf('SAVE').onPress());
  await write('Nuts');
  expect(propsOf('SAVE').busy).toBe(true);
  await wait(() => saves.length);
  saves[0]?.();
  await wait(() => !propsOf('SAVE').busy);
  expect(stored.allergies).toBe('Bees');
  expect(propsOf('ALLERGIES').value).toBe('Nuts');
});
