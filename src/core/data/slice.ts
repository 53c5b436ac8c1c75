import type { Action, Operation } from './operation';

// biome-ignore lint/suspicious/noExplicitAny: each handler knows the payload of its type
type Change<State> = (payload: any, state: State) => Partial<State>;
type Changes<State> = Record<string, Change<State>>;

/** The names of the fields that an operation updates. Each is given, because the names follow no rule. */
interface Names {
  loading?: string;
  /** The loading flag for pages after the first one. */
  moreLoading?: string;
  error?: string;
  /** The error of later pages, if it has a field of its own. */
  moreError?: string;
  /** True from a success until the next start. */
  done?: string;
  /** Holds the data of the last success. */
  result?: string;
  /** For lists: the first page replaces these rows, later pages are added to them. */
  rows?: string;
  /** The initial value of `result` or `rows`, if it isn't null or an empty list. */
  empty?: unknown;
  /** Resets `result` and `rows` to the initial value whenever the operation starts. */
  startsEmpty?: true;
}

/** Further changes of the state when an operation starts or succeeds. */
interface Also<State, Data> {
  start?: Partial<State>;
  success?: (data: Data, state: State, isMore: boolean) => Partial<State>;
}

type Named<Given, Key extends keyof Names, Value> =
  Given extends Record<Key, infer Name extends string> ? Record<Name, Value> : unknown;
type RowsOf<Data> = Data extends { rows: infer Rows } ? Rows : never;
type EmptyOf<Given, Otherwise> = Given extends { empty: infer Empty }
  ? Empty extends readonly []
    ? never
    : Empty
  : Otherwise;

type Held<Data, Given> = Named<Given, 'loading', boolean> &
  Named<Given, 'moreLoading', boolean> &
  Named<Given, 'error', string | null> &
  Named<Given, 'moreError', string | null> &
  Named<Given, 'done', boolean> &
  Named<Given, 'result', Data | EmptyOf<Given, null>> &
  Named<Given, 'rows', RowsOf<Data> | EmptyOf<Given, never>>;

type AnyState = Record<string, unknown>;

/** A reducer, built from the operations that it follows. Other action types don't change the state object. */
export interface Slice<State> {
  (state: State | undefined, action: Action): State;
  readonly initial: State;
  readonly changes: Changes<State>;

  /** Adds the fields of an operation and keeps them up to date. */
  follow<Data, const Given extends Names>(
    // biome-ignore lint/suspicious/noExplicitAny: the arguments don't matter here, only the data
    operation: Operation<any, Data>,
    names: Given,
    also?: Also<State & Held<Data, Given>, Data>,
  ): Slice<State & Held<Data, Given>>;

  /** Adds a change for an action type. It runs after the changes that the slice already has for it. */
  on(type: string, change: Change<State>): Slice<State>;

  /** Adds the fields and the changes of another slice. */
  with<Other>(other: Pick<Slice<Other>, 'initial' | 'changes'>): Slice<State & Other>;
}

function follow(
  { types, moreTypes }: Operation<never, unknown>,
  names: Names,
  also: Also<AnyState, unknown> = {},
) {
  const { loading, moreLoading, error, moreError = error, done, result, rows, startsEmpty } = names;
  const set = (key: string | undefined, value: unknown) => (key === undefined ? {} : { [key]: value });
  const { empty: noResult = null, empty: noRows = [] } = names;
  const nothing = { ...set(result, noResult), ...set(rows, noRows) };
  const keep = (data: unknown, state: AnyState, isMore: boolean) => {
    const earlierRows = ((isMore && rows && state[rows]) || []) as unknown[];
    return {
      ...set(result, data),
      ...set(rows, rows && [...earlierRows, ...(data as { rows: unknown[] }).rows]),
      ...also.success?.(data, state, isMore),
    };
  };

  const idle = { ...set(loading, false), ...set(moreLoading, false), ...set(done, false) };
  const initial = { ...idle, ...set(error, null), ...set(moreError, null), ...nothing };
  const changes: Changes<AnyState> = {
    [types.start]: () => ({
      ...idle,
      ...set(loading, true),
      ...set(error, null),
      ...set(moreError, null),
      ...(startsEmpty && nothing),
      ...also.start,
    }),
    [types.success]: (data, state) => ({
      ...set(loading, false),
      ...set(done, true),
      ...keep(data, state, false),
    }),
    [types.error]: reason => ({ ...set(loading, false), ...set(error, reason) }),
  };
  if (!rows && !moreLoading) return { initial, changes };
  const later: Changes<AnyState> = {
    // A stale page never resets its loading flag. So each start, of the first or a later page, resets both.
    [moreTypes.start]: () => ({ ...idle, ...set(moreLoading, true), ...set(moreError, null) }),
    [moreTypes.success]: (data, state) => ({ ...set(moreLoading, false), ...keep(data, state, true) }),
    [moreTypes.error]: reason => ({ ...set(moreLoading, false), ...set(moreError, reason) }),
  };
  return { initial, changes: { ...changes, ...later } };
}

/**
 * `defineSlice({ page: 1 }).follow(getShops, { loading: 'isLoading', rows: 'shops' })` has the fields `page`,
 * `isLoading` and `shops`. `own` are the fields that no operation updates.
 */
export function defineSlice<State extends object = object>(own?: State): Slice<State> {
  const initial: AnyState = { ...own };
  const changes: Changes<AnyState> = {};
  const reduce = (state = initial, { type, payload }: Action): AnyState =>
    Object.hasOwn(changes, type) ? { ...state, ...changes[type]?.(payload, state) } : state;

  const slice = Object.assign(reduce, {
    initial,
    changes,
    follow: (...what: Parameters<typeof follow>) => slice.with(follow(...what)),
    on(type: string, change: Change<AnyState>) {
      const before = changes[type];
      changes[type] = before
        ? (payload, state) => ({ ...before(payload, state), ...change(payload, state) })
        : change;
      return slice;
    },
    with(other: Pick<Slice<AnyState>, 'initial' | 'changes'>): Slice<AnyState> {
      Object.assign(initial, other.initial);
      for (const [type, change] of Object.entries(other.changes)) slice.on(type, change);
      return slice;
    },
  }) as Slice<AnyState>;
  return slice as unknown as Slice<State>;
}
