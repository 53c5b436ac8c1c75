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
  areEndsKnown,
  isUnsure,
  type Messages,
  noMessages,
  PAGE_SIZE,
  restoreUnsent,
  setUnsentState,
  shownOf,
  type Waiting,
  withHeard,
  withNewest,
  withoutUnsent,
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
import { isOlder, isWhole, moment, withOlderPage } from './storedMessages';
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

const QUESTION = 'Your message may have been sent already. Please check the chat first.';

/** The most messages to load after an absence. If more are missing, the list restarts with these. */
const MOST_MISSED = 100;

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
  private readonly sessionNumber = session.number;

  readonly get = this.state.get;
  readonly subscribe = this.state.subscribe;

  constructor(
    private readonly id: number,
    private readonly userId: number,
    private readonly dispatch: Dispatch,
  ) {}

  private showFailure(): void {
    // The session may have ended during the request: then the message isn't meant for the next user.
    if (session.number === this.sessionNumber) notify.toast(ERROR_MESSAGE);
  }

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
        this.readNewest,
      );
    this.followers += 1;
    return () => {
      this.followers -= 1;
      if (this.followers === 0) this.leave();
    };
  };

  private viewers = 0;
  /** Call it while the user sees the conversation. In other scenes its errors would be confusing. */
  view = (): (() => void) => {
    this.viewers += 1;
    return () => {
      this.viewers -= 1;
    };
  };

  /** False if the platform may still count messages as unread. Then the next ones that load are marked. */
  private isMarked = true;
  markLater = (): void => {
    this.isMarked = false;
  };
  markAsRead = async (): Promise<void> => {
    this.isMarked = this.get().messages.isLoaded;
    this.state.set({ hasUnread: false });
    const { kind } = await this.dispatch(readChat(this.id, this.userId, app.get().token));
    if (kind !== 'ok') this.markLater();
  };

  /** The text that the user has typed but not sent. */
  draft = '';
  keepDraft(text: string): void {
    this.draft = text;
  }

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
    if (!hasWorked && this.viewers) this.showFailure();
  };

  private handleEvent = (event: ChatMessage, isRepeated: boolean): void => {
    const { userId: author, pushType, endChat } = event;
    // The event that closes a conversation may lack its id: then it means the open one.
    const id = event.chatChannelId ?? (author ? undefined : this.id);
    if (!sameId(id, this.id)) return;
    const isOwn = sameId(author, this.userId);
    // A repeated event was either sent twice, or the text was written twice. An own message may be one of
    // those that were sent from here. In both cases only the stored messages can tell.
    const messages = isOwn || isRepeated ? undefined : withHeard(this.get().messages, readMessage(event));
    if (author && messages) this.state.set({ messages, hasUnread: true });
    else if (author) {
      if (!isOwn) this.markLater();
      this.readNewest();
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
    for (const { text, time, ...known } of await texts.recall()) {
      this.change(current => restoreUnsent(current, this.compose(text, time), known));
      this.lostAt = 0;
    }
    const keep = () => texts.keep(this.get().messages);
    this.subscribe(keep);
    // The user may have sent a text while the device was still reading the old ones.
    keep();
  }

  /** Sends a failed message again, unless the platform has it. If that stays unclear, the user decides. */
  retry = async ({ key }: Waiting): Promise<void> => {
    const isSought = () => this.find(key)?.state === 'sought';
    if (this.find(key)?.state === 'unclear') {
      this.mark(key, 'sought');
      // A message that is confirmed during the first request may only be in the second response.
      for (let turn = 0; turn < 2 && isSought(); turn += 1) {
        // Another request may have found out meanwhile what became of the message.
        if ((await this.readNewest()) || !isSought()) continue;
        this.showFailure();
        return this.mark(key, 'unclear');
      }
      if (isSought()) {
        this.mark(key, 'unclear');
        const since = this.find(key)?.since;
        const isAgreed = await notify.confirm('Send again?', QUESTION, 'Send again');
        // The answer only counts for the last try.
        if (!isAgreed || this.find(key)?.since !== since) return;
      }
    }
    const unsent = this.find(key);
    if (unsent?.state === 'failed' || unsent?.state === 'unclear') await this.deliver(unsent);
  };

  /** Removes a failed message. */
  discard = ({ key }: Waiting): void => this.change(current => withoutUnsent(current, key));

  private change(change: (messages: Messages) => Messages) {
    this.state.set({ messages: change(this.get().messages) });
  }

  private find = (key: number) => this.get().messages.waiting.find(entry => entry.key === key);

  /** Changes the state of an own message. The table in `messageList.ts` shows what ends each state. */
  private mark = (key: number, state: Waiting['state']) =>
    this.change(current => setUnsentState(current, key, state));

  private async deliver({ key, message, file }: Pick<Waiting, 'key' | 'message' | 'file'>): Promise<void> {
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
    if (outcome.kind !== 'ok') {
      this.lostAt = moment();
      return this.mark(key, 'unclear');
    }
    this.mark(key, 'sent');
    this.dispatch(pushTrigger(token));
    // The stored messages show where the new one belongs, and whether it has already arrived.
    if (file || !areEndsKnown(this.get().messages)) await this.readNewest();
  }

  /**
   * When the last response to a message was lost, as a number from `moment`. The platform may have the message, but
   * nobody has asked it to tell the others. The next page that loads makes up for that.
   */
  private lostAt = Number.POSITIVE_INFINITY;

  private async loadPage(skip: number, limit = PAGE_SIZE): Promise<ChatMessage[] | undefined> {
    const { token } = app.get();
    const paging = { messageLimit: limit, messageSkip: skip };
    const outcome = await this.dispatch(getChatHistory(this.id, this.userId, paging, token));
    return outcome.kind === 'ok' ? outcome.data.rows : undefined;
  }

  /**
   * Loads a page that reaches the messages that are already here, so that no gap remains. It is a single one,
   * because messages that arrive between two requests would move the second page.
   */
  private async loadNewest(): Promise<boolean> {
    const asked = moment();
    for (const limit of [PAGE_SIZE, MOST_MISSED]) {
      const page = await this.loadPage(0, limit);
      const { messages, status } = this.get();
      // Messages can't be deleted, so if the platform suddenly returns none, that is a failure.
      if (!page || (!page.length && messages.stored.length)) {
        if (status === 'loading') {
          this.state.set({ status: 'failed' });
          if (this.viewers) this.showFailure();
        }
        return false;
      }
      const joined = withNewest(messages, page, asked);
      if (!joined && limit < MOST_MISSED) continue;
      if (!joined || !messages.stored.length) this.state.set({ hasMore: page.length > 0 });
      if (this.lostAt < asked) {
        this.lostAt = Number.POSITIVE_INFINITY;
        this.dispatch(pushTrigger(app.get().token));
      }
      this.take(joined ?? (withNewest({ ...messages, stored: [] }, page, asked) as Messages));
      if (isUnsure(this.get().messages)) this.readNewest();
      break;
    }
    return true;
  }

  private take(messages: Messages): void {
    const { status } = this.get();
    const last = this.lastOfOthers();
    // Don't change the status while an older page is loading.
    const isAwaited = status === 'loading' || status === 'failed';
    this.state.set({ messages, status: isAwaited ? 'ready' : status });
    const hasNew = status !== 'loading' && this.lastOfOthers() !== last;
    if (hasNew || !this.isMarked) this.state.set({ hasUnread: true });
  }

  private async loadOlder(): Promise<boolean> {
    // `skip` is the length of `stored`, so first load what the platform has, too.
    const lacksSome = this.get().messages.waiting.some(({ state }) => state === 'sent');
    if (lacksSome && !(await this.readNewest())) return false;
    const { stored } = this.get().messages;
    const page = await this.loadPage(stored.length);
    if (!page) return false;
    if (isWhole(this.get().messages.stored, page)) {
      this.state.set({ hasMore: false });
      return true;
    }
    if (!isOlder(this.get().messages.stored, page) && !(await this.readNewest())) return false;
    const now = this.get().messages.stored;
    // The list was restarted during the request.
    if (now.at(-1)?.message !== stored.at(-1)?.message) return this.loadOlder();
    const joined = withOlderPage(now, page, now.length > stored.length);
    this.change(current => ({ ...current, stored: joined }));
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
