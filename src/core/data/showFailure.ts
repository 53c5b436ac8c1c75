import { notify } from '../notices/notify';
import { type Failure, givesReason } from './operation';

const TRY_AGAIN = 'Something went wrong, please try again.';

/** For submissions: shows the platform's reason if it has refused, else a general message. */
export const showFailure = ({ kind, message }: Failure): void => {
  notify.toast(kind === 'refused' ? message : TRY_AGAIN);
};

/** Adds advice to the message of a failure. The platform's own messages may end with a full stop already. */
export const withAdvice = ({ message }: Pick<Failure, 'message'>, advice: string): string =>
  `${message}${/[.!?]$/.test(message) ? '' : '.'}\n${advice}`;

/**
 * For submissions that must not be sent twice. If it is unknown whether the work was done, `advice` says what to
 * check first.
 */
export const noticeWithAdvice =
  (advice: string) =>
  (failure: Failure): void => {
    notify.alert('Error', failure.kind === 'refused' ? failure.message : withAdvice(failure, advice));
  };

/** For lists: shows the platform's message, but after an HTTP error a general one. */
export const showReadFailure = (failure: Failure): void => {
  const { message, status = 0 } = failure;
  notify.toast(status > 0 && status < 400 && givesReason(failure) ? message : TRY_AGAIN);
};
