import { observable } from '../observable';
import { sameId, textOf } from '../platform/read';

export interface Toast {
  id: number;
  text: string;
}

export interface DialogButton {
  label: string;
  /** The result of the dialog when this button is pressed. */
  value: string;
  destructive?: boolean;
}

export interface Dialog {
  id: number;
  title: string;
  message: string;
  buttons: DialogButton[];
  /** Shown before all other dialogs, and still open after a sign-out. */
  isUrgent?: boolean;
  /** Called with the pressed button's value; with none when the dialog was dismissed. */
  close: (value?: string) => void;
  /** Resolves with the value that `close` was called with. */
  closed: Promise<string | undefined>;
}

/** What the in-app banner shows of a chat message. */
export interface MessageBanner {
  userName?: string;
  userImageName?: string | null;
  message?: string;
  /** The conversation of the message. */
  chatChannelId?: number | string;
}

/** A line at the top of the screen about something that isn't finished, such as an SOS. */
export interface Strip {
  text: string;
  onPress?: () => void;
}

interface Notices {
  toast: Toast | null;
  /** Only the first one is visible. */
  dialogs: Dialog[];
  banner: (MessageBanner & { id: number }) | null;
  strip: Strip | null;
  /** Only urgent dialogs are shown now. */
  isQuiet: boolean;
}

const none: Notices = { toast: null, dialogs: [], banner: null, strip: null, isQuiet: false };

/** Drawn by the one `NoticeHost` at the root. */
export const notices = observable(none);

/** For the end of a session. Its open dialogs never resolve: the code that awaits them must not go on. */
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
  /** Shows a short text at the bottom for 3 seconds; nothing if it is empty. */
  toast: (text?: string): void => {
    if (text) notify.toastToEnd(text);
  },

  /** Like `toast`, but resolves when it has gone. Use it only to open the next scene after that. */
  toastToEnd: (text: string): Promise<void> => showFor('toast', { id: ++lastId, text }, TOAST_TIME),

  /**
   * Resolves when the user closes the alert. If the same alert is already open, it isn't shown twice, since
   * several requests may fail at once.
   */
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

  /** Resolves with the value of the chosen button; undefined if the dialog was dismissed. */
  choose: dialog,

  /**
   * For what the user must not miss, such as the end of an SOS. The dialog stays on top until the user closes
   * it, even after a sign-out. The next urgent one replaces it, and then it never resolves.
   */
  urgent: (title: string, message: string, buttons: DialogButton[]) =>
    ask({ title, message, buttons, isUrgent: true }),

  /** Removes an urgent dialog that is out of date. Its promise never resolves. */
  closeUrgent: (): void =>
    notices.set({ dialogs: notices.get().dialogs.filter(({ isUrgent }) => !isUrgent) }),

  /**
   * Hides toasts, and lets dialogs wait, except urgent ones. For the moments in which a user would take any other
   * message for the result of what they are doing.
   */
  quiet: (isQuiet: boolean): void => notices.set({ isQuiet }),

  /** Shows a line above every scene, even after a sign-out, until it is replaced or set to null. */
  strip: (strip: Strip | null): void => notices.set({ strip }),

  /** Shows a chat message in a banner at the top. The next message replaces it. */
  message: ({ userName, userImageName, message, chatChannelId }: MessageBanner): void => {
    // The banner has no error boundary: text that can't be rendered would crash the whole application.
    const texts = { userName: textOf(userName), message: textOf(message) };
    showFor('banner', { id: ++lastId, userImageName, chatChannelId, ...texts }, BANNER_TIME);
  },

  /** Removes the banner of a conversation that the user has open. */
  messageRead: (conversation: number): void => {
    if (sameId(notices.get().banner?.chatChannelId, conversation)) notices.set({ banner: null });
  },
};
