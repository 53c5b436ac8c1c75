import { observable } from './observable';
import { sameId, textOf } from './read';

export interface Toast {
  id: number;
  text: string;
}

export interface DialogButton {
  label: string;
  /** What `dialog` resolves with. */
  value: string;
  destructive?: boolean;
}

export interface Dialog {
  id: number;
  title: string;
  message: string;
  buttons: DialogButton[];
  /** Stands before all others and outlives the session. */
  isUrgent?: boolean;
  /** Called with the pressed button's value; with none when the dialog was dismissed. */
  close: (value?: string) => void;
  /** Resolves with that. */
  closed: Promise<string | undefined>;
}

/** What the in-app banner shows of a chat message. */
export interface MessageBanner {
  userName?: string;
  userImageName?: string | null;
  message?: string;
  /** The conversation it belongs to. */
  chatChannelId?: number | string;
}

/** What waits, and what opens when it is pressed. */
export interface Strip {
  text: string;
  onPress?: () => void;
}

interface Notices {
  toast: Toast | null;
  /** The first one is shown. */
  dialogs: Dialog[];
  banner: (MessageBanner & { id: number }) | null;
  strip: Strip | null;
}

const none: Notices = { toast: null, dialogs: [], banner: null, strip: null };

/** Drawn by the one `NoticeHost` at the root. */
export const notices = observable(none);

/** At the end of a session. Dialogs that are open then never resolve: whoever awaits one belongs to that session. */
export function forgetNotices(): void {
  const { dialogs, strip } = notices.get();
  notices.set({ ...none, dialogs: dialogs.filter(({ isUrgent }) => isUrgent), strip });
}

export const ERROR_MESSAGE = 'Something went wrong';

const TOAST_TIME = 3000;
const BANNER_TIME = 5000;
let lastId = 0;

function ask(question: Omit<Dialog, 'id' | 'close' | 'closed'>): Promise<string | undefined> {
  const id = ++lastId;
  let resolve: Dialog['close'] = () => {};
  const closed = new Promise<string | undefined>(settle => {
    resolve = settle;
  });
  const close = (value?: string) => {
    notices.set({ dialogs: notices.get().dialogs.filter(shown => shown.id !== id) });
    resolve(value);
  };
  const asked = { ...question, id, close, closed };
  const { dialogs } = notices.get();
  notices.set({
    dialogs: question.isUrgent ? [asked, ...dialogs.filter(shown => !shown.isUrgent)] : [...dialogs, asked],
  });
  return closed;
}

const dialog = (title: string, message: string, buttons: DialogButton[]) => ask({ title, message, buttons });

function showFor<Key extends 'toast' | 'banner'>(
  key: Key,
  notice: NonNullable<Notices[Key]>,
  time: number,
): Promise<void> {
  notices.set({ [key]: notice });
  return new Promise(resolve => {
    setTimeout(() => {
      if (notices.get()[key]?.id === notice.id) notices.set({ [key]: null });
      resolve();
    }, time);
  });
}

export const notify = {
  /** One line at the bottom for a short time. Nobody can wait for it. Without a text nothing shows. */
  toast: (text?: string): void => {
    if (text) notify.toastToEnd(text);
  },

  /** The same, for what leads on only once it has been read: nothing else may be held up by it. */
  toastToEnd: (text: string): Promise<void> => showFor('toast', { id: ++lastId, text }, TOAST_TIME),

  /** Resolves when the user has closed it. What is open already isn't said twice: several reads may fail at once. */
  alert: async (title: string, message = ''): Promise<void> => {
    const same = notices
      .get()
      .dialogs.find(shown => shown.title === title && shown.message === message && !shown.isUrgent);
    await (same?.closed ?? dialog(title, message, [{ label: 'OK', value: 'ok' }]));
  },

  /** True when the user agreed. */
  confirm: async (title: string, message: string, agree = 'OK', decline = 'Cancel'): Promise<boolean> => {
    const buttons = [
      { label: decline, value: 'no' },
      { label: agree, value: 'yes' },
    ];
    return (await dialog(title, message, buttons)) === 'yes';
  },

  /** Lets the user choose one of several; nothing when dismissed. */
  choose: dialog,

  /**
   * For what has to be known whatever happens, such as the end of an SOS: it stands before everything else until
   * the user closes it, also when the session ends. The next one takes its place, and it never resolves then.
   */
  urgent: (title: string, message: string, buttons: DialogButton[]) =>
    ask({ title, message, buttons, isUrgent: true }),

  /** Takes back what `urgent` shows and no longer holds; that never resolves then. */
  takeBackUrgent: (): void =>
    notices.set({ dialogs: notices.get().dialogs.filter(({ isUrgent }) => !isUrgent) }),

  /** Stays in sight above every scene, also when the session ends, until null or another one takes its place. */
  strip: (strip: Strip | null): void => notices.set({ strip }),

  /** Slides down for a chat message; a later one replaces it. */
  message: ({ userName, userImageName, message, chatChannelId }: MessageBanner): void => {
    // It is drawn above all scenes: nothing would be left if it couldn't be.
    const texts = { userName: textOf(userName), message: textOf(message) };
    showFor('banner', { id: ++lastId, userImageName, chatChannelId, ...texts }, BANNER_TIME);
  },

  /** Whoever reads the conversation itself needs no banner over its header. */
  messageRead: (conversation: number): void => {
    if (sameId(notices.get().banner?.chatChannelId, conversation)) notices.set({ banner: null });
  },
};
