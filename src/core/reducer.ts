import type { Action, Operation } from './operation';

// biome-ignore lint/suspicious/noExplicitAny: each handler knows the payload of its type
type Handler<State> = (state: State, payload: any) => State;
export type Handlers<State> = Record<string, Handler<State>>;

/** A slice's reducer: a type without a handler leaves the very same record. */
export const createReducer =
  <State>(initial: State, handlers: Handlers<State>) =>
  (state: State | undefined = initial, action: Action): State =>
    Object.hasOwn(handlers, action.type)
      ? (handlers[action.type] as Handler<State>)(state, action.payload)
      : state;

type KeysHolding<State, Value> = {
  [Key in keyof State]-?: Value extends State[Key] ? Key : never;
}[keyof State];

interface Fields<State, Data> {
  loading?: KeysHolding<State, boolean>;
  error?: KeysHolding<State, string>;
  /** Holds the data of the last success. */
  result?: KeysHolding<State, Data>;
  /** For lists: the first page replaces these rows, a later one is added. */
  rows?: Data extends { rows: infer Rows } ? KeysHolding<State, Rows> : never;
  /** The loading flag of a later page. */
  moreLoading?: KeysHolding<State, boolean>;
  /** What else changes at the start and on success. */
  start?: Partial<State>;
  success?: (data: Data, state: State) => Partial<State>;
}

/**
 * The handlers of an operation's actions. Field names are written out, since they follow no rule.
 * Use as `const fields = asyncFields<State>()`, then `...fields(getThings, { loading: 'isLoading', ... })`.
 */
export function asyncFields<State extends object>() {
  // biome-ignore lint/suspicious/noExplicitAny: the arguments don't matter here, only the data
  return <Data>(operation: Operation<any, Data>, names: Fields<State, Data>): Handlers<State> => {
    const { loading, error, result, rows, moreLoading, start, success } = names;
    const { types, moreTypes } = operation;

    const set = (key: keyof State | undefined, value: unknown) => (key === undefined ? {} : { [key]: value });
    const keep = (state: State, data: Data, held: unknown[]) => ({
      ...set(result, data),
      ...set(rows as keyof State, rows && [...held, ...(data as { rows: unknown[] }).rows]),
      ...success?.(data, state),
    });

    const handlers: Handlers<State> = {
      [types.start]: state => ({
        ...state,
        ...set(loading, true),
        ...set(moreLoading, false),
        ...set(error, null),
        ...start,
      }),
      [types.success]: (state, data: Data) => ({
        ...state,
        ...set(loading, false),
        ...keep(state, data, []),
      }),
      [types.error]: (state, reason) => ({ ...state, ...set(loading, false), ...set(error, reason) }),
    };
    if (!rows && !moreLoading) return handlers;
    return {
      ...handlers,
      // An overtaken page never ends its loading itself: whatever overtakes it does.
      [moreTypes.start]: state => ({
        ...state,
        ...set(loading, false),
        ...set(moreLoading, true),
        ...set(error, null),
      }),
      [moreTypes.success]: (state, data: Data) => ({
        ...state,
        ...set(moreLoading, false),
        ...keep(state, data, rows ? (state[rows as keyof State] as unknown[]) : []),
      }),
      [moreTypes.error]: (state, reason) => ({ ...state, ...set(moreLoading, false), ...set(error, reason) }),
    };
  };
}
