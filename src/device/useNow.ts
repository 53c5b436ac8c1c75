import { useEffect, useState } from 'react';
import { onAppStateChange } from './useInFront';

const MINUTE = 60_000;

type Follower = (now: number) => void;

const followers = new Set<Follower>();
let timer: ReturnType<typeof setTimeout>;
let leaveFront = () => {};

function scheduleTick() {
  clearTimeout(timer);
  timer = setTimeout(tick, MINUTE - (Date.now() % MINUTE));
}

function tick() {
  scheduleTick();
  const now = Date.now();
  for (const follower of [...followers]) follower(now);
}

/** All followers share one timer, which runs only while there are any. */
function follow(follower: Follower): () => void {
  followers.add(follower);
  if (followers.size === 1) {
    scheduleTick();
    // Timers don't run while a phone sleeps, so the time is also updated when the application comes back.
    leaveFront = onAppStateChange(tick);
  }
  return () => {
    followers.delete(follower);
    if (followers.size) return;
    clearTimeout(timer);
    leaveFront();
  };
}

/**
 * The current time, updated each minute. Use it to render anything that depends on the time: with `Date.now()` the
 * component wouldn't render again when the time changes.
 */
export function useNow(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => follow(setNow), []);
  return now;
}
