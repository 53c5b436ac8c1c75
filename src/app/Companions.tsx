import { useEffect, useState } from 'react';
import { useApp } from '#/core/appContext';
import { sceneStack } from '#/core/sceneStack';
import { UserChannel } from '#/features/inbox/UserChannel';

/** What follows a signed-in user from scene to scene, once the splash has led on: its time belongs to home. */
export function Companions() {
  const userId = useApp().account?.id;
  const [hasStarted, setStarted] = useState(false);
  useEffect(() => sceneStack.subscribe(() => setStarted(true)), []);
  return hasStarted && userId ? <UserChannel userId={userId} /> : null;
}
