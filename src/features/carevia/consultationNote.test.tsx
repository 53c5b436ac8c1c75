import { act, create } from 'react-test-renderer';
import { beforeAll, expect, test, vi } from 'vitest';
import { notices } from '#/core/notices/notify';
import type { Account } from '#/core/platform/records';
import { startSession } from '#/core/user/session';
import CareviaConsultationNoteContainer from './scenes/CareviaConsultationNoteContainer';

vi.mock('#/core/data/store', () => ({ useDispatch: () => dispatch }));
vi.mock('#/components/layout/Screen', () => ({
  Screen: ({ children, footer }: Record<string, unknown>) => [children, footer],
}));
vi.mock('#/components/layout/FooterButton', () => ({ FooterButton: 'button' }));
vi.mock('#/components/fields/TextInput', () => ({ TextInput: 'input' }));
vi.mock('#/components/fields/Unsaved', () => ({ Unsaved: () => null }));
vi.mock('./requests/service', async original => ({
  ...(await original<object>()),
  service: {
    get: () => (hangs ? new Promise(() => {}) : respond({ id: 1, consultation_notes: stored })),
    put(_path: unknown, { consultation_notes }: Record<string, string>) {
      stored = consultation_notes ?? '';
      return respond();
    },
  },
}));

const dispatch = (action: unknown): unknown => typeof action === 'function' && action(dispatch);
const respond = async (data?: object) => ({ status: 200, body: { success: true, data } });

/** The notes on the platform. */
let stored = 'Fever.';
let hangs = false;

/** Opens the newest notes. */
async function open() {
  const appointment = { id: 1, consultation_notes: stored } as never;
  const scene = create(null as never);
  await act(async () => scene.update(<CareviaConsultationNoteContainer appointment={appointment} />));
  const propsOf = (type: string) => scene.root.findByType(type as never).props;
  return {
    write: (text: string) => act(async () => propsOf('input').onChangeText(text)),
    save: () => act(async () => propsOf('button').onPress()),
    leave: () => act(() => scene.unmount()),
  };
}

beforeAll(() => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
});

test('notes from another device are replaced only after a question, also if an older draft hides them', async () => {
  const first = await open();
  await first.write('Fever. Rest for three days.');
  first.leave();
  stored = 'Allergic to penicillin.';
  const second = await open();
  await second.save();
  expect(stored).toBe('Allergic to penicillin.');
  const [question] = notices.get().dialogs;
  expect(question?.message).toBe('Allergic to penicillin.');
  await act(async () => question?.close('yes'));
  expect(stored).toBe('Fever. Rest for three days.');
  second.leave();
});

test('notes can be saved soon after the request for the stored ones has hung', async () => {
  vi.useFakeTimers();
  const { write, save } = await open();
  await write('Rest for a week.');
  hangs = true;
  await save();
  hangs = false;
  await act(async () => void (await vi.advanceTimersByTimeAsync(15_000)));
  expect(notices.get().toast?.text).toContain('Something went wrong');
  await save();
  expect(stored).toBe('Rest for a week.');
});

test('the next user gets no message about notes of the last one that could not be saved', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('localStorage', { setItem: vi.fn(), removeItem: vi.fn() });
  await startSession({ account: { id: 1 } as Account, token: 'first' });
  const { write, save, leave } = await open();
  await write('Rest for a month.');
  hangs = true;
  await save();
  leave();
  await startSession({ account: { id: 2 } as Account, token: 'second' });
  await vi.advanceTimersByTimeAsync(15_000);
  expect(notices.get().toast).toBeNull();
});
