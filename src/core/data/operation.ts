import { ERROR_MESSAGE, notices, notify, type Toast } from '../notices/notify';
import { type ReportContext, report } from '../notices/report';
import type { NoResponse, PlatformResponse } from '../platform/api';
import type { Body } from '../platform/http';
import { isOff, isOn } from '../platform/read';
import { app, whenAppState } from '../user/app';
import { session, signOut } from '../user/session';
import { withTimeout } from '../withTimeout';
import { type DataKind, reloadChanged } from './changes';
import { currentRead } from './readWhile';

export interface Action {
  type: string;
  // biome-ignore lint/suspicious/noExplicitAny: each handler knows the payload of its type
  payload?: any;
}

export interface Dispatch {
  <Result>(operation: (dispatch: Dispatch) => Result): Result;
  (action: Action): Action;
}

/** How an operation ended. Scenes wait for it and act on it; the store's fields are only for rendering. */
export type Outcome<Data> =
  | { kind: 'ok'; data: Data }
  /** The platform refused, or nothing was sent (status 0). Either way nothing has changed on the platform. */
  | { kind: 'refused'; message: string; status: number }
  /** There was no response, or an unclear one. The platform may have done the work or not. */
  | { kind: 'failed'; message: string; status?: number }
  | { kind: 'unauthorized' }
  /** The response was ignored, because a newer read was sent or the session has ended. */
  | { kind: 'stale' };

/** The request never left the device. So no data has changed, and nothing has to be reloaded. */
export const isUnsent = (outcome: Outcome<unknown>): boolean => outcome.kind === 'refused' && !outcome.status;

export const WORKED = 'Done. There was a short problem, but it has worked.';

const unsent = {
  kind: 'refused',
  message: 'There is no connection, so nothing was sent. Please try again.',
  status: 0,
} as const;

/** In milliseconds: offline, a request fails within this time. A slower one may have reached the platform. */
const AT_ONCE = 5000;

/** Replaces a lost response or a refusal if the work turns out to be done. */
const done = { success: true, message: WORKED };

/** The outcomes that the user is told about. */
export type Failure = Extract<Outcome<never>, { message: string }>;

/** Whether the message says more than the general one. Usually it is the platform's reason for a refusal. */
export const givesReason = ({ message }: Failure): boolean => message !== ERROR_MESSAGE;

type Notice = 'toast' | 'reason' | 'alert' | 'oops' | 'none' | ((failure: Failure) => void);

interface ActionTypes {
  start: string;
  success: string;
  error: string;
}

