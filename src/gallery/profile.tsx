/*
 * A button in a sample phone mounts the next-of-kin dialog, which gets the state setter itself as
 * its handler: calling it with false takes the dialog away.
 */
import { useState } from 'react';
import { Button } from '#/components/Button';
import { NextOfKinModal } from '#/features/profile/friends/NextOfKinModal';
import { Phone, type Samples } from './Phone';

function Friends() {
  const [isShown, setShown] = useState(false);
  return (
    <Phone>
      <Button label="NEXT OF KIN" onPress={() => setShown(true)} />
      {isShown && <NextOfKinModal handleNextOfKinModal={setShown} />}
    </Phone>
  );
}

/** A dialog that no scene opens at the moment. */
export default { 'Rescue friends alone': <Friends /> } satisfies Samples;
