/** The channel for messages to a business. */
export interface BusinessChatChannel {
  id: number;
}

/** The response to a new conversation; the id opens it. */
export interface StartedConversation {
  id: number;
}

export interface InitiateChatRequest {
  channel_id: number;
  message: string;
  user_id: number;
}

/** `type` says what `id` belongs to: "CHANNEL_ID", "BUSINESS_ID" or the type that a post contains. */
export interface InitiateChatV2Request {
  type: string;
  id: number | string;
  message: string;
}

/** A conversation as the inbox lists it. */
export interface InboxChannel {
  id: number;
  name: string;
  /** The last message. */
  subject?: string | null;
  image_name?: string | null;
  /** "GROUP_CHAT" for a group. */
  type?: string | null;
  /** When the last message came. */
  updated_at?: string | null;
  pivot: { unread: number };
}

/** The part of a realtime message that the inbox uses. */
export interface InboxMessage {
  /** The author; missing if the event only says that a conversation has ended. */
  userId?: number;
  userName: string;
  userImageName?: string | null;
  /** The `id` of its conversation. */
  chatChannelId: number | string;
  message: string;
  /** Empty for texts and vouchers. */
  file_type?: string | null;
  type?: string | null;
  time?: string | null;
  /** Used if `time` is missing. */
  created_at?: string | null;
}

/** Conversations with people and groups, or with businesses. */
export type InboxKind = 'personal' | 'business';

interface Named {
  id: number;
  name: string;
}

/** Who can become a member of a business's group conversations. */
export interface GroupMembership {
  departments: Named[];
  membership_types: Named[];
  members: (Named & { last_name?: string | null })[];
}

/** News from a business. */
export interface UserNotification {
  id?: number;
  subject?: string | null;
  message?: string | null;
  /** A full URL. */
  image?: string | null;
  created_at?: string | null;
  has_chat?: boolean | number | null;
  business?: {
    id: number;
    name?: string | null;
    /** A full URL. */
    image?: string | null;
    image_logo_name?: string | null;
  } | null;
}

/** A person of a business, from its concierge or its directory. */
export interface DirectoryContact {
  /** The user's id. */
  id: number;
  name: string;
  image_name?: string | null;
  description?: string | null;
  telephone?: string | null;
  /** The channel for messages to this person. */
  primary_chat_channel_id?: number | null;
}

export type ContactsType = 'contacts' | 'directory';

export interface ContactsSceneParams {
  /** The business whose people are shown; by default the app's own. */
  app_id_value?: number;
  contactsType?: ContactsType;
  /** With 1 the picked contact is passed to `handleSetSendUser`. */
  selectContactsForGiftVoucher?: number;
  handleSetSendUser?: (contact: DirectoryContact) => void;
  /** Called with true when the user leaves without a pick. */
  handleShowGiftVoucherModal?: (show: boolean) => void;
}

export interface GiveQuerlsRequest {
  recipient_user_id: number;
  amount: number;
  business_id: number;
}

export interface InboxSceneParams {
  /** 1 opens the notifications. */
  tab?: number;
  /** The business whose notifications are shown; by default the app's own. */
  app_id_value?: number;
}

declare module '#/core/navigation/router' {
  interface SceneParams {
    contacts: ContactsSceneParams;
    inbox: InboxSceneParams;
  }
}
