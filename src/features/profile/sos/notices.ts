import type { DialogButton } from '#/core/notices/notify';

/** What the user is told about an SOS that hasn't arrived. Notices are compared with `===`, so don't copy one. */
export interface SosNotice {
  title: string;
  message: string;
  buttons: DialogButton[];
  /** This line stays when the notice is closed, and opens it again. Without it, closing the notice ends the SOS. */
  strip?: string;
}

export const CLOSE = { label: 'CLOSE', value: 'close' };
export const SIGN_IN = { label: 'SIGN IN', value: 'signIn' };
export const SEND_AGAIN = { label: 'SEND AGAIN', value: 'again' };
export const END = { label: "DON'T SEND IT", value: 'end', destructive: true };

export const UNCONFIRMED: SosNotice = {
  title: 'Your SOS is not confirmed',
  message: 'It may not have arrived. Tap SEND AGAIN, and call somebody if you can.',
  buttons: [CLOSE, SEND_AGAIN],
};
/** The SOS is sent as soon as there is a connection: an injured user can't watch for it. */
export const OFFLINE: SosNotice = {
  title: 'Your SOS is not confirmed',
  message: 'There is no connection. Your SOS will be sent as soon as there is one. Call somebody if you can.',
  buttons: [END, CLOSE, SEND_AGAIN],
  strip: 'Your SOS waits for a connection',
};
export const SIGNED_OUT: SosNotice = {
  title: 'Your SOS was not sent',
  message: 'You have been signed out. Sign in to send it, or call for help.',
  buttons: [END, SIGN_IN],
  strip: 'Your SOS waits for you to sign in',
};
export const SIGNED_IN: SosNotice = {
  title: 'Your SOS is not sent yet',
  message: 'You are signed in again. Tap SEND AGAIN to send it now.',
  buttons: [CLOSE, SEND_AGAIN],
};
/** After a restart nothing is sent automatically. */
export const RESTARTED: SosNotice = {
  title: 'Your SOS is not confirmed',
  message: 'Your last SOS may not have arrived. If you need help, tap SEND AGAIN and call somebody.',
  buttons: [CLOSE, SEND_AGAIN],
};
export const refusal = (message: string): SosNotice => ({
  title: 'Error',
  message,
  buttons: [CLOSE, SEND_AGAIN],
});

/** Added to the news that an SOS has arrived, if that request had no location. Another request may have had one. */
export const PLACE_UNKNOWN = 'Your location may not be known. Call somebody and say where you are.';
