import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { useBack } from '#/core/back';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { useStillOpen } from '#/core/useStillHere';
import { getChannelId } from '../slices/inbox';
import { type Tell, tellByAlert } from './useChatStart';

interface Props {
  businessId: number;
  /** The channel can't be had, and the user was told; or they went back meanwhile. */
  onFailure: () => void;
  tell?: Tell;
  children: (channel: number) => ReactNode;
}

/** Looks up where a business reads what users write to it, then draws with that. */
export function ChannelOf({ businessId, onFailure, tell = tellByAlert, children }: Props) {
  const { token } = useApp();
  const dispatch = useDispatch();
  const isStillOpen = useStillOpen();
  const { status, data } = useLoad(async () => {
    const outcome = await dispatch(getChannelId(businessId, token));
    if (isStillOpen() && (outcome.kind === 'refused' || outcome.kind === 'failed')) tell(outcome);
    return outcome;
  }, businessId);

  // Who doesn't want to wait stays where they are, also while the dialog is fetched. Once it is there, it closes first.
  useBack(onFailure);
  const leave = useEffectEvent(onFailure);
  useEffect(() => {
    if (status === 'failed') leave();
  }, [status]);

  return data ? children(data.id) : <SpinnerOverlay loadingStatus />;
}
