import { useEffect, useState } from 'react';
import { followFront } from './useInFront';

const MINUTE = 60_000;

type Follower = (now: number) => void;

const followers = new Set<Follower>();
let timer: ReturnType<typeof setTimeout>;
let leaveFront = () => {};

function wait() {
  clearTimeout(timer);
  timer = setTimeout(tell, MINUTE - (Date.now() % MINUTE));
}

function tell() {
  wait();
  const now = Date.now();
  for (const follower of [...followers]) follower(now);
}

/** One timer for all, and only while somebody follows. */
function follow(follower: Follower): () => void {
  followers.add(follower);
  if (followers.size === 1) {
    wait();
    // Timers rest while a phone sleeps.
    leaveFront = followFront(tell);
  }
  return () => {
    followers.delete(follower);
    if (followers.size) return;
    clearTimeout(timer);
    leaveFront();
  };
}

/**
 * The time on the device's clock, anew with each minute. Whatever is drawn and depends on the clock follows it: read
 * while drawing, `Date.now()` stands still.
 */
export function useNow(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => follow(setNow), []);
  return now;
}
