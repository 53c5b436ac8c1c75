import { app } from '#/core/app';
import { ERROR_MESSAGE, notify } from '#/core/notify';
import { observable } from '#/core/observable';
import { type Dispatch, isUnsent, type Outcome } from '#/core/operation';
import type { PagerView } from '#/core/pager';
import { sameId } from '#/core/read';
import { localizeDate } from '#/core/serverTime';
import { session } from '#/core/session';
import { type Attachment, readBase64 } from '#/device/files';
import { subscribe } from '#/device/realtime';
import { kindOf } from './files';
import {
  hear,
  isWhole,
  joined,
  type Messages,
  moment,
  noMessages,
  recall,
  seemsRepeated,
  settle,
  shownOf,
  type Unsent,
  withNewest,
  withOlder,
  write,
} from './messageList';
import { readMessage } from './readRecords';
import type { ChatMainInfo, ChatMessage } from './records';
import {
  getChatHistory,
  getChatMainInfo,
  pushTrigger,
  readChat,
  sendFile,
  sendMessage,
} from './requests/messages';
import { unsentTextsOf } from './unsentTexts';

export interface ConversationState {
  messages: Messages;
  status: PagerView<unknown>['status'];
  hasMore: boolean;
  /** Somebody else has written what the platform doesn't know to be read. */
  hasUnread: boolean;
  /** Nobody can write any more. */
  hasEnded: boolean;
}

const PAGE_SIZE = 20;

const QUESTION = 'It may have arrived already. Please look for it among the messages first.';

/** Who has been away for longer begins anew with the newest messages. */
const MOST_PAGES_MISSED = 5;

/**
 * One conversation, for the whole session: what it holds is there again when its scene opens anew, and what is
 * under way goes on when the scene is left.
 */
export class Conversation {
  private readonly state = observable<ConversationState>({
    messages: noMessages,
    status: 'loading',
    hasMore: true,
    hasUnread: false,
    hasEnded: false,
  });
  private reading?: Promise<boolean>;
  /** When the newest of the answers that count was asked for. */
  private readAt = 0;

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(
    private readonly id: number,
    private readonly userId: number,
    private readonly dispatch: Dispatch,
  ) {}

  /**
   * Reads what is new; false when that can't be had. Who asks in the same moment gets the same answer, who asks
   * later a newer one: the first may never come, where the connection has broken.
   */
  readNewest = (): Promise<boolean> => {
    this.reading ??= Promise.resolve().then(() => {
      this.reading = undefined;
      return this.loadNewest();
    });
    return this.reading;
  };

  /** As it was the last time: without a network it still says whether the user may write. */
  head: ChatMainInfo | null = null;
  async loadHead(): Promise<Outcome<ChatMainInfo>> {
    return this.takeHead(await this.dispatch(getChatMainInfo(this.id, this.userId, app.get().token)));
  }

  private takeHead = (outcome: Outcome<ChatMainInfo>) => {
    if (outcome.kind === 'ok') {
      this.head = outcome.data;
      this.state.set({ hasEnded: outcome.data.inbox.done !== 'N' });
    }
    return outcome;
  };

  private followers = 0;
  private leave = () => {};
  /** Listens for as long as scenes show it: an event counts once, however many they are. */
  follow = (): (() => void) => {
    if (this.followers === 0)
      this.leave = subscribe(`user-chat-channel-${this.userId}`, 'my-event', this.hear, this.readMissed);
    this.followers += 1;
    return () => {
      this.followers -= 1;
      if (this.followers === 0) this.leave();
    };
  };

  tellRead = (): void => {
    this.state.set({ hasUnread: false });
    this.dispatch(readChat(this.id, this.userId, app.get().token));
  };

  /** What the user has typed and not sent. */
  draft = '';
  keepDraft(text: string): void {
    this.draft = text;
  }

  /** What came while nobody listened. */
  readMissed = async (): Promise<void> => {
    const isFirst = this.get().status === 'loading';
    const last = this.lastOfOthers();
    if ((await this.readNewest()) && !isFirst && this.lastOfOthers() !== last)
      this.state.set({ hasUnread: true });
  };

