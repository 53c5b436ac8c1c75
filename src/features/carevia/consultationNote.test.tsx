import { act, create } from 'react-test-renderer';
import { expect, test, vi } from 'vitest';
import { notices } from '#/core/notices/notify';
import CareviaConsultationNoteContainer from './scenes/CareviaConsultationNoteContainer';

vi.mock('#/core/data/store', () => ({ useDispatch: () => (work: () => unknown) => work() }));
vi.mock('#/components/layout/Screen', () => ({
  Screen: ({ children, footer }: Record<string, unknown>) => [children, footer],
}));
vi.mock('#/components/layout/FooterButton', () => ({ FooterButton: 'button' }));
vi.mock('#/components/fields/TextInput', () => ({ TextInput: 'input' }));
vi.mock('#/components/fields/Unsaved', () => ({ Unsaved: () => null }));
vi.mock('./requests/appointments', () => ({
  getAppointment: () => async () => ({ kind: 'ok', data: { consultation_notes: stored } }),
  updateConsultationNote: (_id: number, notes: string) => async () => {
    stored = notes;
    return { kind: 'ok' };
  },
}));

/** The notes on the platform. */
let stored = 'Fever.';

/** Opens the newest notes, changes them if there is a text, and leaves. Returns what another device has written. */
async function visit(text?: string, isSaved = false): Promise<string | undefined> {
  const appointment = { id: 1, consultation_notes: stored } as never;
  const scene = create(null as never);
  await act(async () => scene.update(<CareviaConsultationNoteContainer appointment={appointment} />));
  const propsOf = (type: string) => scene.root.findByType(type as never).props;
  if (text) await act(async () => propsOf('input').onChangeText(text));
  if (isSaved) await act(async () => propsOf('button').onPress());
  const [question] = notices.get().dialogs;
  await act(async () => question?.close('no'));
  notices.set({ dialogs: [] });
  act(() => scene.unmount());
  return question?.message;
}

test('notes from another device are never replaced without a question, even if an older draft hides them', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
  await visit('Fever. Rest for three days.');
  stored = 'Allergic to penicillin.';
  expect(await visit(undefined, true)).toBe('Allergic to penicillin.');
  expect(stored).toBe('Allergic to penicillin.');
});
