export { ChatStart } from './start/ChatStart';
export { type ChatTarget, useChatStart } from './start/useChatStart';
