import {
  createContext,
  type ReactNode,
  type RefObject,
  use,
  useEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import {
  Keyboard,
  type TextInputProps as NativeProps,
  type TextInput as NativeTextInput,
  Platform,
} from 'react-native';
import { observable } from '#/core/observable';
import { noteTap } from '#/core/taps';
import { useLatest } from '#/core/useLatest';
import { hasKeyboard, isReturn } from '#/device/keyboard';

type Line = RefObject<NativeTextInput | null>;

const FOLLOWING = 4;

/** Fields appear and go: their order is the one on the screen. */
function inOrder(lines: Line[]): Line[] {
  const nodeOf = ({ current }: Line) => current as unknown as Node;
  const compare = (one: Line, other: Line) => {
    const position = nodeOf(one).compareDocumentPosition?.(nodeOf(other)) ?? 0;
    return position & FOLLOWING ? -1 : Math.sign(position);
  };
  return lines.filter(({ current }) => current).sort(compare);
}

/** The text fields of a form, one below the other. */
function createLines() {
  const { get, set, subscribe } = observable({ lines: [] as Line[] });
  return {
    subscribe,
    add(line: Line) {
      set({ lines: inOrder([...get().lines, line]) });
      return () => set({ lines: get().lines.filter(other => other !== line) });
    },
    isLast: (line: Line) => get().lines.at(-1) === line,
    first: () => get().lines[0]?.current,
    after: (line: Line) => get().lines[get().lines.indexOf(line) + 1]?.current,
  };
}

interface FormLines extends ReturnType<typeof createLines> {
  /** Leads on from a field: to the one below it, or to the end of the form. */
  leaveFrom: (line: Line) => void;
  isQuick: boolean;
}

const FormContext = createContext<FormLines | null>(null);

interface Props {
  /** What Return does in the last field. Without it the form is sent by its button alone. */
  onSubmit?: () => void;
  /** A keyboard on the screen submits as well, by "go": for forms in which nothing is lost by a slip. */
  isQuick?: boolean;
  /** Where typing is all there is to do, the first field has the focus from the start. */
  isReadyToType?: boolean;
  children: ReactNode;
}

/** After what slides in: a phone's keyboard that opens earlier makes the movement jerk. */
const FOCUS_AFTER = 300;

/**
 * Around the fields of a form: Return leads from one to the next and submits at the end. A keyboard on the screen has
 * "done" there, which only puts it away: it may cover more to fill in, or what must not happen by mistake.
 */
export function Form({ onSubmit, isQuick = false, isReadyToType = false, children }: Props) {
  const submit = useLatest(onSubmit);
  const [form] = useState<FormLines>(() => {
    const lines = createLines();
    const leaveFrom = (line: Line) => {
      const next = lines.after(line);
      if (next) return next.focus();
      // In a browser the focus stays: who works by keyboard would have to begin at the top of the page.
      if (!hasKeyboard) Keyboard.dismiss();
      if (!submit.current || (!hasKeyboard && !isQuick)) return;
      noteTap();
      submit.current();
    };
    return { ...lines, leaveFrom, isQuick };
  });

  useEffect(() => {
    if (!isReadyToType) return;
    const focus = () => form.first()?.focus();
    if (Platform.OS === 'web') return focus();
    const timer = setTimeout(focus, FOCUS_AFTER);
    return () => clearTimeout(timer);
  }, [isReadyToType, form]);

  return <FormContext value={form}>{children}</FormContext>;
}

const nothing = () => () => {};

/** Browsers keep the line break unless somebody listens. */
const endOfText: NativeProps = {
  submitBehavior: 'blurAndSubmit',
  onKeyPress(event) {
    if (Platform.OS !== 'web' || !isReturn(event)) return;
    event.preventDefault();
    if (!hasKeyboard) Keyboard.dismiss();
  },
};

/** For a text field: what Return is called and does in it, where it stands in a form. */
export function useLine(line: Line, input: NativeProps): NativeProps {
  const { multiline, editable, readOnly, returnKeyType, onSubmitEditing } = input;
  const form = use(FormContext);
  const isFixed = editable === false || readOnly;
  useEffect(() => (isFixed ? undefined : form?.add(line)), [form, line, isFixed]);
  const isLast = useSyncExternalStore(form?.subscribe ?? nothing, () => form?.isLast(line));
  // In a text of several lines Return begins a new one, unless it is called "done".
  if (multiline) return returnKeyType === 'done' ? endOfText : {};
  // A browser would take the focus away: who works by keyboard would have to begin at the top of the page.
  if (!form) return hasKeyboard ? { blurOnSubmit: false } : {};
  const ownKey = onSubmitEditing && returnKeyType;
  return {
    onSubmitEditing: onSubmitEditing ?? (() => form.leaveFrom(line)),
    returnKeyType: ownKey ?? (isLast ? (form.isQuick ? 'go' : 'done') : 'next'),
    // The keyboard stays up for the next field, and the focus on the one to correct.
    ...(Platform.OS === 'web' ? { blurOnSubmit: false } : { submitBehavior: 'submit' }),
  };
}