  private lastOfOthers = () =>
    shownOf(this.get().messages).find(({ message }) => !sameId(message.userId, this.userId))?.key;

  /** After a failure, and asked for by the user. */
  refresh = async (): Promise<void> => {
    this.state.set({ status: 'loading' });
    await this.readNewest();
  };

  more = async (): Promise<void> => {
    const { status, hasMore } = this.get();
    if (!hasMore || (status !== 'ready' && status !== 'moreFailed')) return;
    this.state.set({ status: 'more' });
    const hasWorked = await this.loadOlder();
    this.state.set({ status: hasWorked ? 'ready' : 'moreFailed' });
    if (!hasWorked) notify.toast(ERROR_MESSAGE);
  };

  private hear = (event: ChatMessage, isAgain: boolean): void => {
    const { userId: author, pushType, endChat } = event;
    // The end of a conversation may come without its id: then it is that of the open one.
    const id = event.chatChannelId ?? (author ? undefined : this.id);
    if (!sameId(id, this.id)) return;
    const isOwn = sameId(author, this.userId);
    if (author && isAgain) {
      // Sent twice or written twice: only what is stored tells.
      this.readNewest();
    } else if (author) {
      const message = readMessage(event);
      this.change(held => hear(held, message));
      if (!isOwn) this.state.set({ hasUnread: true });
      // Its place is known by its time alone.
      if (!message.time) this.readNewest();
    }
    const isOwnText = isOwn && pushType === 'MESSAGE';
    if (Number(endChat) === 1 && !isOwnText) this.state.set({ hasEnded: true });
  };

  private compose(text: string, time: string, file?: Attachment): ChatMessage {
    const { account } = app.get();
    return readMessage({
      userId: this.userId,
      userName: account?.first_name ?? '',
      userImageName: account?.image_name,
      chatChannelId: this.id,
      message: text,
      file_type: file ? kindOf(file.name) : '',
      file_name: file?.name,
      time,
      pushType: 'MESSAGE',
    });
  }

  /** Sends a text, or a file. It shows at once. */
  send(text: string, file?: Attachment): Promise<void> {
    const message = this.compose(text, localizeDate(new Date().toISOString()), file);
    return this.deliver({ key: moment(), message, file });
  }

  /** Has what was written before the application started, and keeps what is written from now on. */
  async keepTexts(): Promise<void> {
    const texts = unsentTextsOf(this.id, this.userId);
    for (const { text, time, after } of await texts.recall())
      this.change(held => recall(held, this.compose(text, time), after ?? Number.NaN));
    this.subscribe(() => texts.keep(this.get().messages.unsent));
  }

  /** Sends again what has failed, unless it turns out to have arrived. Where nobody can tell, the user decides. */
  retry = async ({ key }: Unsent): Promise<void> => {
    if (this.find(key)?.state === 'unclear') {
      this.mark(key, 'sought');
      // What was confirmed while the first page was on its way is in the second.
      for (let turn = 0; turn < 2 && this.find(key)?.state === 'sought'; turn += 1) {
        if (await this.readNewest()) continue;
        notify.toast(ERROR_MESSAGE);
        return this.mark(key, 'unclear');
      }
      if (this.find(key)?.state === 'sought') this.mark(key, 'doubtful');
    }
    if (this.find(key)?.state === 'doubtful') {
      if (!(await notify.confirm('Send again?', QUESTION, 'Send again'))) return;
    }
    const unsent = this.find(key);
    if (unsent?.state === 'failed' || unsent?.state === 'doubtful') await this.deliver(unsent);
  };

  /** Takes away what has failed. */
  discard = ({ key }: Unsent): void =>
    this.change(held => ({ ...held, unsent: held.unsent.filter(own => own.key !== key) }));

  private change(change: (messages: Messages) => Messages) {
    this.state.set({ messages: change(this.get().messages) });
  }

  private find = (key: number) => this.get().messages.unsent.find(entry => entry.key === key);

  private mark(key: number, state: Unsent['state']) {
    this.change(held => settle(held, key, state));
  }

