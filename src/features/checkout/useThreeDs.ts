import { useEffect, useEffectEvent, useState } from 'react';
import { subscribe } from '#/device/realtime';
import type { ThreeDsChallenge } from './records';

export interface ThreeDs {
  /** What the issuer's page opens with, while it shows. */
  token: string | null;
  /** The outcome is still awaited, with or without the page. */
  isPending: boolean;
  start: (challenge: ThreeDsChallenge) => void;
  /** Hides the page. What the user has confirmed there still takes effect. */
  hide: () => void;
}

/** Leads through the issuer's page to its outcome, which comes on a channel of its own. */
export function useThreeDs(
  channel: 'card-payment-channel' | 'card-enroll-channel',
  onOutcome: (hasSucceeded: boolean) => void,
): ThreeDs {
  const [challenge, setChallenge] = useState<ThreeDsChallenge | null>(null);
  const [isShown, setShown] = useState(false);

  const end = useEffectEvent((status: string) => {
    setChallenge(null);
    setShown(false);
    onOutcome(status === 'SUCCEED');
  });
  useEffect(() => {
    if (!challenge) return;
    const topic = `${channel}-${challenge.id}`;
    return subscribe<{ status: string }>(topic, 'my-event', ({ status }) => end(status));
  }, [channel, challenge]);

  return {
    token: (isShown && challenge?.token) || null,
    isPending: challenge !== null,
    start(next) {
      setChallenge(next);
      setShown(true);
    },
    hide: () => setShown(false),
  };
}
