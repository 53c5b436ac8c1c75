import type { Reply } from './api';
import type { Body } from './http';
import { ERROR_MESSAGE, notify } from './notify';
import { report } from './report';
import { handleUnauthorized, session } from './session';

export interface Action {
  type: string;
  // biome-ignore lint/suspicious/noExplicitAny: each handler knows the payload of its type
  payload?: any;
}

export interface Dispatch {
  <Result>(operation: (dispatch: Dispatch) => Result): Result;
  (action: Action): Action;
}

/** How an operation ended. Screens await it and act on it; store fields are for drawing. */
export type Outcome<Data> =
  | { kind: 'ok'; data: Data }
  /** The platform answered and said no. */
  | { kind: 'refused'; message: string; status: number }
  /** No answer came, or none that tells. Whether the platform did its work is unknown. */
  | { kind: 'failed'; message: string }
  | { kind: 'unauthorized' }
  /** A newer read or the end of the session has overtaken the answer: nothing happened. */
  | { kind: 'stale' };

type NotOk = Exclude<Outcome<never>, { kind: 'ok' | 'stale' }>;
type Notice = 'toast' | 'alert' | 'oops' | 'none' | ((outcome: NotOk) => void);

export interface ActionTypes {
  start: string;
  success: string;
  error: string;
}

export interface Row<Args extends unknown[], Data> {
  /** The action type of the start; "_SUCCESS" and "_ERROR" follow from it. */
  type: string;
  /** Where a type doesn't follow the rule. */
  types?: Partial<ActionTypes>;
  request: (...args: Args) => Promise<Reply>;
  /** What to keep of the answer. Throwing means that the answer lacks what it should hold. */
  pick: (body: Body, ...args: Args) => Data;
  /** Whether the platform said yes; by default a 2xx status and `success`. */
  accept?: (reply: Reply) => boolean;
  /**
   * How a failure reaches the user. "toast" is for reads: the platform's message, or a general one for a
   * failure status. "alert" and "oops" are for submissions and show the platform's reason whatever the status.
   */
  notice?: Notice;
  /** Shown in place of the general text when the answer is empty. */
  emptyText?: string;
  /** A 401 ends the session, told by a toast or, with "oops", by an alert. With "refuse" it is a refusal like any other. */
  unauthorized?: 'signOut' | 'oops' | 'refuse';
  /** Reads with the same key overtake each other. Never for writes. */
  newest?: (...args: Args) => string;
  /** True for a page after the first: it uses the "GET_MORE_" types. */
  more?: (...args: Args) => boolean;
}

export interface Operation<Args extends unknown[], Data> {
  (...args: Args): (dispatch: Dispatch) => Promise<Outcome<Data>>;
  types: ActionTypes;
  moreTypes: ActionTypes;
  /** Carries the type of the data to `asyncFields`; never set. */
  readonly data?: Data;
}

const triple = (type: string): ActionTypes => ({
  start: type,
  success: `${type}_SUCCESS`,
  error: `${type}_ERROR`,
});

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
const reason = (body: Body) => [body?.error, body?.message].find(isText) ?? ERROR_MESSAGE;
const isSuccess = (status: number) => status >= 200 && status < 300;

function tell(outcome: NotOk, notice: Notice = 'toast') {
  if (typeof notice === 'function') return notice(outcome);
  if (notice === 'none' || outcome.kind === 'unauthorized') return;
  if (notice !== 'toast') return notify.alert(notice === 'oops' ? 'Oops!' : 'Error', outcome.message);
  notify.toast(outcome.kind === 'refused' && isSuccess(outcome.status) ? outcome.message : ERROR_MESSAGE);
}

/** How often each read was asked for, by its `newest` key. */
const turns = new Map<string, number>();

/** One request as one row: it runs it, tells the store and the user, and resolves with the outcome. It never throws. */
export function defineOperation<Args extends unknown[], Data>(row: Row<Args, Data>): Operation<Args, Data> {
  const types = { ...triple(row.type), ...row.types };
  const moreTypes = triple(row.type.replace(/^(GET|FETCH)_/, 'GET_MORE_'));
  const accept = row.accept ?? (({ status, body }: Reply) => isSuccess(status) && body?.success === true);

  async function ask(args: Args): Promise<Outcome<Data>> {
    try {
      const reply = await row.request(...args);
      const { status, body } = reply;
      if (accept(reply)) return { kind: 'ok', data: row.pick(body, ...args) };
      if (status === 401 && row.unauthorized !== 'refuse') return { kind: 'unauthorized' };
      if (status >= 500) {
        report(undefined, { operation: row.type, status });
        return { kind: 'failed', message: reason(body) };
      }
      const isEmpty = body === undefined && isSuccess(status);
      return { kind: 'refused', message: isEmpty ? (row.emptyText ?? ERROR_MESSAGE) : reason(body), status };
    } catch (failure) {
      report(failure, { operation: row.type });
      return { kind: 'failed', message: ERROR_MESSAGE };
    }
  }

  const operation =
    (...args: Args) =>
    async (dispatch: Dispatch): Promise<Outcome<Data>> => {
      const started = session.number;
      const key = row.newest && `${row.type} ${row.newest(...args)}`;
      const turn = key ? (turns.get(key) ?? 0) + 1 : 0;
      if (key) turns.set(key, turn);
      const { start, success, error } = row.more?.(...args) ? moreTypes : types;

      dispatch({ type: start });
      const outcome = await ask(args);
      if (session.number !== started || (key && turns.get(key) !== turn)) return { kind: 'stale' };

      if (outcome.kind === 'ok') {
        dispatch({ type: success, payload: outcome.data });
        return outcome;
      }
      if (outcome.kind === 'stale') return outcome;
      dispatch({ type: error, payload: outcome.kind === 'unauthorized' ? 'Unauthorized' : outcome.message });
      if (outcome.kind !== 'unauthorized') tell(outcome, row.notice);
      else
        await handleUnauthorized(
          row.unauthorized === 'oops' ? () => notify.alert('Oops!', 'Unauthorized') : undefined,
        );
      return outcome;
    };
  return Object.assign(operation, { types, moreTypes });
}
