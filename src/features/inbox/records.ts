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
  id: number;
  message: string;
}
