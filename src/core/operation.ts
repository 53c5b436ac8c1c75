import type { NoAnswer, Reply } from './api';
import { app, whenApp } from './app';
import { announce, type Fact, isFollowUp } from './changes';
import type { Body } from './http';
import { inTime } from './inTime';
import { ERROR_MESSAGE, notices, notify, type Toast } from './notify';
import { isOff, isOn } from './read';
import { type ReportContext, report } from './report';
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
  /** The platform answered and said no, or nothing was sent: then the status is 0. Either way nothing was done. */
  | { kind: 'refused'; message: string; status: number }
  /** No answer came, or none that tells. Whether the platform did its work is unknown. */
  | { kind: 'failed'; message: string; status?: number }
  | { kind: 'unauthorized' }
  /** A newer read or the end of the session has overtaken the answer: nothing happened. */
  | { kind: 'stale' };

/** Nothing has left the device, so everything is as it was: there is nothing to read anew. */
export const isUnsent = (outcome: Outcome<unknown>): boolean => outcome.kind === 'refused' && !outcome.status;

export const WORKED = 'It has worked, although the answer got lost.';

const unsent = {
  kind: 'refused',
  message: 'There is no connection, so nothing was sent. Please try again.',
  status: 0,
} as const;

/** In milliseconds. Without a connection a request fails at once: what takes longer may have arrived. */
const AT_ONCE = 5000;

/** In place of the answer that was lost. */
const done = { success: true, message: WORKED };

/** What the user is told of. */
export type Failure = Extract<Outcome<never>, { message: string }>;

/** Whether it says more than that something went wrong: most often why the platform has refused. */
export const givesReason = ({ message }: Failure): boolean => message !== ERROR_MESSAGE;

type Notice = 'toast' | 'reason' | 'alert' | 'oops' | 'none' | ((failure: Failure) => void);

interface ActionTypes {
  start: string;
  success: string;
  error: string;
}

export interface Row<Args extends unknown[], Data> {
  /** The action type of the start; "_SUCCESS" and "_ERROR" follow from it. */
  type: string;
  /** Where a type doesn't follow the rule. */
  types?: Partial<ActionTypes>;
  /** Where it needs what the store holds, such as another service's token, it is a function of the state. */
  // biome-ignore lint/suspicious/noExplicitAny: each names the part of the state that it reads
  request: (...args: Args) => Promise<Reply> | ((state: any) => Promise<Reply>);
  /** What to keep of the answer. Throwing means that the answer lacks what it should hold. */
  pick: (body: Body, ...args: Args) => Data;
  /** For answers that hold a secret: what of them goes to the store. The caller alone gets all. */
  withoutSecrets?: (data: Data) => Data;
  /**
   * What it makes old: whoever shows it reads it anew before the user is told how it ended. Also after a failure, for
   * the work may have been done, and after a refusal, as of what is gone already.
   */
  changes?: readonly Fact[];
  /**
   * For a GET that does something. Browsers and phones ask a second time when a line breaks, and then only a refusal
   * arrives. It reads what tells whether the work is done, before and after: where that has changed, it was a success,
   * of which `pick` learns no more. Undefined when it can't be read.
   */
  trace?: (...args: Args) => Promise<unknown>;
  /**
   * For work that can be seen: looks whether it is done all the same, once no answer has come or a server has broken
   * down. Then it was a success, of which `pick` learns no more.
   */
  isDone?: (...args: Args) => (dispatch: Dispatch) => Promise<boolean>;
  /**
   * What else a success leads to: actions, where slices take an answer piece by piece, or what is to be told or
   * kept on the device.
   */
  also?: (data: Data) => (Action | (() => unknown))[];
  /** Whether the platform said yes; by default a 2xx status and `success`. */
  accept?: (reply: Reply) => boolean;
  /**
   * How a failure reaches the user. "toast" is for reads: the platform's message, or a general one for a
   * failure status. "reason" is a toast for submissions, "alert" and "oops" are dialogs for them: these show why the
   * platform has refused whatever the status.
   */
  notice?: Notice;
  /** Shown in place of the general text when the answer is empty or broken. */
  emptyText?: string | ((...args: Args) => string);
  /** A 401 ends the session, told by a toast or, with "oops", by an alert. With "refuse" it is a refusal like any other. */
  unauthorized?: 'signOut' | 'oops' | 'refuse';
  /**
   * The caller learns the answer also when the session has ended meanwhile, in place of "stale". The store and the
   * user learn nothing then.
   */
  outlivesSession?: boolean;
  /** Reads with the same key overtake each other. Never for writes. */
  newest?: (...args: Args) => string;
  /** True for a page after the first: "GET_SHOPS" then becomes "GET_MORE_SHOPS". */
  more?: (...args: Args) => boolean;
}