  private async deliver({ key, message, file }: Pick<Unsent, 'key' | 'message' | 'file'>): Promise<void> {
    const isFirst = !this.get().messages.stored.length;
    this.change(held => write(held, { key, message, file }));
    const { token } = app.get();
    const base64 = file && (await readBase64(file.uri).catch(() => ''));
    if (file && !base64) {
      notify.toast("This file can't be read.");
      return this.mark(key, 'failed');
    }
    const outcome = await this.dispatch(
      file
        ? sendFile(this.id, this.userId, base64 as string, file.name, token)
        : sendMessage(this.userId, this.id, message.message, token),
    );
    if (outcome.kind === 'refused') {
      // The conversation may have ended while nobody listened. In silence: the user has just been told the reason.
      if (!isUnsent(outcome)) getChatMainInfo.ask(this.id, this.userId, token).then(this.takeHead);
      return this.mark(key, 'failed');
    }
    if (outcome.kind !== 'ok') return this.mark(key, 'unclear');
    this.mark(key, 'sent');
    this.dispatch(pushTrigger(token));
    // What is read tells where it stands, and whether it is among what came meanwhile.
    if (file || isFirst) await this.readNewest();
  }

  private async loadPage(skip: number): Promise<ChatMessage[] | undefined> {
    const { token } = app.get();
    const paging = { messageLimit: PAGE_SIZE, messageSkip: skip };
    const outcome = await this.dispatch(getChatHistory(this.id, this.userId, paging, token));
    return outcome.kind === 'ok' ? outcome.data.rows : undefined;
  }

  /** Reads back to what is held, so that nothing is missing between. */
  private async loadNewest(): Promise<boolean> {
    const asked = moment();
    let page: ChatMessage[] = [];
    for (let turn = 0; turn < MOST_PAGES_MISSED; turn++) {
      const older = await this.loadPage(page.length);
      if (asked < this.readAt) return true;
      // Nobody can take back what has been said: a platform that has none of it now is at fault.
      const isLost = !page.length && !older?.length && this.get().messages.stored.length > 0;
      if (!older || isLost) {
        if (this.get().status === 'loading') {
          this.state.set({ status: 'failed' });
          notify.toast(ERROR_MESSAGE);
        }
        return false;
      }
      page = joined(page, older);
      if (!this.get().messages.stored.length) this.state.set({ hasMore: page.length > 0 });
      const messages = withNewest(this.get().messages, page, asked);
      if (messages) return this.take(messages, asked);
      if (!older.length) break;
    }
    this.state.set({ hasMore: true });
    return this.take(withNewest({ ...this.get().messages, stored: [] }, page, asked) as Messages, asked);
  }

  private take(messages: Messages, asked: number): true {
    this.readAt = asked;
    const { status } = this.get();
    // An older page that is on its way goes on.
    const isAwaited = status === 'loading' || status === 'failed';
    this.state.set({ messages, status: isAwaited ? 'ready' : status });
    return true;
  }

  private async loadOlder(): Promise<boolean> {
    // Its place is counted from what is stored.
    if (this.get().messages.live.length && !(await this.readNewest())) return false;
    const skip = this.get().messages.stored.length;
    const page = await this.loadPage(skip);
    if (!page) return false;
    if (isWhole(this.get().messages, page)) {
      this.state.set({ hasMore: false });
      return true;
    }
    if (seemsRepeated(this.get().messages, page)) await this.readNewest();
    const moved = this.get().messages.stored.length - skip;
    // The list has begun anew meanwhile.
    if (moved < 0) return true;
    this.change(held => withOlder(held, page, moved));
    this.state.set({ hasMore: page.length > 0 });
    return true;
  }
}

const conversations = new Map<number, Conversation>();
session.whenEnded(() => conversations.clear());

export function conversationOf(id: number, userId: number, dispatch: Dispatch): Conversation {
  const held = conversations.get(id);
  if (held) return held;
  const conversation = new Conversation(id, userId, dispatch);
  conversations.set(id, conversation);
  conversation.keepTexts();
  return conversation;
}
