export type { ContactsType, DirectoryContact } from './records';
export { ChatStart } from './start/ChatStart';
export { CreateChatComponent } from './start/CreateChatComponent';
export { setBackgroundSender } from './start/leftFiles';
export { type ChatTarget, useChatStart } from './start/useChatStart';
