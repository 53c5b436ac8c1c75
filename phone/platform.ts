import { demoPassword, demoUsers } from '../local-platform/demoUsers';
import { AppConfig } from '../src/core/platform/config';
import { storage } from '../src/core/storage/storage';

/** Sends a request to the platform directly, without the application. */
export async function ask(path: string, body?: object, token = '') {
  const response = await fetch(AppConfig.API_URL + path, {
    method: body ? 'POST' : 'GET',
    headers: { 'content-type': 'application/json', authorization: `Bearer ${token}` },
    body: body && JSON.stringify(body),
  });
  return response.headers.get('content-type')?.includes('json') ? response.json() : null;
}

/** Stores a sign-in on the phone and returns its token. */
export async function storeSignIn(): Promise<string> {
  const credentials = { username: demoUsers.selma.email, password: demoPassword };
  const { user, token } = await ask('/api/v2/user/login', credentials);
  await Promise.all([
    storage.write('account', user),
    storage.write('token', token),
    storage.write('firstLaunch', false),
  ]);
  return token;
}
