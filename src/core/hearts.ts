import type { Reply } from './api';

/** By id, the newest word on whether something has the user's heart: that of a read, or what a tap has made of it. */
export type Hearts = Record<string, { isOn: boolean }>;

interface Hearing {
  hearts: Hearts;
}

/** What was known when a read went out: on its way, it doesn't learn of a tap. */
export interface Known {
  known: Hearts;
}

/** Around the request of a read that tells of the hearts in a slice. */
export const withHearts =
  <Slice extends string>(slice: Slice, request: Promise<Reply>) =>
  async (state: Record<Slice, Hearing>): Promise<Reply> => {
    const reply = await request;
    return { ...reply, body: { ...reply.body, known: state[slice].hearts } };
  };

/** Not every read says it of all that it lists. */
export type Word = [id: number | string, isOn: boolean | undefined];

/** A slice's hearts after a read. */
export function hear(words: Word[], { known }: Known, { hearts }: Hearing): Hearing {
  const news = words.filter(([id, isOn]) => isOn !== undefined && hearts[id] === known[id]);
  return { hearts: { ...hearts, ...Object.fromEntries(news.map(([id, isOn = false]) => [id, { isOn }])) } };
}

/** The same after a read of all that have a heart: whatever isn't among them has none. */
export const hearAll = (ids: (number | string)[], read: Known, state: Hearing): Hearing =>
  hear(
    [...Object.keys(read.known).map((id): Word => [id, false]), ...ids.map((id): Word => [String(id), true])],
    read,
    state,
  );
