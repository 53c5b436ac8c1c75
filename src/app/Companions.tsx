import { useEffect, useState } from 'react';
import { useApp } from '#/core/appContext';
import { whenIdle } from '#/core/quiet';
import { sceneStack } from '#/core/sceneStack';
import { useDispatch } from '#/core/store';
import { LeftFiles } from '#/features/chat/LeftFiles';
import { UserChannel } from '#/features/inbox/UserChannel';
import { recallAlarms } from '#/features/profile/sos/alarm';

/** What follows a signed-in user from scene to scene, once home is drawn: the splash's time belongs to it. */
export function Companions() {
  const dispatch = useDispatch();
  const userId = useApp().account?.id;
  const [hasStarted, setStarted] = useState(false);
  useEffect(() => sceneStack.subscribe(() => whenIdle().then(() => setStarted(true))), []);
  useEffect(() => {
    if (hasStarted) dispatch(recallAlarms(userId));
  }, [hasStarted, userId, dispatch]);
  if (!hasStarted || !userId) return null;
  return (
    <>
      <UserChannel userId={userId} />
      <LeftFiles />
    </>
  );
}