export interface Operation<Args extends unknown[], Data> {
  (...args: Args): (dispatch: Dispatch, getState?: () => unknown) => Promise<Outcome<Data>>;
  types: ActionTypes;
  moreTypes: ActionTypes;
  /** Asks without a word to the store or the user. Not for requests that read the state. */
  ask: (...args: Args) => Promise<Outcome<Data>>;
  /**
   * Asks before the answer is needed: the next call with the same arguments takes it, if it is a good one. Not for
   * requests that read the state.
   */
  ahead: (...args: Args) => Promise<Outcome<Data>>;
  /** Carries the type of the data to the slices that follow it; never set. */
  readonly data?: Data;
}

const triple = (type: string): ActionTypes => ({
  start: type,
  success: `${type}_SUCCESS`,
  error: `${type}_ERROR`,
});

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
/** Why the platform refused. The message of a success isn't a reason. */
const reason = (body: Body, otherwise = ERROR_MESSAGE) =>
  (!isOn(body?.success) && [body?.error, body?.message].find(isText)) || otherwise;
const isSuccess = (status = 0) => status >= 200 && status < 300;
/**
 * What is neither a yes nor a no leaves open whether the work was done: a payment may have been charged. With 408
 * somebody on the way has lost patience.
 */
const hasDecided = ({ status, body }: Reply) =>
  isSuccess(status) ? isOff(body?.success) : status < 500 && status !== 408;

/** For what has to be certain: "accepted" isn't done yet. */
export const isConfirmed = ({ status, body }: Reply): boolean => status === 200 && isOn(body?.success);

/** For answers whose body doesn't say how it went. */
export const isStatusOk = ({ status }: Reply): boolean => status === 200;

/** For answers that may come without `success`: only a no is a refusal then. */
export const isAnswered = ({ status, body }: Reply): boolean =>
  status === 200 && Boolean(body) && !isOff(body.success);

/** Gives the toast by which the user has been told, if it was one. */
function tell(failure: Failure, notice: Notice = 'toast'): Toast | null {
  const before = notices.get().toast;
  if (typeof notice === 'function') notice(failure);
  else if (notice === 'reason') notify.toast(failure.message);
  else if (notice === 'toast') notify.toast(isSuccess(failure.status) ? failure.message : ERROR_MESSAGE);
  else if (notice !== 'none') notify.alert(notice === 'oops' ? 'Oops!' : 'Error', failure.message);
  const { toast } = notices.get();
  return toast === before ? null : toast;
}

/** For a read that follows an action: told as its own, the failure would look like that of the action. */
const tellOutdated = () => notify.toast('What you see may be out of date.');

interface Early {
  outcome: Promise<Outcome<unknown>>;
  time: number;
}

/** Answers that were asked for ahead, each for one taker. Older ones, and those of another session, count no more. */
const early = new Map<string, Early>();
const FRESH = 10_000;
session.whenEnded(() => early.clear());

function takeEarly<Data>(key: string): Promise<Outcome<Data>> | undefined {
  const held = early.get(key);
  early.delete(key);
  if (held && Date.now() - held.time < FRESH) return held.outcome as Promise<Outcome<Data>>;
}

/** How often each read was asked for, by its `newest` key. */
const turns = new Map<string, number>();

/** Says later whether an answer still counts: not after the end of the session, nor when a newer read has overtaken it. */
function takeTurn(key: string | undefined): () => boolean {
  const { number } = session;
  const turn = key === undefined ? 0 : (turns.get(key) ?? 0) + 1;
  if (key !== undefined) turns.set(key, turn);
  return () => session.number === number && (key === undefined || turns.get(key) === turn);
}

