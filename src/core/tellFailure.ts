import { notify } from './notify';
import { type Failure, givesReason } from './operation';

const TRY_AGAIN = 'Something went wrong, please try again.';

/** For what the user sends: the platform's reason, if it has refused. */
export const tellFailure = ({ kind, message }: Failure): void => {
  notify.toast(kind === 'refused' ? message : TRY_AGAIN);
};

/** For lists, where a failure status says nothing that helps the user. */
export const tellReadFailure = (failure: Failure): void => {
  const { message, status = 0 } = failure;
  notify.toast(status > 0 && status < 400 && givesReason(failure) ? message : TRY_AGAIN);
};
