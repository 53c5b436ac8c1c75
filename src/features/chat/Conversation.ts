import { type Dispatch, isUnsent, type Outcome } from '#/core/data/operation';
import type { PagerView } from '#/core/data/pager';
import { localizeDate } from '#/core/formats/serverTime';
import { ERROR_MESSAGE, notify } from '#/core/notices/notify';
import { observable } from '#/core/observable';
import { sameId } from '#/core/platform/read';
import { app } from '#/core/user/app';
import { session } from '#/core/user/session';
import { type Attachment, readBase64 } from '#/device/files';
import { subscribe } from '#/device/realtime';
import { kindOf } from './files';
import {
  addUnsent,
  applyEvent,
  isWhole,
  joined,
  type Messages,
  moment,
  noMessages,
  restoreUnsent,
  seemsRepeated,
  setUnsentState,
  shownOf,
  type Unsent,
  withNewest,
  withOlder,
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
  /** Someone else has written a message that isn't marked as read on the platform yet. */
  hasUnread: boolean;
  /** The conversation is closed, so nobody can write to it. */
  hasEnded: boolean;
}

const PAGE_SIZE = 20;

const QUESTION = 'Your message may have been sent already. Please check the chat first.';

/** The most pages to load after an absence. If more are missing, the list restarts at the newest page. */
const MOST_PAGES_MISSED = 5;

