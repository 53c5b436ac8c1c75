/** An address on a host: every inserted value is encoded, so that no value can change where it leads. */
export interface Path {
  readonly text: string;
  /** The address without its values, for reports. */
  readonly template: string;
  /** `text` starts at the host's root, not at the base path of the service. */
  readonly isFromRoot?: true;
}

export type Query = Record<string, string | number | boolean | null | undefined>;

function segment(value: string | number | undefined): string {
  // Whatever the types say, the platform may leave out a field: the request would go to another address.
  if (value === undefined || value === null) throw new Error('A path segment has no value');
  const text = String(value);
  if (text === '.' || text === '..') throw new Error('A path segment cannot be "." or ".."');
  return encodeURIComponent(text);
}

/** Builds an address: path`/api/app/${id}/navigation`. */
export function path(parts: TemplateStringsArray, ...values: (string | number)[]): Path {
  return {
    text: parts.reduce((text, part, index) => text + segment(values[index - 1]) + part),
    template: parts.join('{}'),
  };
}

/** Adds query values; absent ones are left out. */
export function withQuery(address: Path, query: Query): Path {
  const pairs = Object.entries(query).flatMap(([key, value]) =>
    value === null || value === undefined ? [] : [`${encodeURIComponent(key)}=${encodeURIComponent(value)}`],
  );
  if (!pairs.length) return address;
  return { ...address, text: `${address.text}${address.text.includes('?') ? '&' : '?'}${pairs.join('&')}` };
}

/**
 * Turns the address of a next page, as the platform sends it, into a path. The host is left out, so that
 * the token is never sent to another one.
 */
export function pagePath(url: string): Path {
  const { pathname, search } = new URL(url, 'http://host');
  // The path of "x:.elsewhere.test/page" has no slash at its start: it would change the name of our host.
  if (!pathname.startsWith('/')) throw new TypeError('A next page has no path');
  return { text: pathname + search, template: 'next page', isFromRoot: true };
}
