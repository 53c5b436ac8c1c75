import type { Paginator } from '#/core/platform/records';
import type { PlatformRequest } from './request';

/** A handler throws this to refuse a request; it becomes a response with this status and message. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly extra: object = {},
  ) {
    super(message);
  }
}

/** With status 200 the application shows this message. After an HTTP error it often shows a general one. */
export function refuse(status: number, message: string, extra?: object) {
  return new Refusal(status, message, extra);
}

/** For the few responses that consist of the record alone, without a `success` field. */
export function withoutSuccessField(record: object) {
  return new Bare(record);
}

export class Bare {
  constructor(readonly record: object) {}
}

/**
 * Placeholder for the server's own origin. Responses contain full addresses, but a phone, an emulator and a
 * browser reach this server under different ones, so each caller gets the origin that it used.
 */
const ANY_ORIGIN = 'http://platform.invalid';

export function address(path: `/${string}`) {
  return ANY_ORIGIN + path;
}

export function toJson(body: unknown, origin: string) {
  return JSON.stringify(body).replaceAll(ANY_ORIGIN, origin);
}

export interface Page<Row> extends Paginator<Row> {
  current_page: number;
  total: number;
}

/** Returns the page that the `page` parameter asks for. Links to other pages keep the rest of the query. */
export function paginate<Row>(rows: Row[], request: PlatformRequest, size = 10): Page<Row> {
  const page = request.number('page', 1);
  const linkTo = (number: number) => {
    const link = new URL(request.url);
    link.searchParams.set('page', String(number));
    return link.href;
  };
  return {
    data: rows.slice((page - 1) * size, page * size),
    current_page: page,
    next_page_url: page * size < rows.length ? linkTo(page + 1) : null,
    prev_page_url: page > 1 ? linkTo(page - 1) : null,
    total: rows.length,
  };
}
