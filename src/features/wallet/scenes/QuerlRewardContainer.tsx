import { use } from 'react';
import { Screen } from '#/components/layout/Screen';
import { SceneContext } from '#/core/navigation/back';
import { MyQuerl } from '../coins/MyQuerl';

/** The user's coins. As a tab of the wallet it has no header. */
export default function QuerlRewardContainer() {
  const isScene = use(SceneContext)?.key === 'querlReward';
  return (
    <Screen title="My Querl$" plain header={isScene ? undefined : null}>
      <MyQuerl />
    </Screen>
  );
}
