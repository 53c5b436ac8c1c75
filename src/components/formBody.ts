/** Encodes only what would arrive changed: some pages compare a posted token as it stands. */
const encodeValue = (text: string) => encodeURI(text).replace(/[+&]/g, encodeURIComponent);

/** The body with which a phone's web view posts a form. */
export const formBody = (fields: Record<string, string>): string =>
  Object.entries(fields)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeValue(value)}`)
    .join('&');
