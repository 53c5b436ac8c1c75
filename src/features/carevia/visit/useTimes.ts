import { useEffect, useState } from 'react';
import { type AppointmentTimes, timesOf } from '../appointmentTimes';
import type { Appointment } from '../records';

/** Timers can't be set for longer than some weeks, and rest while a phone sleeps. */
const LONGEST_WAIT = 60_000;

/** Where an appointment stands; whoever uses it is drawn again when it begins and when it ends. */
export function useTimes(appointment: Appointment): AppointmentTimes {
  const [now, setNow] = useState(Date.now);
  const times = timesOf(appointment, now);
  const next = [times.start, times.end].map(time => time.valueOf()).find(time => time >= now);
  useEffect(() => {
    if (next === undefined) return;
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      // At the instant itself it has neither begun nor ended.
      const left = next + 1 - Date.now();
      if (left > 0) timer = setTimeout(wait, Math.min(left, LONGEST_WAIT));
      else setNow(Date.now());
    };
    wait();
    return () => clearTimeout(timer);
  }, [next]);
  return times;
}
