export { AskModal } from './AskModal';
export { BusinessChatDialog } from './BusinessChatDialog';
export type { Attachment } from './MessageField';
