import { act, create } from 'react-test-renderer';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { acceptTaps, taps } from '#/core/navigation/taps';
import { Touchable } from './Touchable';

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.spyOn(console, 'error').mockReturnValue();
});
afterEach(() => {
  acceptTaps();
  vi.useRealTimers();
});

/** React key -> the control's name and its upper edge. Every control is 50 points high. */
type Controls = Record<string, [name: string, top: number]>;

const both: Controls = { fish: ['Remove fish', 100], rice: ['Remove rice', 150] };
const onlyRice: Controls = { rice: ['Remove rice', 100] };

const at = (clientY: number) => ({ detail: 1, clientX: 20, clientY });
const tapped = { fish: at(125) };
const byKey = { fish: { detail: 0, clientX: 0, clientY: 0 } };

test.each<
  [what: string, isIgnored: boolean, presses: Record<string, object>, then: Controls, pause?: number]
>([
  ['the tapped control disappears', true, tapped, onlyRice],
  ['the tapped control becomes that of another item', true, tapped, { fish: ['Remove rice', 100] }],
  ['another control appears under the finger', true, tapped, { ...both, save: ['Save', 120] }],
  ['another control appears beside the finger', false, tapped, { ...both, save: ['Save', 130] }],
  ['nothing changes', false, tapped, both],
  ['only a neighbour of the tapped control disappears', false, tapped, { fish: ['Remove fish', 100] }],
  [
    'only the control that was tapped before the last one disappears',
    false,
    { fish: at(125), rice: at(175) },
    onlyRice,
  ],
  ['the tapped control disappears much later', false, tapped, onlyRice, 500],
  ['a control disappears that was pressed by keyboard', false, byKey, onlyRice],
])('if %s, a second tap is ignored: %s', (_what, isIgnored, presses, then, pause = 100) => {
  const draw = (controls: Controls) => (
    <>
      {Object.entries(controls).map(([key, [name, top]]) => (
        <Touchable key={key} id={String(top)} testID={key} aria-label={name} onPress={() => {}} />
      ))}
    </>
  );
  const createNodeMock = ({ props }: { props: { id?: string } }) => {
    const top = Number(props.id);
    const area = { left: 0, right: 40, top, bottom: top + 50 };
    return Object.assign(new EventTarget(), { getBoundingClientRect: () => area });
  };
  const drawn = create(draw({}), { createNodeMock: createNodeMock as () => unknown });
  const show = (controls: Controls) => act(() => drawn.update(draw(controls)));
  show(both);
  for (const [key, nativeEvent] of Object.entries(presses)) {
    const control = drawn.root.findByProps({ 'data-testid': key });
    act(() => control.props.onClick({ nativeEvent, altKey: false, stopPropagation() {} }));
    vi.advanceTimersByTime(pause);
  }
  show(then);
  expect(taps.get().areIgnored).toBe(isIgnored);
});
