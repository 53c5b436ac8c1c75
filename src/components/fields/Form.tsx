import { createContext, type ReactNode, type RefObject, use, useEffect, useState } from 'react';
import { Keyboard, type TextInput as NativeTextInput, Platform } from 'react-native';
import { useLatest } from '#/core/useLatest';

type Line = RefObject<NativeTextInput | null>;

interface Lines {
  add: (line: Line) => () => void;
  /** Leads on from a field: to the one below it, or to the end of the form. */
  leaveFrom: (line: Line) => Promise<void>;
}

const FormContext = createContext<Lines | null>(null);

interface Props {
  /** What Return does in the last field. */
  onSubmit: () => void;
  /** Where typing is all there is to do, the first field has the focus from the start. */
  isReadyToType?: boolean;
  children: ReactNode;
}

/** After what slides in: a keyboard that opens earlier makes the movement jerk. */
const FOCUS_AFTER = Platform.OS === 'web' ? 0 : 300;

const placeOf = ({ current }: Line) =>
  new Promise<number>(resolve => {
    if (current) current.measureInWindow((x, y) => resolve(y * 10_000 + x));
    else resolve(Number.POSITIVE_INFINITY);
  });

/** Fields appear and go: their order is the one on the screen. */
async function inOrder(lines: Set<Line>): Promise<Line[]> {
  const placed = await Promise.all([...lines].map(async line => ({ line, place: await placeOf(line) })));
  return placed.sort((one, other) => one.place - other.place).map(({ line }) => line);
}

/** Around the fields of a form: Return leads from one to the next and submits at the end. */
export function Form({ onSubmit, isReadyToType = false, children }: Props) {
  const submit = useLatest(onSubmit);
  const [lines] = useState(() => new Set<Line>());
  const [form] = useState<Lines>(() => ({
    add(line) {
      lines.add(line);
      return () => {
        lines.delete(line);
      };
    },
    async leaveFrom(line) {
      const order = await inOrder(lines);
      const next = order[order.indexOf(line) + 1]?.current;
      if (next) return next.focus();
      Keyboard.dismiss();
      submit.current();
    },
  }));

  useEffect(() => {
    if (!isReadyToType) return;
    const timer = setTimeout(async () => {
      const [first] = await inOrder(lines);
      first?.current?.focus();
    }, FOCUS_AFTER);
    return () => clearTimeout(timer);
  }, [isReadyToType, lines]);

  return <FormContext value={form}>{children}</FormContext>;
}

/** For a text field: what Return does in it, where it stands in a form. */
export function useLine(line: Line, isLine: boolean): (() => void) | undefined {
  const form = use(FormContext);
  const add = isLine ? form?.add : undefined;
  useEffect(() => add?.(line), [add, line]);
  return add && (() => form?.leaveFrom(line));
}
