export type { Attachment } from '#/device/files';
export type { ChatMessage, ChatSceneParams } from './records';
