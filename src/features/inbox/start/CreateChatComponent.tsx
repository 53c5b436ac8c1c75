import { Later } from '#/components/waiting/Later';
import { SpinnerOverlay } from '#/components/waiting/SpinnerOverlay';
import type { ComposerProps } from './Composer';

const loadComposer = () => import('./Composer');

/** Asks for the first message to somebody, then opens the new conversation. */
export function CreateChatComponent(props: ComposerProps) {
  return (
    <Later load={loadComposer} onFailure={props.onClose} placeholder={<SpinnerOverlay loadingStatus />}>
      {({ Composer }) => <Composer {...props} />}
    </Later>
  );
}
