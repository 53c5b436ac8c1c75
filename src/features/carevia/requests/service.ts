import { type Failure, givesReason } from '#/core/data/operation';
import { notify } from '#/core/notices/notify';
import { createApi, type PlatformResponse, type Token } from '#/core/platform/api';
import { AppConfig } from '#/core/platform/config';
import type { Fields } from '#/core/platform/http';
import { type Path, path, type Query } from '#/core/platform/path';
import type { CareviaSession } from '../records';

const host = createApi(AppConfig.CAREVIA_API_URL, path`/specialties/input`);

/** The part of the store that requests read: the telehealth service has its own sign-in and token. */
export interface SignedIn {
  carevia: { auth: CareviaSession | null };
}

/** Adds `success` to responses with a 2xx status, because the service may leave it out. */
async function addSuccess(asked: Promise<PlatformResponse>): Promise<PlatformResponse> {
  const reply = await asked;
  const { status, body } = reply;
  return status < 300 && body ? { ...reply, body: { ...body, success: body.success ?? true } } : reply;
}

type Send = (token: Token) => Promise<PlatformResponse>;

/** Used in place of a response if nobody is signed in: a real 401 would end the whole session. */
const notSignedIn: PlatformResponse = {
  status: 200,
  body: { success: false, message: 'Please close this service and open it again' },
};

/** Sends a request with the token that is in the store at that moment. */
const signed =
  (send: Send) =>
  async ({ carevia: { auth } }: SignedIn): Promise<PlatformResponse> =>
    auth ? addSuccess(send(auth.token)) : notSignedIn;

export const service = {
  get: (path: Path, query?: Query) => signed(token => host.get(path, token, query)),
  post: (path: Path, body: Fields) => signed(token => host.post(path, token, body)),
  put: (path: Path, body: Fields) => signed(token => host.put(path, token, body)),
  del: (path: Path) => signed(token => host.del(path, token)),
  /** Signs in with the platform's token, which proves who the user is. */
  signIn: (path: Path, body: Fields, platformToken: Token) =>
    addSuccess(host.post(path, platformToken, body)),
};

interface Envelope {
  message?: string;
}

/** For submissions whose response contains a message for the user. */
export const pickMessage = ({ message }: Envelope): string => message ?? '';
export const toastMessage = (message: string) => [() => notify.toast(message)];
export const alertMessage = (message: string) => [() => message && notify.alert('Info', message)];

/** Shows the service's own message in an alert, and a general one in a toast. */
export const showReason = (failure: Failure): void => {
  if (failure.kind === 'refused' && givesReason(failure)) notify.alert('Info', failure.message);
  else notify.toast(failure.message);
};
