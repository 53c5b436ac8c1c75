import { use, useEffect, useState } from 'react';
import { SceneShownContext } from '../navigation/back';

export interface TimeLeft {
  days: number;
  hours: number;
  minutes: number;
  seconds: number;
  isOver: boolean;
}

const SECOND = 1000;

/** The time from `now` to `end`, both in milliseconds, rounded up to whole seconds. */
export function timeLeft(end: number, now: number): TimeLeft {
  const seconds = Math.max(0, Math.ceil((end - now) / SECOND) || 0);
  return {
    days: Math.floor(seconds / 86_400),
    hours: Math.floor(seconds / 3600) % 24,
    minutes: Math.floor(seconds / 60) % 60,
    seconds: seconds % 60,
    isOver: seconds === 0,
  };
}

/**
 * Counts down to `end` once a second, except while another scene covers this one. Each tick reads the clock, so
 * the time is correct even after the phone has slept. Use it in a small component, because each tick renders
 * that component again.
 */
export function useCountdown(end: number): TimeLeft {
  const isShown = use(SceneShownContext);
  const [now, setNow] = useState(Date.now);
  const isOver = now >= end;
  useEffect(() => {
    if (isOver || !isShown) return;
    let timer: ReturnType<typeof setTimeout>;
    const tick = () => {
      const time = Date.now();
      setNow(time);
      if (time < end) timer = setTimeout(tick, (end - time) % SECOND || SECOND);
    };
    tick();
    return () => clearTimeout(timer);
  }, [end, isOver, isShown]);
  return timeLeft(end, now);
}
