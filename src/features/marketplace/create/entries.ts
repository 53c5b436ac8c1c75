import type { PickListItem } from '#/components/fields/SelectField';
import type { Dispatch, Outcome } from '#/core/data/operation';
import { amountText, numberWithCommas } from '#/core/formats/money';
import type { Token } from '#/core/platform/api';
import type { Path } from '#/core/platform/path';
import { amountOf } from '#/core/platform/read';
import type { FeedBusiness, Suburb } from '#/core/platform/records';
import type { PickedMedia } from '#/features/feed/widgets';

/** An item of a list to choose from. A town includes its suburbs. */
export interface Choice extends PickListItem {
  suburbs?: Suburb[] | null;
}

/** The entries of a listing form. Texts and choices are stored by field name. */
export interface Entries {
  /** Null if the user posts under their own name. */
  business: FeedBusiness | null;
  media: PickedMedia[];
  /** Typed texts, and the value of each selected option. */
  texts: Record<string, string>;
  /** Items chosen from lists, in the order in which they were chosen. */
  choices: Record<string, Choice[]>;
}

interface Named {
  /** Also the name of the part in the request. */
  name: string;
  label: string;
  /** The condition for a field that isn't always shown. */
  when?: (entries: Entries) => boolean;
  isOptional?: boolean;
  /** Sent even if the field is hidden or empty. */
  isAlwaysSent?: boolean;
}

export interface TypedField extends Named {
  kind: 'text' | 'money';
  placeholder?: string;
  inputMode?: 'numeric' | 'decimal';
  multiline?: boolean;
  maxLength?: number;
  /** The entry has to be a whole number within these limits. */
  range?: [least: number, most: number];
  /** A text before the entry. */
  unit?: (entries: Entries) => string;
  notes?: string[];
}

/** A few options side by side, one of which is always selected: at first `start` or else the first one. */
export interface OptionField extends Named {
  kind: 'options';
  options: { value: string; label: string; caption?: string }[];
  start?: string;
}

export interface ChoiceField extends Named {
  kind: 'choice';
  /** The field that this list depends on. If it changes, the list reloads and the choice is cleared. */
  above?: string;
  load: (above: Choice, token: Token) => (dispatch: Dispatch) => Promise<Outcome<Choice[]>>;
  isMultiple?: boolean;
  /** Hidden while the list is empty. */
  isHiddenEmpty?: boolean;
  /** The choice is kept when the field above changes. */
  isKeptOnChange?: boolean;
  /** The field whose choice is sent if nothing is chosen here. */
  orElse?: string;
}

export type Entry = TypedField | OptionField | ChoiceField;

/** Short number fields side by side. */
export interface RowField {
  kind: 'row';
  label: string;
  fields: TypedField[];
}

/** Describes a whole listing form. */
export interface ListingDescription {
  title: string;
  address: Path;
  fields: (Entry | RowField | { kind: 'media' })[];
  /** Values that are the same in every listing of this kind. */
  fixed: Record<string, string>;
  /** The names of the request's parts, in order; photos and videos follow. */
  parts: string[];
  isFree?: boolean;
  /** Terms that have to be accepted before the listing is sent. */
  terms?: { title: string; heading: string; lines: string[]; phrase: string };
}

const fieldsOf = ({ fields }: ListingDescription): Entry[] =>
  fields.flatMap(field => (field.kind === 'row' ? field.fields : field.kind === 'media' ? [] : [field]));

/** Whether the user has typed nothing and added no photo or video. Anything else is quickly chosen again. */
export const isUnused =
  (form: ListingDescription) =>
  ({ texts, media }: Entries): boolean =>
    !media.length && fieldsOf(form).every(({ kind, name }) => kind === 'options' || !texts[name]);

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

/** The value of a field that others depend on: the selected option or the first chosen item. */
export function chosenIn({ texts, choices }: Entries, name: string): Choice | undefined {
  const text = texts[name];
  return text ? { id: text } : choices[name]?.[0];
}

/** The fields that depend on this one, directly or through another one. */
const namesBelow = (form: ListingDescription, name: string): string[] =>
  fieldsOf(form).flatMap(field =>
    field.kind === 'choice' && field.above === name && !field.isKeptOnChange
      ? [field.name, ...namesBelow(form, field.name)]
      : [],
  );

/** Without empty values, and without these fields. */
const keep = <Value extends { length: number }>(values: Record<string, Value>, removed: string[] = []) =>
  Object.fromEntries(
    Object.entries(values).filter(([name, { length }]) => length && !removed.includes(name)),
  );

/**
 * Sets a value and clears the choices that depended on the old one. A form whose entries were all removed equals an
 * empty one: a listing that couldn't be published returns to it at once.
 */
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
  return {
    ...next,
    texts: keep(next.texts),
    choices: keep(next.choices, isSame ? [] : namesBelow(form, name)),
  };
}

export const isShown = ({ when }: Named, entries: Entries): boolean => !when || when(entries);

/** The error message for a typed entry; none while the entry is empty. */
export function problemOf({ range }: TypedField, text = ''): string | undefined {
  if (!range || !text) return undefined;
  // In "1,000" only the comma is wrong, so the message doesn't mention the limits.
  if (!/^\d+$/.test(text)) return 'Please enter digits only, without commas';
  const [least, most] = range;
  if (Number(text) >= least && Number(text) <= most) return undefined;
  return most === Infinity ? `At least ${least}` : `From ${least} to ${most}`;
}

/** `empty` names the fields whose lists are empty: these fields can't be required. */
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

/** The parts of the request, without those that have no value. */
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

/** Formats a sum that is typed from the cents up: 1, 12 and 125050 become 0.01, 0.12 and 1,250.50. */
export function fromCents(typed: string): string {
  // "0.0" is what remains of "0.01" or "0.00" after the last digit was deleted: clear the field.
  if (!/\d/.test(typed) || typed === '0.0') return '';
  const digits = typed.replace(/\D/g, '').replace(/^0+/, '');
  const cents = digits.slice(0, LONGEST).padStart(3, '0');
  return numberWithCommas(`${cents.slice(0, -2)}.${cents.slice(-2)}`);
}
