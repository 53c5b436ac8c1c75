import { router } from '#/core/navigation/router';
import { CreateChatComponent } from '../start/CreateChatComponent';

/** The composer as a scene, without a recipient. */
export default function CreateChat() {
  return <CreateChatComponent onClose={router.pop} />;
}
