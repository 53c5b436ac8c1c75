import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';
import type { Account } from '#/core/records';
import { Bare, Refusal, refuse, toJson } from './answers';
import { userOfToken } from './features/accounts';
import { bearerToken, PlatformRequest, readBody } from './request';

const MEGABYTE = 1024 * 1024;

/**
 * What the platform remembers. Each feature declares its own part by merging into this interface
 * and fills it with `platform.seed`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it
export interface PlatformState {}

export type Feature = (platform: Platform) => void;

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** A record gets `success: true` merged in unless it says otherwise; lists and `Response`s go out as they are. */
type Answer = object | undefined;

type Handler<User, Path extends string> = (
  request: PlatformRequest<User, Path>,
) => Answer | Promise<Answer>;

interface Route {
  <Path extends string>(path: Path, handler: Handler<Account, Path>): void;
  <Path extends string>(
    path: Path,
    options: { auth: false },
    handler: Handler<Account | undefined, Path>,
  ): void;
}

export class Platform {
  readonly app = new Hono({ strict: false });
  readonly state = {} as PlatformState;

  readonly get = this.route('GET');
  readonly post = this.route('POST');
  readonly put = this.route('PUT');
  readonly patch = this.route('PATCH');
  readonly delete = this.route('DELETE');

  private readonly seeds = new Map<keyof PlatformState, () => void>();

  constructor(features: Feature[]) {
    this.app.use(cors());
    this.app.use(
      bodyLimit({ maxSize: 25 * MEGABYTE, onError: () => failure(refuse(413, 'Too large.')) }),
    );
    this.app.onError((error) => failure(error));
    this.app.notFound(() => failure(refuse(404, 'Not found')));
    for (const feature of features) feature(this);
  }

  /** Sets a feature's part of the state, now and at each reset. Read it from `state` each time. */
  seed<Key extends keyof PlatformState>(
    key: Key,
    make: (state: PlatformState) => PlatformState[Key],
  ) {
    const plant = () => {
      this.state[key] = make(this.state);
    };
    this.seeds.set(key, plant);
    plant();
  }

  reset() {
    for (const plant of this.seeds.values()) plant();
  }

  private route(method: Method): Route {
    return <Path extends string>(
      path: Path,
      ...rest: [Handler<Account, Path>] | [{ auth: false }, Handler<Account | undefined, Path>]
    ) => {
      const isOpen = rest.length === 2;
      const handler = rest.at(-1) as Handler<Account | undefined, Path>;
      this.app.on(method, path, async ({ req }) => {
        const user = userOfToken(this.state, bearerToken(req));
        if (!user && !isOpen) throw refuse(401, 'Unauthenticated');
        const request = new PlatformRequest<typeof user, Path>(req, user, await readBody(req));
        return respond(await handler(request), new URL(req.url).origin);
      });
    };
  }
}

function respond(answer: Answer, origin: string) {
  if (answer instanceof Response) return answer;
  if (answer instanceof Bare) return json(answer.record, 200, origin);
  return json(Array.isArray(answer) ? answer : { success: true, ...answer }, 200, origin);
}

function failure(error: Error) {
  if (error instanceof Refusal) {
    return json({ success: false, message: error.message, ...error.extra }, error.status);
  }
  console.error(error);
  return json({ success: false, message: 'Server error' }, 500);
}

function json(answer: unknown, status: number, origin = '') {
  return new Response(toJson(answer, origin), {
    status,
    headers: { 'Content-Type': 'application/json' },
  });
}
