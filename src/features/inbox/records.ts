/** Where a business reads what users write to it. */
export interface BusinessChatChannel {
  id: number;
}

/** What a start of a conversation answers: its entry in the inbox, by which it opens. */
export interface StartedConversation {
  id: number;
}

export interface InitiateChatRequest {
  channel_id: number;
  message: string;
  user_id: number;
}

/** Names the other side by what its id belongs to: "CHANNEL_ID", "BUSINESS_ID" or what a post carries. */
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

/** What the inbox needs to know of a message that comes in realtime. */
export interface InboxMessage {
  /** Who wrote it; missing where the event only says that a conversation has ended. */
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
  /** Stands in where there is no `time`. */
  created_at?: string | null;
}

/** Who writes to whom: people to each other and in groups, or to businesses. */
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
  /** Full address. */
  image?: string | null;
  created_at?: string | null;
  has_chat?: boolean | number | null;
  business?: {
    id: number;
    name?: string | null;
    /** Full address. */
    image?: string | null;
    image_logo_name?: string | null;
  } | null;
}

/** One of the people of a business: of its concierge or of its directory. */
export interface DirectoryContact {
  /** The user's id. */
  id: number;
  name: string;
  image_name?: string | null;
  description?: string | null;
  telephone?: string | null;
  /** Where to write to them. */
  primary_chat_channel_id?: number | null;
}

export type ContactsType = 'contacts' | 'directory';

export interface ContactsSceneParams {
  /** Whose people are shown; by default the application's own business. */
  app_id_value?: number;
  contactsType?: ContactsType;
  /** With 1 the scene hands back the contact that the user picks. */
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
  /** 1 for the notifications. */
  tab?: number;
  /** Whose notifications are shown; by default those of the application's own business. */
  app_id_value?: number;
}

declare module '#/core/router' {
  interface SceneParams {
    contacts: ContactsSceneParams;
    inbox: InboxSceneParams;
  }
}
