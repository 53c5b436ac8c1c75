import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useBack } from '#/core/navigation/back';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { useApp } from '#/core/user/appContext';
import { getChannelId } from '../slices/inbox';
import { type ShowFailure, showAlert } from './useChatStart';

interface Props {
  businessId: number;
  /** Called after a failure, which was already shown, and if the user goes back while waiting. */
  onFailure: () => void;
  showFailure?: ShowFailure;
  children: (channel: number) => ReactNode;
}

/** Loads the chat channel of a business, then renders the children with it. */
export function ChannelOf({ businessId, onFailure, showFailure = showAlert, children }: Props) {
  const { token } = useApp();
  const dispatch = useDispatch();
  const isStillOpen = useStillOpen();
  const { status, data } = useLoad(async () => {
    const outcome = await dispatch(getChannelId(businessId, token));
    if (isStillOpen() && (outcome.kind === 'refused' || outcome.kind === 'failed')) showFailure(outcome);
    return outcome;
  }, businessId);

  // Back cancels the wait, also while the dialog's code is loading. An open dialog handles Back itself.
  useBack(onFailure);
  const leave = useEffectEvent(onFailure);
  useEffect(() => {
    if (status === 'failed') leave();
  }, [status]);

  return data ? children(data.id) : <SpinnerOverlay loadingStatus />;
}
