import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';
import type { Account } from '#/core/platform/records';
import { Codes } from './codes';
import { applyFaults, type Fault } from './faults';
import { userOfToken } from './features/accounts/accounts';
import { local } from './local';
import { fileOf, media, newName } from './media';
import { Realtime } from './realtime';
import { bearerToken, PlatformRequest, readBody } from './request';
import { type LoggedRequest, logRequests } from './requestLog';
import { Bare, Refusal, refuse, toJson } from './responses';
import { Sockets } from './sockets';

const MEGABYTE = 1024 * 1024;

interface Message {
  to: string;
  text: string;
  time: string;
}

/**
 * What the platform remembers. Each feature declares its own part by merging into this interface
 * and fills it with `platform.seed`.
 */
export interface PlatformState {
  /** Text messages and e-mails, newest first. */
  outbox: Message[];
  codes: Codes;
  requests: LoggedRequest[];
  faults: Fault[];
  /** Uploads, by their stored names. */
  files: Map<string, Blob>;
}

export type Feature = (platform: Platform) => void;

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** Records get `success: true` if they have no `success`. Lists, `Response`s and `Bare` records don't. */
// biome-ignore lint/suspicious/noConfusingVoidType: a handler may return nothing
type HandlerResult = object | void;

type Handler<User, Path extends string> = (
  request: PlatformRequest<User, Path>,
) => HandlerResult | Promise<HandlerResult>;

/** Finds the user of a token. Services with their own sign-in have their own function. */
type Auth<User> = (state: PlatformState, token: string) => User | undefined;

interface Route {
  <Path extends string>(path: Path, handler: Handler<Account, Path>): void;
  <Path extends string>(
    path: Path,
    options: { auth: false },
    handler: Handler<Account | undefined, Path>,
  ): void;
  <Path extends string, User>(path: Path, options: { auth: Auth<User> }, handler: Handler<User, Path>): void;
}

export class Platform {
  readonly app = new Hono({ strict: false });
  readonly state = {} as PlatformState;
  readonly sockets = new Sockets();
  readonly realtime = new Realtime(this.sockets);

  readonly get = this.route('GET');
  readonly post = this.route('POST');
  readonly put = this.route('PUT');
  readonly patch = this.route('PATCH');
  readonly delete = this.route('DELETE');

  private readonly seeds = new Map<keyof PlatformState, () => void>();

  constructor(features: Feature[]) {
    this.app.use(cors());
    this.app.use(bodyLimit({ maxSize: 25 * MEGABYTE, onError: () => failure(refuse(413, 'Too large.')) }));
    this.app.use(logRequests(() => this.state.requests));
    this.app.use(applyFaults(() => this.state.faults));
    this.app.onError(error => failure(error));
    this.app.notFound(() => failure(refuse(404, 'Not found')));

    this.seed('outbox', () => []);
    this.seed('codes', () => new Codes());
    this.seed('requests', () => []);
    this.seed('faults', () => []);
    this.seed('files', () => new Map());
    for (const feature of [local, media, ...features]) feature(this);
  }

  /**
   * Sets a part of the state at the start, and replaces it at each reset. So don't keep it in a variable: read it
   * from `state` in each request.
   */
  seed<Key extends keyof PlatformState>(key: Key, make: (state: PlatformState) => PlatformState[Key]) {
    const plant = () => {
      this.state[key] = make(this.state);
    };
    this.seeds.set(key, plant);
    plant();
  }

  reset() {
    for (const plant of this.seeds.values()) plant();
  }

  publish(channel: string, event: string, data: object) {
    this.realtime.publish(channel, event, data);
  }

  /** Puts an SMS or an e-mail into the outbox instead of sending it. */
  sendMessage(to: string, text: string) {
    this.state.outbox.unshift({ to, text, time: new Date().toISOString() });
  }

  sendCode(to: string, purpose: string) {
    this.sendMessage(to, `${this.state.codes.make(to, purpose)} is your code to ${purpose}.`);
  }

  checkCode(to: string, purpose: string, code: string, options: { use: boolean }) {
    return this.state.codes.check(to, purpose, code, options);
  }

  /** Stores a file or base64 text and returns the name under which `/cdn` delivers it. */
  keepFile(file: Blob | string) {
    const name = newName();
    this.state.files.set(name, typeof file === 'string' ? fileOf(file) : file);
    return name;
  }

  private route(method: Method): Route {
    return <Path extends string>(
      path: Path,
      ...rest: [Handler<never, Path>] | [{ auth: false | Auth<unknown> }, Handler<never, Path>]
    ) => {
      const [{ auth }, handler] = rest.length === 2 ? rest : [{ auth: userOfToken }, rest[0]];
      const userOf = auth || userOfToken;
      this.app.on(method, path, async ({ req }) => {
        const user = userOf(this.state, bearerToken(req));
        if (!user && auth) throw refuse(401, 'Unauthenticated');
        const request = new PlatformRequest<never, Path>(req, user as never, await readBody(req));
        return respond(await handler(request), new URL(req.url).origin);
      });
    };
  }
}

function respond(result: HandlerResult, origin: string) {
  if (result instanceof Response) return result;
  if (result instanceof Bare) return json(result.record, 200, origin);
  return json(Array.isArray(result) ? result : { success: true, ...result }, 200, origin);
}

function failure(error: Error) {
  if (error instanceof Refusal) {
    return json({ success: false, message: error.message, ...error.extra }, error.status);
  }
  console.error(error);
  return json({ success: false, message: 'Server error' }, 500);
}

function json(body: unknown, status: number, origin = '') {
  return new Response(toJson(body, origin), {
    status,
    headers: { 'Content-Type': 'application/json' },
  });
}
