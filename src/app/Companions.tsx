import { useEffect } from 'react';
import { useDispatch } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { useInFront } from '#/device/useInFront';
import { LeftFiles } from '#/features/chat/LeftFiles';
import { UserChannel } from '#/features/inbox/UserChannel';
import { remindOfOpenSos } from '#/features/profile/sos/alarm';

/** What runs for a signed-in user in every scene. */
export function Companions() {
  const dispatch = useDispatch();
  const userId = useApp().account?.id;
  const isInFront = useInFront();
  useEffect(() => {
    if (isInFront) dispatch(remindOfOpenSos(userId));
  }, [userId, isInFront, dispatch]);
  if (!userId) return null;
  return (
    <>
      <UserChannel userId={userId} />
      <LeftFiles />
    </>
  );
}