/** One request as one row: it runs it, tells the store and the user, and resolves with the outcome. It never throws. */
export function defineOperation<Args extends unknown[], Data>(row: Row<Args, Data>): Operation<Args, Data> {
  const types = { ...triple(row.type), ...row.types };
  const moreTypes = triple(row.type.replace('_', '_MORE_'));
  const accept = row.accept ?? (({ status, body }: Reply) => isSuccess(status) && isOn(body?.success));
  const withoutSecrets = row.withoutSecrets ?? (data => data);
  const emptyTextOf = (args: Args) =>
    (typeof row.emptyText === 'function' ? row.emptyText(...args) : row.emptyText) ?? ERROR_MESSAGE;

  async function exchange(args: Args, getState?: () => unknown): Promise<Outcome<Data>> {
    const asked: ReportContext = { operation: row.type };
    const emptyText = emptyTextOf(args);
    const start = performance.now();
    let isOffline = true;
    const stopWatching = whenApp(
      ({ isConnected }) => isConnected,
      () => {
        isOffline = false;
      },
    );
    try {
      const request = row.request(...args);
      const reply = await (typeof request === 'function' ? request(getState?.()) : request);
      const { status, body } = reply;
      if (!status) return unsent;
      // A phone may learn of its connection late, or never: an answer proves it.
      if (isOffline) app.set({ isConnected: true });
      Object.assign(asked, { path: reply.path, status });
      if (accept(reply)) return { kind: 'ok', data: row.pick(body, ...args) };
      if (status === 401 && row.unauthorized !== 'refuse' && app.get().token) return { kind: 'unauthorized' };
      if (hasDecided(reply)) return { kind: 'refused', message: reason(body), status };
      report(undefined, asked);
      // What a broken server says isn't meant for users, and a yes gives no reason.
      const hasReason = isSuccess(status) && !isOn(body?.success);
      const message = hasReason ? reason(body, emptyText) : ERROR_MESSAGE;
      return { kind: 'failed', message, status };
    } catch (failure) {
      const { name, path, isGet } = failure as NoAnswer;
      // Certain only where there was no connection all the time. What is merely read has nothing to send.
      const isCertain = isOffline && performance.now() - start < AT_ONCE;
      if (name === 'NoAnswer' && isCertain && (!isGet || row.trace)) return unsent;
      report(undefined, { path, ...asked, cause: name });
      return { kind: 'failed', message: asked.status ? emptyText : ERROR_MESSAGE, status: asked.status };
    } finally {
      stopWatching();
    }
  }

  async function ask(args: Args, getState?: () => unknown): Promise<Outcome<Data>> {
    const before = row.trace && (await inTime(row.trace(...args)));
    const outcome = await exchange(args, getState);
    if (before === undefined || (outcome.kind !== 'refused' && outcome.kind !== 'failed')) return outcome;
    const after = row.trace && (await inTime(row.trace(...args)));
    if (after === undefined || after === before) return outcome;
    return { kind: 'ok', data: row.pick(done, ...args) };
  }

  const keyOf = (args: Args) => `${row.type} ${JSON.stringify(args)}`;
  /** Otherwise nobody needs a key, and to write one takes long for a document. */
  let isAskedAhead = false;

  function ahead(...args: Args): Promise<Outcome<Data>> {
    isAskedAhead = true;
    const outcome = ask(args);
    early.set(keyOf(args), { outcome, time: Date.now() });
    return outcome;
  }

  /** What the last failure has told: another try takes it away. */
  let told: Toast | null = null;

  const operation =
    (...args: Args) =>
    async (dispatch: Dispatch, getState?: () => unknown): Promise<Outcome<Data>> => {
      const { start, success, error } = row.more?.(...args) ? moreTypes : types;
      const { token } = app.get();
      const stillCounts = takeTurn(row.newest && `${row.type} ${row.newest(...args)}`);
      const notice = isFollowUp() && row.notice !== 'none' ? tellOutdated : row.notice;

      /** An answer that a slice can't read is a failure like any other. */
      const keep = (data: Data): Outcome<Data> => {
        try {
          dispatch({ type: success, payload: withoutSecrets(data) });
          for (const step of row.also?.(data) ?? []) {
            if (typeof step === 'function') step();
            else dispatch(step);
          }
          return { kind: 'ok', data };
        } catch (failure) {
          report(undefined, { operation: row.type, cause: (failure as Error).name });
          return { kind: 'failed', message: emptyTextOf(args), status: 200 };
        }
      };

      if (told && notices.get().toast === told) notices.set({ toast: null });
      dispatch({ type: start });
      const asked = isAskedAhead ? takeEarly<Data>(keyOf(args)) : undefined;
      let outcome = asked && (await asked);
      if (outcome?.kind !== 'ok') outcome = await ask(args, getState);
      const isLost = outcome.kind === 'failed' && !isSuccess(outcome.status);
      if (isLost && row.isDone && (await inTime(dispatch(row.isDone(...args)))))
        outcome = { kind: 'ok', data: row.pick(done, ...args) };
      if (outcome.kind !== 'unauthorized' && outcome !== unsent && row.changes && stillCounts())
        await dispatch(announce(row.changes));
      if (!stillCounts()) return row.outlivesSession ? outcome : { kind: 'stale' };
      if (outcome.kind === 'ok') outcome = keep(outcome.data);

      switch (outcome.kind) {
        case 'unauthorized':
          dispatch({ type: error, payload: 'Unauthorized' });
          await handleUnauthorized(
            row.unauthorized === 'oops' ? () => notify.alert('Oops!', 'Unauthorized') : undefined,
            token,
          );
          break;
        case 'refused':
        case 'failed':
          dispatch({ type: error, payload: outcome.message });
          told = tell(outcome, notice);
      }
      return outcome;
    };
  return Object.assign(operation, { types, moreTypes, ask: (...args: Args) => ask(args), ahead });
}
