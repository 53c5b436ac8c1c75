import type { PickListItem } from '#/components/fields/SelectField';
import type { Token } from '#/core/api';
import { amountText, numberWithCommas } from '#/core/money';
import type { Dispatch, Outcome } from '#/core/operation';
import type { Path } from '#/core/path';
import { amountOf } from '#/core/read';
import type { FeedBusiness, Suburb } from '#/core/records';
import type { PickedMedia } from '#/features/feed/widgets';

/** An entry of a list to choose from. Towns bring the list of their suburbs along. */
export interface Choice extends PickListItem {
  suburbs?: Suburb[] | null;
}

/** What a form holds, by the names of its fields. */
export interface Entries {
  /** None where the user posts as themself. */
  business: FeedBusiness | null;
  media: PickedMedia[];
  /** What is typed, and the value of each chosen option. */
  texts: Record<string, string>;
  /** What is chosen from lists, in the order in which it was. */
  choices: Record<string, Choice[]>;
}

interface Named {
  /** Also of the part that goes up. */
  name: string;
  label: string;
  /** Where the field doesn't always show. */
  when?: (entries: Entries) => boolean;
  isOptional?: boolean;
  /** Goes up while the field is hidden or empty, too. */
  isAlwaysSent?: boolean;
}

export interface TypedField extends Named {
  kind: 'text' | 'money';
  placeholder?: string;
  inputMode?: 'numeric' | 'decimal';
  multiline?: boolean;
  maxLength?: number;
  /** A whole number between these two. */
  range?: [least: number, most: number];
  /** Stands before the entry. */
  unit?: (entries: Entries) => string;
  notes?: string[];
}

/** A few answers side by side, one of which is always chosen: at first the first one, or `start`. */
export interface OptionField extends Named {
  kind: 'options';
  options: { value: string; label: string; caption?: string }[];
  start?: string;
}

export interface ChoiceField extends Named {
  kind: 'choice';
  /** The field that this one hangs on: another entry there brings another list and clears this choice. */
  above?: string;
  load: (above: Choice, token: Token) => (dispatch: Dispatch) => Promise<Outcome<Choice[]>>;
  isMultiple?: boolean;
  /** Shows only where there is something to choose. */
  isHiddenEmpty?: boolean;
  /** What is chosen stays when the field above changes. */
  outlivesAbove?: boolean;
  /** Without a choice, what this other field holds goes up. */
  orElse?: string;
}

export type Entry = TypedField | OptionField | ChoiceField;

/** Short numbers side by side. */
export interface RowField {
  kind: 'row';
  label: string;
  fields: TypedField[];
}

/** All that there is to know about a form. */
export interface ListingDescription {
  title: string;
  address: Path;
  fields: (Entry | RowField | { kind: 'media' })[];
  /** What is the same in every listing of the kind. */
  fixed: Record<string, string>;
  /** What goes up, in this order; photos and videos follow. */
  parts: string[];
  isFree?: boolean;
  /** A last step before the listing goes up. */
  terms?: { title: string; heading: string; lines: string[]; phrase: string };
}

const fieldsOf = ({ fields }: ListingDescription): Entry[] =>
  fields.flatMap(field => (field.kind === 'row' ? field.fields : field.kind === 'media' ? [] : [field]));

export const labelIn = (form: ListingDescription, name: string): string =>
  fieldsOf(form).find(field => field.name === name)?.label ?? '';

export const startOf = (form: ListingDescription): Entries => ({
  business: null,
  media: [],
  texts: Object.fromEntries(
    fieldsOf(form).flatMap(field =>
      field.kind === 'options' ? [[field.name, field.start ?? field.options[0]?.value ?? '']] : [],
    ),
  ),
  choices: {},
});

/** What a field that others hang on holds. */
export function chosenIn({ texts, choices }: Entries, name: string): Choice | undefined {
  const text = texts[name];
  return text ? { id: text } : choices[name]?.[0];
}

