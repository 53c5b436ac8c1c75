import type { HonoRequest } from 'hono';
import { refuse } from './responses';

export type Fields = Record<string, unknown>;

type ParamName<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | ParamName<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;

/** `{ id: string }` for "/api/shop/:id". */
export type Params<Path extends string> = Record<ParamName<Path>, string>;

/** One request, as a feature sees it. */
export class PlatformRequest<User = unknown, Path extends string = string> {
  readonly url: string;
  readonly token: string;
  readonly params: Params<Path>;
  readonly query: Record<string, string>;

  constructor(
    request: HonoRequest,
    /** The caller, identified by the bearer token and never by a field. */
    readonly user: User,
    /** The fields of a JSON body or a form. Files are `File`s, and repeated form fields are lists. */
    readonly body: Fields,
  ) {
    this.url = request.url;
    this.token = bearerToken(request);
    this.params = request.param() as Params<Path>;
    this.query = request.query();
  }

  /**
   * Reads a text from the path, the body or the query. Without a fallback the field is required, so some
   * handlers call this only as a check.
   */
  text(name: string, fallback?: string): string {
    const value = this.field(name);
    if (typeof value === 'string' && value.trim()) return value;
    if (typeof value === 'number') return String(value);
    if (fallback !== undefined) return fallback;
    throw refuse(422, `The ${name} field is required.`);
  }

  number(name: string, fallback?: number): number {
    const text = this.text(name, fallback?.toString());
    const value = Number(text);
    if (Number.isFinite(value)) return value;
    throw refuse(422, `The ${name} field must be a number.`);
  }

  private field(name: string) {
    const places: Fields[] = [this.params, this.body, this.query];
    return places.find(fields => fields[name] !== undefined)?.[name];
  }
}

export function bearerToken(request: HonoRequest) {
  return request.header('authorization')?.match(/^Bearer (.+)$/)?.[1] ?? '';
}

/** Refuses the request unless the field contains the id of the signed-in user. */
export function requireOwnId(request: PlatformRequest<{ id: number }>, field: string) {
  if (request.number(field) !== request.user.id) throw refuse(403, 'This belongs to somebody else.');
  return request.user.id;
}

export async function readBody(request: HonoRequest): Promise<Fields> {
  const type = request.header('content-type') ?? '';
  if (type.includes('form')) return request.parseBody({ all: true });
  if (!type.includes('json')) return {};
  const text = await request.text();
  if (!text) return {};
  try {
    return JSON.parse(text);
  } catch {
    throw refuse(400, 'The body is not valid JSON.');
  }
}
