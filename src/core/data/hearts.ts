import type { PlatformResponse } from '../platform/api';

/** Whether the user has given a heart, by the id of the item. The last response or tap counts. */
export type Hearts = Record<string, { isOn: boolean }>;

interface HeartsState {
  hearts: Hearts;
}

/** The hearts as they were when a read was sent. Its response doesn't know of taps since then. */
export interface HeartsBefore {
  known: Hearts;
}

/** Wraps the request of a read that returns hearts, and adds those that the slice held when it was sent. */
export const withHearts =
  <Slice extends string>(slice: Slice, request: Promise<PlatformResponse>) =>
  async (state: Record<Slice, HeartsState>): Promise<PlatformResponse> => {
    const response = await request;
    return { ...response, body: { ...response.body, known: state[slice].hearts } };
  };

/** Whether an item has a heart; undefined if the response doesn't say. */
export type HeartEntry = [id: number | string, isOn: boolean | undefined];

/** Adds the hearts of a response to a slice, except for those that have changed since the read was sent. */
export function mergeHearts(
  entries: HeartEntry[],
  { known }: HeartsBefore,
  { hearts }: HeartsState,
): HeartsState {
  const merged = entries.filter(([id, isOn]) => isOn !== undefined && hearts[id] === known[id]);
  return { hearts: { ...hearts, ...Object.fromEntries(merged.map(([id, isOn = false]) => [id, { isOn }])) } };
}

/** Like `mergeHearts`, for a response that lists all items with a heart: all other items have none. */
export const mergeAllHearts = (
  ids: (number | string)[],
  read: HeartsBefore,
  state: HeartsState,
): HeartsState =>
  mergeHearts(
    [
      ...Object.keys(read.known).map((id): HeartEntry => [id, false]),
      ...ids.map((id): HeartEntry => [String(id), true]),
    ],
    read,
    state,
  );