/**
 * One conversation, kept for the whole session: its messages are still here when its scene opens again, and
 * sending continues after the user has left the scene.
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
  /** When the newest of the applied responses was requested. Responses to earlier requests are ignored. */
  private readAt = 0;

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(
    private readonly id: number,
    private readonly userId: number,
    private readonly dispatch: Dispatch,
  ) {}

  /**
   * Loads the newest messages; resolves with false if that fails. Calls in the same moment share a request. A
   * later call starts another one, because on a broken connection the first response may never come.
   */
  readNewest = (): Promise<boolean> => {
    this.reading ??= Promise.resolve().then(() => {
      this.reading = undefined;
      return this.loadNewest();
    });
    return this.reading;
  };

  /** The last loaded header, which shows whether the user can write, also offline. */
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
  /**
   * Receives realtime events while any scene shows the conversation. All scenes share one subscription, so
   * that each event counts once.
   */
  follow = (): (() => void) => {
    if (this.followers === 0)
      this.leave = subscribe(
        `user-chat-channel-${this.userId}`,
        'my-event',
        this.handleEvent,
        this.readMissed,
      );
    this.followers += 1;
    return () => {
      this.followers -= 1;
      if (this.followers === 0) this.leave();
    };
  };

  markAsRead = (): void => {
    this.state.set({ hasUnread: false });
    this.dispatch(readChat(this.id, this.userId, app.get().token));
  };

  /** The text that the user has typed but not sent. */
  draft = '';
  keepDraft(text: string): void {
    this.draft = text;
  }

  /** Loads the messages that were missed while there were no realtime events. */
  readMissed = async (): Promise<void> => {
    const isFirst = this.get().status === 'loading';
    const last = this.lastOfOthers();
    if ((await this.readNewest()) && !isFirst && this.lastOfOthers() !== last)
      this.state.set({ hasUnread: true });
  };

  private lastOfOthers = () =>
    shownOf(this.get().messages).find(({ message }) => !sameId(message.userId, this.userId))?.key;

  /** Loads the messages again when the user asks for it after a failure. */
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

  private handleEvent = (event: ChatMessage, isRepeated: boolean): void => {
    const { userId: author, pushType, endChat } = event;
    // The event that closes a conversation may lack its id: then it means the open one.
    const id = event.chatChannelId ?? (author ? undefined : this.id);
    if (!sameId(id, this.id)) return;
    const isOwn = sameId(author, this.userId);
    if (author && isRepeated) {
      // Either the event was sent twice or the text was written twice: only the stored messages can tell.
      this.readNewest();
    } else if (author) {
      const message = readMessage(event);
      this.change(current => applyEvent(current, message));
      if (!isOwn) this.state.set({ hasUnread: true });
      // Without a time the message can't be sorted into the list, so load it.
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

  /** Sends a text or a file. The message is shown at once. */
  send(text: string, file?: Attachment): Promise<void> {
    const message = this.compose(text, localizeDate(new Date().toISOString()), file);
    return this.deliver({ key: moment(), message, file });
  }

  /** Restores the unsent texts from before the application restarted, and stores new ones from then on. */
  async keepTexts(): Promise<void> {
    const texts = unsentTextsOf(this.id, this.userId);
    for (const { text, time, after } of await texts.recall())
      this.change(current => restoreUnsent(current, this.compose(text, time), after ?? Number.NaN));
    this.subscribe(() => texts.keep(this.get().messages));
  }

  /** Sends a failed message again, unless the platform has it. If that stays unclear, the user decides. */
  retry = async ({ key }: Unsent): Promise<void> => {
    if (this.find(key)?.state === 'unclear') {
      this.mark(key, 'sought');
      // A message that is confirmed during the first request may only be in the second response.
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

  /** Removes a failed message. */
  discard = ({ key }: Unsent): void =>
    this.change(current => ({ ...current, unsent: current.unsent.filter(own => own.key !== key) }));

  private change(change: (messages: Messages) => Messages) {
    this.state.set({ messages: change(this.get().messages) });
  }

  private find = (key: number) => this.get().messages.unsent.find(entry => entry.key === key);

  private mark(key: number, state: Unsent['state']) {
    this.change(current => setUnsentState(current, key, state));
  }

  private async deliver({ key, message, file }: Pick<Unsent, 'key' | 'message' | 'file'>): Promise<void> {
    const isFirst = !this.get().messages.stored.length;
    this.change(current => addUnsent(current, { key, message, file }));
    const { token } = app.get();
    const base64 = file && (await readBase64(file.uri).catch(() => ''));
    if (file && !base64) {
      notify.toast("This file can't be opened.");
      return this.mark(key, 'failed');
    }
    const outcome = await this.dispatch(
      file
        ? sendFile(this.id, this.userId, base64 as string, file.name, token)
        : sendMessage(this.userId, this.id, message.message, token),
    );
    if (outcome.kind === 'refused') {
      // The conversation may have been closed without an event, so check it. Use `ask`, which shows no error:
      // the user has just read why the message was refused.
      if (!isUnsent(outcome)) getChatMainInfo.ask(this.id, this.userId, token).then(this.takeHead);
      return this.mark(key, 'failed');
    }
    if (outcome.kind !== 'ok') return this.mark(key, 'unclear');
    this.mark(key, 'sent');
    this.dispatch(pushTrigger(token));
    // The stored messages show where the new one belongs, and whether it has already arrived.
    if (file || isFirst) await this.readNewest();
  }

  private async loadPage(skip: number): Promise<ChatMessage[] | undefined> {
    const { token } = app.get();
    const paging = { messageLimit: PAGE_SIZE, messageSkip: skip };
    const outcome = await this.dispatch(getChatHistory(this.id, this.userId, paging, token));
    return outcome.kind === 'ok' ? outcome.data.rows : undefined;
  }

  /** Loads pages until they reach the messages that are already here, so that no gap remains. */
  private async loadNewest(): Promise<boolean> {
    const asked = moment();
    let page: ChatMessage[] = [];
    for (let turn = 0; turn < MOST_PAGES_MISSED; turn++) {
      const older = await this.loadPage(page.length);
      if (asked < this.readAt) return true;
      // Messages can't be deleted, so if the platform suddenly returns none, that is a failure.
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
    // Don't change the status while an older page is loading.
    const isAwaited = status === 'loading' || status === 'failed';
    this.state.set({ messages, status: isAwaited ? 'ready' : status });
    return true;
  }

  private async loadOlder(): Promise<boolean> {
    // `skip` is the length of `stored`, so first load the messages that are still in `live`.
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
    // The list was restarted during the request.
    if (moved < 0) return true;
    this.change(current => withOlder(current, page, moved));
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
