import { createApi, type Reply, type Token } from '#/core/api';
import { AppConfig } from '#/core/config';
import type { Fields } from '#/core/http';
import { notify } from '#/core/notify';
import { type Failure, givesReason } from '#/core/operation';
import { type Path, path, type Query } from '#/core/path';
import type { CareviaSession } from '../records';

const host = createApi(AppConfig.CAREVIA_API_URL, path`/specialties/input`);

/** What requests read of the store: the telehealth service has a sign-in of its own. */
export interface SignedIn {
  carevia: { auth: CareviaSession | null };
}

/** The service leaves `success` out where all went well. */
async function said(asked: Promise<Reply>): Promise<Reply> {
  const reply = await asked;
  const { status, body } = reply;
  return status < 300 && body ? { ...reply, body: { ...body, success: body.success ?? true } } : reply;
}

type Send = (token: Token) => Promise<Reply>;

/** The service would answer with 401, which ends the whole session and not only a visit that never began. */
const notSignedIn: Reply = { status: 200, body: { success: false, message: 'Please open telehealth again' } };

/** The token is that of the moment in which the request goes out. */
const signed =
  (send: Send) =>
  async ({ carevia: { auth } }: SignedIn): Promise<Reply> =>
    auth ? said(send(auth.token)) : notSignedIn;

export const service = {
  get: (path: Path, query?: Query) => signed(token => host.get(path, token, query)),
  post: (path: Path, body: Fields) => signed(token => host.post(path, token, body)),
  put: (path: Path, body: Fields) => signed(token => host.put(path, token, body)),
  del: (path: Path) => signed(token => host.del(path, token)),
  /** The platform's own token proves who signs in. */
  signIn: (path: Path, body: Fields, platformToken: Token) => said(host.post(path, platformToken, body)),
};

interface Envelope {
  message?: string;
}

/** For submissions whose answer is a sentence for the user. */
export const pickMessage = ({ message }: Envelope): string => message ?? '';
export const sayMessage = (message: string) => [() => notify.toast(message)];
export const showMessage = (message: string) => [() => message && notify.alert('Info', message)];

/** The service's own words in an alert, ours in a toast. */
export const tellReason = (failure: Failure): void => {
  if (failure.kind === 'refused' && givesReason(failure)) notify.alert('Info', failure.message);
  else notify.toast(failure.message);
};
