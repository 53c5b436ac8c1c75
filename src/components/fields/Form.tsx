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
import { noteTap } from '#/core/navigation/taps';
import { observable } from '#/core/observable';
import { useLatest } from '#/core/useLatest';
import { hasHardwareKeyboard, isReturn } from '#/device/keyboard';

type FieldRef = RefObject<NativeTextInput | null>;

/** `Node.DOCUMENT_POSITION_FOLLOWING`. */
const FOLLOWING = 4;

/** Sorts the fields by their place in the layout: they may mount in any order. */
function inOrder(fields: FieldRef[]): FieldRef[] {
  const nodeOf = ({ current }: FieldRef) => current as unknown as Node;
  const compare = (one: FieldRef, other: FieldRef) => {
    const position = nodeOf(one).compareDocumentPosition?.(nodeOf(other)) ?? 0;
    return position & FOLLOWING ? -1 : Math.sign(position);
  };
  return fields.filter(({ current }) => current).sort(compare);
}

/** The text fields of a form, from top to bottom. */
function createFields() {
  const { get, set, subscribe } = observable({ fields: [] as FieldRef[] });
  return {
    subscribe,
    add(field: FieldRef) {
      set({ fields: inOrder([...get().fields, field]) });
      return () => set({ fields: get().fields.filter(other => other !== field) });
    },
    isLast: (field: FieldRef) => get().fields.at(-1) === field,
    first: () => get().fields[0]?.current,
    after: (field: FieldRef) => get().fields[get().fields.indexOf(field) + 1]?.current,
  };
}

interface FormFields extends ReturnType<typeof createFields> {
  /** Runs when Return is pressed in a field: focuses the next field, or submits in the last one. */
  leaveFrom: (field: FieldRef) => void;
  isQuick: boolean;
}

const FormContext = createContext<FormFields | null>(null);

interface Props {
  /** Called when Return is pressed in the last field. Without it only the form's button submits. */
  onSubmit?: () => void;
  /** On-screen keyboards submit too, with a "go" key. Only for forms where a submit by mistake does no harm. */
  isQuick?: boolean;
  /** Focuses the first field from the start, for forms where typing is all there is to do. */
  isReadyToType?: boolean;
  children: ReactNode;
}

/** In milliseconds. A phone's keyboard that opens while the screen slides in makes the animation stutter. */
const FOCUS_AFTER = 300;

/**
 * Wraps the fields of a form: Return moves to the next field, and submits in the last one. On-screen keyboards show
 * "done" there and only close: they may hide more fields, and some forms must not be sent by mistake.
 */
export function Form({ onSubmit, isQuick = false, isReadyToType = false, children }: Props) {
  const submit = useLatest(onSubmit);
  const [form] = useState<FormFields>(() => {
    const fields = createFields();
    const leaveFrom = (field: FieldRef) => {
      const next = fields.after(field);
      if (next) return next.focus();
      // With a hardware keyboard the field keeps the focus: otherwise Tab would start at the top of the page.
      if (!hasHardwareKeyboard) Keyboard.dismiss();
      if (!submit.current || (!hasHardwareKeyboard && !isQuick)) return;
      // Pressing Return twice must not press what the submission opens.
      noteTap();
      submit.current();
    };
    return { ...fields, leaveFrom, isQuick };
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

/** Return ends the text. Browsers ignore `submitBehavior` here, so the line break has to be prevented. */
const endOfText: NativeProps = {
  submitBehavior: 'blurAndSubmit',
  onKeyPress(event) {
    if (Platform.OS !== 'web' || !isReturn(event)) return;
    event.preventDefault();
    if (!hasHardwareKeyboard) Keyboard.dismiss();
  },
};

/** Adds a text field to its form. Returns the props that define the label and effect of its Return key. */
export function useFormField(field: FieldRef, input: NativeProps): NativeProps {
  const { multiline, editable, readOnly, returnKeyType, onSubmitEditing } = input;
  const form = use(FormContext);
  const isFixed = editable === false || readOnly;
  useEffect(() => (isFixed ? undefined : form?.add(field)), [form, field, isFixed]);
  const isLast = useSyncExternalStore(form?.subscribe ?? nothing, () => form?.isLast(field));
  // In a multiline text Return starts a new line, unless its key is "done".
  if (multiline) return returnKeyType === 'done' ? endOfText : {};
  // A browser would blur the field on Return, and Tab would then start at the top of the page.
  if (!form) return hasHardwareKeyboard ? { blurOnSubmit: false } : {};
  const ownKey = onSubmitEditing && returnKeyType;
  return {
    onSubmitEditing: onSubmitEditing ?? (() => form.leaveFrom(field)),
    returnKeyType: ownKey ?? (isLast ? (form.isQuick ? 'go' : 'done') : 'next'),
    // No blur on Return: the keyboard stays open for the next field, and a field with an error keeps the focus.
    ...(Platform.OS === 'web' ? { blurOnSubmit: false } : { submitBehavior: 'submit' }),
  };
}
