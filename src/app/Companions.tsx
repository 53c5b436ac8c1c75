import { useEffect, useState } from 'react';
import { useApp } from '#/core/appContext';
import { whenIdle } from '#/core/quiet';
import { sceneStack } from '#/core/sceneStack';
import { UserChannel } from '#/features/inbox/UserChannel';

/** What follows a signed-in user from scene to scene, once home is drawn: the splash's time belongs to it. */
export function Companions() {
  const userId = useApp().account?.id;
  const [hasStarted, setStarted] = useState(false);
  useEffect(() => sceneStack.subscribe(() => whenIdle().then(() => setStarted(true))), []);
  return hasStarted && userId ? <UserChannel userId={userId} /> : null;
}