export interface Definition<Args extends unknown[], Data> {
  /** The action type when the operation starts. "_SUCCESS" and "_ERROR" are added to it when it ends. */
  type: string;
  /** Action types that don't follow that rule. */
  types?: Partial<ActionTypes>;
  /** Sends the request. If it needs data from the store, it returns a function of the state. */
  // biome-ignore lint/suspicious/noExplicitAny: each request declares the part of the state that it reads
  request: (...args: Args) => Promise<PlatformResponse> | ((state: any) => Promise<PlatformResponse>);
  /** Reads the data from the response. If it throws, because data is missing, the operation has failed. */
  pick: (body: Body, ...args: Args) => Data;
  /** Removes secrets from the data before it goes to the store. Only the caller gets all of it. */
  withoutSecrets?: (data: Data) => Data;
  /**
   * The data that the operation changes: scenes reload it before the user is told the result. They do so
   * after failures too, as the work may have been done, and after refusals, as the data may be out of date.
   */
  changes?: readonly DataKind[];
  /**
   * For a GET request that changes something. After a broken connection, browsers and phones send it again,
   * and the platform refuses the second one. `snapshot` reads data that the work changes, before and after
   * the request. If that differs, the operation was a success, and `pick` gets a body without data. Undefined
   * if it can't be read.
   */
  snapshot?: (...args: Args) => Promise<unknown>;
  /**
   * After a lost response or a server error, checks whether the work was done anyway. If so, the
   * operation was a success, and `pick` gets a body without data.
   */
  isDone?: (...args: Args) => (dispatch: Dispatch) => Promise<boolean>;
  /**
   * What else to do after a success: dispatch actions, or call functions, for example to show a toast or to
   * store something on the device.
   */
  afterSuccess?: (data: Data) => (Action | (() => unknown))[];
  /** Whether the response is a success. By default it needs a 2xx status and `success`. */
  accept?: (response: PlatformResponse) => boolean;
  /**
   * How the user is told about a failure. "toast" is for reads: it shows the platform's message, but a
   * general one after an HTTP error. The others are for submissions and show the platform's reason after an
   * HTTP error, too: "reason" in a toast, "alert" and "oops" in a dialog.
   */
  notice?: Notice;
  /** Replaces the general message if the response is empty or invalid. */
  emptyText?: string | ((...args: Args) => string);
  /** A 401 ends the session and shows a toast ("oops": an alert). With "refuse" it is a normal refusal. */
  unauthorized?: 'oops' | 'refuse';
  /**
   * The caller gets the outcome even if the session has ended meanwhile, instead of "stale". The store isn't
   * changed then, and the user isn't told.
   */
  outlivesSession?: boolean;
  /**
   * If the same read was sent several times, only the newest one counts. Never use it for writes. For reads of
   * several things at once, a function returns the id of the thing.
   */
  onlyNewest?: boolean | ((...args: Args) => unknown);
  /** True for a page after the first: "GET_SHOPS" then becomes "GET_MORE_SHOPS". */
  more?: (...args: Args) => boolean;
}

export interface Operation<Args extends unknown[], Data> {
  (...args: Args): (dispatch: Dispatch, getState?: () => unknown) => Promise<Outcome<Data>>;
  types: ActionTypes;
  moreTypes: ActionTypes;
  /** Sends the request without changing the store or telling the user. Not for requests that read the state. */
  ask: (...args: Args) => Promise<Outcome<Data>>;
  /**
   * Sends the request in advance. The next call with the same arguments uses its result if it was a success.
   * Not for requests that read the state.
   */
  prefetch: (...args: Args) => Promise<Outcome<Data>>;
  /** Never set. It only gives slices the type of the data. */
  readonly data?: Data;
}

const actionTypesOf = (type: string): ActionTypes => ({
  start: type,
  success: `${type}_SUCCESS`,
  error: `${type}_ERROR`,
});

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
/** The platform's reason for a refusal. The message of a success isn't one. */
const reason = (body: Body, otherwise = ERROR_MESSAGE) =>
  (!isOn(body?.success) && [body?.error, body?.message].find(isText)) || otherwise;
const isSuccess = (status = 0) => status >= 200 && status < 300;
/**
 * Whether the response is a clear refusal. If it isn't, the work may have been done: a payment may have been
 * charged. A 408 may come from a proxy that didn't wait for the platform.
 */
const isClearRefusal = ({ status, body }: PlatformResponse) =>
  isSuccess(status) ? isOff(body?.success) : status < 500 && status !== 408;

/** For work that must be finished: a status 202, "accepted", isn't enough. */
export const isConfirmed = ({ status, body }: PlatformResponse): boolean =>
  status === 200 && isOn(body?.success);

/** For responses whose body doesn't show the result. */
export const isStatusOk = ({ status }: PlatformResponse): boolean => status === 200;

/** For responses that may lack `success`: they are refusals only if it is explicitly off. */
export const isNotRefused = ({ status, body }: PlatformResponse): boolean =>
  status === 200 && Boolean(body) && !isOff(body.success);

