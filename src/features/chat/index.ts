export type { Attachment, ChatMessage, ChatSceneParams } from './records';
