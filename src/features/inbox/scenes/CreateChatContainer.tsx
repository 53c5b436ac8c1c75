import { router } from '#/core/router';
import { CreateChatComponent } from '../start/CreateChatComponent';

/** The composer without anybody to write to. */
export default function CreateChat() {
  return <CreateChatComponent onClose={router.pop} />;
}
