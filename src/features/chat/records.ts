import type { Attachment } from '#/device/files';
import type { OfferVoucher } from '#/features/wallet';

export interface ChatSceneParams {
  /** The conversation's entry in the inbox, not its channel. */
  channelInboxId: number;
  /** Who is signed in. */
  userId: number;
  /** The text that the conversation began with; it has been sent already. */
  message?: string;
  /** Goes out as soon as the conversation opens. */
  file?: Attachment | null;
  isUnread?: number | null;
  /** "contacts" leads back there, whatever lies below. */
  from?: string | null;
}

/** The kinds of files; a later platform may send others. */
export type FileType = 'IMAGE' | 'VIDEO' | 'AUDIO' | 'PDF' | 'FILE';

/** A message as history and the user's realtime channel carry it. It has no id. */
export interface ChatMessage {
  /** Who wrote it. */
  userId: number;
  userName: string;
  /** The author's picture: the first two are stored names, the last is a full address. */
  userImage?: string | null;
  userImageName?: string | null;
  userImageUrl?: string | null;
  /** The `channelInboxId` of its conversation. */
  chatChannelId: number | string;
  message: string;
  /** Empty for texts and vouchers. */
  file_type?: FileType | '' | null;
  /** May stand in a folder: "folder/name". */
  file_name?: string | null;
  original_ext?: string | null;
  /** "GRAB_VOUCHER" offers one, "VOUCHER" shows one that the user holds. */
  type?: string | null;
  grab_voucher?: ChatVoucher | null;
  voucher?: ChatVoucher | null;
  time?: string | null;
  /** Stands in where there is no `time`. */
  created_at?: string | null;
  /** "MESSAGE" for a text. */
  pushType?: string | null;
  /** 1 when nobody can write to the conversation any more. */
  endChat?: number | null;
}

/** An offer as conversations deliver it. */
export interface ChatVoucher extends Omit<OfferVoucher, 'discount'> {
  discount_percentage: number;
  business_name?: string | null;
  /** 0 for an offer; anything else, or nothing, for a voucher that the user holds. */
  is_gift_voucher?: number | null;
}

/** What the head of a conversation shows. */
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
  /** Whom a single conversation is with. */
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
  /** May stand in a folder: "folder/name". */
  file_name: string;
  /** The full address of a small picture. */
  file_image?: string | null;
  /** The full address to load it from. */
  link: string;
  /** With its dot. */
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
  /** Set for those that don't show any more. */
  deleted?: number | string | null;
  milestone?: { id: number };
}

declare module '#/core/router' {
  interface SceneParams {
    chat: ChatSceneParams;
  }
}
