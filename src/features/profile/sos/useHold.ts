import { use, useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { useDispatch } from '#/core/data/store';
import { SceneShownContext } from '#/core/navigation/back';
import { notify } from '#/core/notices/notify';
import { session } from '#/core/user/session';
import { HAPTIC_FEEDBACK_SUCCESS, triggerHaptic } from '#/device/haptics';
import { alarm, beginAlarm, raiseAlarm, reportExpiredSession } from './alarm';

const STEP = 1000;
export const STEPS = 5;

interface Hold {
  /** Counts the seconds of the hold. */
  timer: ReturnType<typeof setInterval>;
  session: number;
  giveUp: () => void;
}

/** Counts the seconds for which the button is held, and raises the alarm after the last. */
export function useHold(): { steps?: number; start: () => void; stop: () => void } {
  const dispatch = useDispatch();
  const { phase } = useSyncExternalStore(alarm.subscribe, alarm.get, alarm.get);
  const isShown = use(SceneShownContext);
  /** Undefined while the button isn't held. */
  const [steps, setSteps] = useState<number>();
  const hold = useRef<Hold>(undefined);

  const end = () => {
    clearInterval(hold.current?.timer);
    hold.current = undefined;
    setSteps(undefined);
  };

  const stop = () => {
    hold.current?.giveUp();
    end();
  };

  const start = () => {
    if (hold.current || alarm.get().phase !== 'idle') return;
    let held = 0;
    setSteps(held);
    const timer = setInterval(() => {
      held += 1;
      setSteps(held);
      // Vibrates each second, for users who can't look at the screen.
      triggerHaptic(HAPTIC_FEEDBACK_SUCCESS);
      if (held < STEPS) return;
      end();
      raiseAlarm(dispatch);
    }, STEP);
    hold.current = { timer, session: session.number, giveUp: beginAlarm() };
  };

  const leave = useEffectEvent(() => {
    const { current } = hold;
    if (!current) return;
    if (current.session === session.number) return stop();
    end();
    reportExpiredSession(dispatch);
  });
  useEffect(() => () => leave(), []);

  // An error of another scene would look like one of the SOS, and the user would let go or think that it has failed.
  const isQuiet = steps !== undefined || (isShown && phase !== 'idle');
  useEffect(() => {
    notify.quiet(isQuiet);
    return () => notify.quiet(false);
  }, [isQuiet]);

  return { steps: phase === 'armed' ? STEPS : steps, start, stop };
}
