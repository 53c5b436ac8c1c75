import { useEffect, useState } from 'react';
import { type AppointmentTimes, timesOf } from '../appointmentTimes';
import type { Appointment } from '../records';

/** Timers are limited to a few weeks and pause while a phone sleeps, so the clock is checked every minute. */
const LONGEST_WAIT = 60_000;

/** The times of an appointment. The component rerenders when the appointment begins and when it ends. */
export function useTimes(appointment: Appointment): AppointmentTimes {
  const [now, setNow] = useState(Date.now);
  const times = timesOf(appointment, now);
  const next = [times.start, times.end].map(time => time.valueOf()).find(time => time >= now);
  useEffect(() => {
    if (next === undefined) return;
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      // One millisecond later, since at the exact time the appointment has neither started nor ended.
      const left = next + 1 - Date.now();
      if (left > 0) timer = setTimeout(wait, Math.min(left, LONGEST_WAIT));
      else setNow(Date.now());
    };
    wait();
    return () => clearTimeout(timer);
  }, [next]);
  return times;
}