/** The fields that hang on this one, and those that hang on them. */
const namesBelow = (form: ListingDescription, name: string): string[] =>
  fieldsOf(form).flatMap(field =>
    field.kind === 'choice' && field.above === name && !field.outlivesAbove
      ? [field.name, ...namesBelow(form, field.name)]
      : [],
  );

/** The entries after one of them has changed. */
export function enter(
  form: ListingDescription,
  entries: Entries,
  name: string,
  value: string | Choice[],
): Entries {
  const next =
    typeof value === 'string'
      ? { ...entries, texts: { ...entries.texts, [name]: value } }
      : { ...entries, choices: { ...entries.choices, [name]: value } };
  const isSame = chosenIn(entries, name)?.id === chosenIn(next, name)?.id;
  if (isSame) return next;
  const emptied = namesBelow(form, name).map(below => [below, []]);
  return { ...next, choices: { ...next.choices, ...Object.fromEntries(emptied) } };
}

export const isShown = ({ when }: Named, entries: Entries): boolean => !when || when(entries);

/** Why a typed entry can't be sent; while it is empty there is nothing to correct yet. */
export function problemOf({ range }: TypedField, text = ''): string | undefined {
  if (!range || !text) return undefined;
  // "1,000" isn't too few.
  if (!/^\d+$/.test(text)) return 'Please write it with digits only';
  const [least, most] = range;
  if (Number(text) >= least && Number(text) <= most) return undefined;
  return most === Infinity ? `At least ${least}` : `From ${least} to ${most}`;
}

/** `empty` names the fields whose lists have nothing to choose: nobody is asked for it. */
export const isComplete = (form: ListingDescription, entries: Entries, empty: string[] = []): boolean =>
  fieldsOf(form).every(field => {
    if (!isShown(field, entries) || empty.includes(field.name)) return true;
    if (field.kind === 'options') return true;
    if (field.kind === 'choice') return field.isOptional || Boolean(entries.choices[field.name]?.length);
    const text = entries.texts[field.name];
    return (field.isOptional || Boolean(text?.trim())) && !problemOf(field, text);
  });

type Value = string | number;

function sentOf(field: Entry, { texts, choices }: Entries): Value | Value[] | undefined {
  if (field.kind === 'choice') {
    const ids = choices[field.name]?.map(({ id }) => id) ?? [];
    return field.isMultiple ? ids : (ids[0] ?? (field.orElse && choices[field.orElse]?.[0]?.id));
  }
  const text = texts[field.name] ?? '';
  if (field.kind === 'money') return text && String(amountOf(text));
  if (field.kind === 'text' && field.inputMode === 'decimal') return amountText(text);
  return text;
}

interface Sender {
  business_id: number | string;
  user_id: number;
}

/** The parts that go up, without those that have no value. */
export function partsOf(form: ListingDescription, entries: Entries, sender: Sender) {
  const parts = new Map<string, Value | Value[]>(Object.entries({ ...form.fixed, ...sender }));
  if (entries.business) parts.set('listed_as_business_id', entries.business.id);
  for (const field of fieldsOf(form)) {
    const value = sentOf(field, entries);
    if (field.isAlwaysSent || (value && isShown(field, entries))) parts.set(field.name, value ?? '');
  }
  return Object.fromEntries(
    form.parts.flatMap(name => {
      const value = parts.get(name);
      return value === undefined ? [] : [[name, value]];
    }),
  );
}

const LONGEST = 12;

/** A sum that fills from the cents as it is typed: 1, 12 and 125050 are 0.01, 0.12 and 1,250.50. */
export function fromCents(typed: string): string {
  // The second is what deleting leaves of 0.01 and of 0.00.
  if (!/\d/.test(typed) || typed === '0.0') return '';
  const digits = typed.replace(/\D/g, '').replace(/^0+/, '');
  const cents = digits.slice(0, LONGEST).padStart(3, '0');
  return numberWithCommas(`${cents.slice(0, -2)}.${cents.slice(-2)}`);
}
