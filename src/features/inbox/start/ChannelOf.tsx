import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useApp } from '#/core/appContext';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import { getChannelId } from '../slices/inbox';
import { type Tell, tellByAlert } from './useChatStart';

interface Props {
  businessId: number;
  /** The channel can't be had, and the user was told. */
  onFailure: () => void;
  tell?: Tell;
  children: (channel: number) => ReactNode;
}

/** Looks up where a business reads what users write to it, then draws with that. */
export function ChannelOf({ businessId, onFailure, tell = tellByAlert, children }: Props) {
  const { token } = useApp();
  const dispatch = useDispatch();
  const { status, data } = useLoad(async () => {
    const outcome = await dispatch(getChannelId(businessId, token));
    if (outcome.kind === 'refused' || outcome.kind === 'failed') tell(outcome);
    return outcome;
  }, businessId);

  const leave = useEffectEvent(onFailure);
  useEffect(() => {
    if (status === 'failed') leave();
  }, [status]);

  return data ? children(data.id) : <SpinnerOverlay loadingStatus />;
}
