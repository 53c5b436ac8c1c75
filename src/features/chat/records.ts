import type { Attachment } from '#/device/files';
import type { OfferVoucher } from '#/features/wallet';

export interface ChatSceneParams {
  /** The id of the conversation's entry in the inbox, not of its channel. */
  channelInboxId: number;
  /** The id of the signed-in user. */
  userId: number;
  /** The first text of the conversation, which has already been sent. */
  message?: string;
  /** A file that is sent as soon as the conversation opens. */
  file?: Attachment | null;
  isUnread?: number | null;
  /** With "contacts", Back always leads to the contacts. */
  from?: string | null;
}

/** The types of files. The platform may add others. */
export type FileType = 'IMAGE' | 'VIDEO' | 'AUDIO' | 'PDF' | 'FILE';

/** A message, both in the history and in realtime events. It has no id. */
export interface ChatMessage {
  /** The id of the author. */
  userId: number;
  userName: string;
  /** The author's picture. The first two fields are names of stored pictures, the last is a complete URL. */
  userImage?: string | null;
  userImageName?: string | null;
  userImageUrl?: string | null;
  /** The `channelInboxId` of its conversation. */
  chatChannelId: number | string;
  message: string;
  /** Empty for texts and vouchers. */
  file_type?: FileType | '' | null;
  /** May include a folder: "folder/name". */
  file_name?: string | null;
  original_ext?: string | null;
  /** "GRAB_VOUCHER" for an offer, "VOUCHER" for a voucher that the user already has. */
  type?: string | null;
  grab_voucher?: ChatVoucher | null;
  voucher?: ChatVoucher | null;
  time?: string | null;
  /** Used if `time` is missing. */
  created_at?: string | null;
  /** "MESSAGE" for a text. */
  pushType?: string | null;
  /** 1 if nobody can write to the conversation from then on. */
  endChat?: number | null;
}

/** A voucher in a message. */
export interface ChatVoucher extends Omit<OfferVoucher, 'discount'> {
  discount_percentage: number;
  business_name?: string | null;
  /** 0 for an offer. With any other value, or none, the user already has the voucher. */
  is_gift_voucher?: number | null;
}

/** The data for the header of a conversation. */
export interface ChatMainInfo {
  /** "Y" for a group. */
  group_chat: string;
  inbox: {
    channel_name?: string | null;
    /** The picture of a group. */
    image_name?: string | null;
    /** "N" while the conversation is open. */
    done: string;
  };
  /** The other participant, if the conversation isn't a group. */
  chatBusiness?: { image_logo_name?: string | null } | null;
}

export interface GroupChatMember {
  /** The user's id. */
  id: number;
  name: string;
  image_name?: string | null;
  pivot: { is_admin: number };
}

export interface ChatFile {
  type: FileType;
  /** May include a folder: "folder/name". */
  file_name: string;
  /** The complete URL of a small picture. */
  file_image?: string | null;
  /** The complete URL of the file. */
  link: string;
  /** With the dot: ".pdf". */
  file_ext?: string | null;
  created_at: { date: string };
}

export interface ChatMilestone {
  id: number;
  name: string;
  /** In percent. */
  tasks_completed: number;
}

export interface MilestoneTask {
  id: number;
  name: string;
  completed: number;
  /** Set if the task was deleted. */
  deleted?: number | string | null;
  milestone?: { id: number };
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    chat: ChatSceneParams;
  }
}