/** Tells the user about a failure. Returns the toast if one was shown. */
function showFailureAs(failure: Failure, notice: Notice = 'toast'): Toast | null {
  const before = notices.get().toast;
  if (typeof notice === 'function') notice(failure);
  else if (notice === 'reason') notify.toast(failure.message);
  else if (notice === 'toast') notify.toast(isSuccess(failure.status) ? failure.message : ERROR_MESSAGE);
  else if (notice !== 'none') notify.alert(notice === 'oops' ? 'Oops!' : 'Error', failure.message);
  const { toast } = notices.get();
  return toast === before ? null : toast;
}

/** For a reload after an action. The usual message would look as if the action had failed. */
const showOutdated = () => notify.toast('What you see may be out of date.');

/** In milliseconds: how long the result of a request that was sent in advance is used. */
const FRESH = 10_000;

/**
 * Creates an operation. It sends the request, updates the store, tells the user about a failure and resolves
 * with the outcome. It never throws.
 */
export function defineOperation<Args extends unknown[], Data>(
  definition: Definition<Args, Data>,
): Operation<Args, Data> {
  const types = { ...actionTypesOf(definition.type), ...definition.types };
  const moreTypes = actionTypesOf(definition.type.replace('_', '_MORE_'));
  const accept =
    definition.accept ?? (({ status, body }: PlatformResponse) => isSuccess(status) && isOn(body?.success));
  const withoutSecrets = definition.withoutSecrets ?? (data => data);
  const emptyTextOf = (args: Args) =>
    (typeof definition.emptyText === 'function' ? definition.emptyText(...args) : definition.emptyText) ??
    ERROR_MESSAGE;

  async function exchange(args: Args, getState?: () => unknown): Promise<Outcome<Data>> {
    const context: ReportContext = { operation: definition.type };
    const emptyText = emptyTextOf(args);
    const start = performance.now();
    let isOffline = true;
    const stopWatching = whenAppState(
      ({ isConnected }) => isConnected,
      () => {
        isOffline = false;
      },
    );
    try {
      const request = definition.request(...args);
      const response = await (typeof request === 'function' ? request(getState?.()) : request);
      const { status, body } = response;
      if (!status) return unsent;
      // A phone may report its new connection late or never, but a response proves that there is one.
      if (isOffline) app.set({ isConnected: true });
      Object.assign(context, { path: response.path, status });
      if (accept(response)) return { kind: 'ok', data: definition.pick(body, ...args) };
      if (status === 401 && definition.unauthorized !== 'refuse' && app.get().token)
        return { kind: 'unauthorized' };
      if (isClearRefusal(response)) return { kind: 'refused', message: reason(body), status };
      report(undefined, context);
      // The message of a broken server isn't meant for users, and that of a success isn't a reason.
      const hasReason = isSuccess(status) && !isOn(body?.success);
      const message = hasReason ? reason(body, emptyText) : ERROR_MESSAGE;
      return { kind: 'failed', message, status };
    } catch (failure) {
      const { name, path, isGet } = failure as NoResponse;
      // If the device was offline the whole time, certainly nothing was sent. For reads this doesn't matter.
      const isCertain = isOffline && performance.now() - start < AT_ONCE;
      if (name === 'NoResponse' && isCertain && (!isGet || definition.snapshot)) return unsent;
      report(undefined, { path, ...context, cause: name });
      return { kind: 'failed', message: context.status ? emptyText : ERROR_MESSAGE, status: context.status };
    } finally {
      stopWatching();
    }
  }

  async function ask(args: Args, getState?: () => unknown): Promise<Outcome<Data>> {
    const before = definition.snapshot && (await withTimeout(definition.snapshot(...args)));
    // The user may have signed out meanwhile: then nobody would hear of a payment.
    if (args.some(session.isOver)) return { kind: 'stale' };
    const outcome = await exchange(args, getState);
    const isFailure = outcome.kind === 'refused' || outcome.kind === 'failed';
    if (before === undefined || !isFailure) return outcome;
    const after = definition.snapshot && (await withTimeout(definition.snapshot(...args)));
    if (after === undefined || after === before) return outcome;
    return { kind: 'ok', data: definition.pick(done, ...args) };
  }

  /** The request that was sent in advance. The next call uses its result, if it is for the same user and arguments. */
  let early: { key: string; time: number; outcome: Promise<Outcome<Data>> } | undefined;
  const keyOf = (args: Args) => JSON.stringify([session.number, args]);

  function prefetch(...args: Args): Promise<Outcome<Data>> {
    const outcome = ask(args);
    early = { key: keyOf(args), time: Date.now(), outcome };
    return outcome;
  }

  function takeEarly(args: Args): Promise<Outcome<Data>> | undefined {
    const taken = early;
    early = undefined;
    if (taken && Date.now() - taken.time < FRESH && taken.key === keyOf(args)) return taken.outcome;
  }

  /** The newest call for each id that `onlyNewest` returns. */
  const newest = new Map<unknown, object>();
  /** The toast of the last failure. The next try removes it. */
  let shownToast: Toast | null = null;

  const operation =
    (...args: Args) =>
    async (dispatch: Dispatch, getState?: () => unknown): Promise<Outcome<Data>> => {
      // The caller has gone on after a sign-out. If this request failed, the next user would be told or signed out.
      if (args.some(session.isOver)) return { kind: 'stale' };
      const { start, success, error } = definition.more?.(...args) ? moreTypes : types;
      const { number } = session;
      const { onlyNewest } = definition;
      const id = typeof onlyNewest === 'function' && onlyNewest(...args);
      const call = {};
      newest.set(id, call);
      const isCurrent = () =>
        session.number === number && !session.isEnding && (newest.get(id) === call || !onlyNewest);
      const { isAwaited, isReload } = currentRead();
      const notice = isReload && definition.notice !== 'none' ? showOutdated : definition.notice;

      /** If a slice can't read the data, the operation has failed. */
      const putInStore = (data: Data): Outcome<Data> => {
        try {
          dispatch({ type: success, payload: withoutSecrets(data) });
          for (const step of definition.afterSuccess?.(data) ?? []) {
            if (typeof step === 'function') step();
            else dispatch(step);
          }
          return { kind: 'ok', data };
        } catch (failure) {
          report(undefined, { operation: definition.type, cause: (failure as Error).name });
          return { kind: 'failed', message: emptyTextOf(args), status: 200 };
        }
      };

      if (shownToast && notices.get().toast === shownToast) notices.set({ toast: null });
      dispatch({ type: start });
      const sentEarly = takeEarly(args);
      let outcome = sentEarly && (await sentEarly);
      if (outcome?.kind !== 'ok') outcome = await ask(args, getState);
      const isLost = outcome.kind === 'failed' && !isSuccess(outcome.status);
      if (isLost && definition.isDone && (await withTimeout(dispatch(definition.isDone(...args)))))
        outcome = { kind: 'ok', data: definition.pick(done, ...args) };
      if (outcome.kind !== 'unauthorized' && outcome !== unsent && definition.changes && isCurrent())
        await dispatch(reloadChanged(definition.changes));
      if (!isCurrent()) return definition.outlivesSession ? outcome : { kind: 'stale' };
      if (outcome.kind === 'ok') outcome = putInStore(outcome.data);

      switch (outcome.kind) {
        case 'unauthorized':
          dispatch({ type: error, payload: 'Unauthorized' });
          await signOut();
          if (definition.unauthorized === 'oops') notify.alert('Oops!', 'Unauthorized');
          else notify.toast('Unauthorized');
          break;
        case 'refused':
        case 'failed':
          dispatch({ type: error, payload: outcome.message });
          shownToast = showFailureAs(outcome, isAwaited() ? notice : 'none');
      }
      return outcome;
    };
  return Object.assign(operation, {
    types,
    moreTypes,
    ask: (...args: Args) => ask(args),
    prefetch,
  });
}
