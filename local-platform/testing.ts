/*
 * Gives tests a small client that passes requests directly to the Hono app and returns the status
 * with the parsed body. A caller keeps one token for its lifetime, and signing in produces a new
 * caller with the token from the response.
 */
import type { Account } from '#/core/platform/records';
import { demoPassword } from './demoUsers';
import type { Platform } from './platform';

/** Calls the platform as the application does, without a network. */
export function caller(platform: Platform, token?: string) {
  async function send(method: string, path: string, body?: object) {
    const headers: Record<string, string> = { Accept: 'application/json' };
    if (token) headers.Authorization = `Bearer ${token}`;
    // A form sets its own content type, because only the request knows the multipart boundary.
    if (body && !(body instanceof FormData)) headers['Content-Type'] = 'application/json';
    const response = await platform.app.request(path, {
      method,
      headers,
      body: body instanceof FormData ? body : JSON.stringify(body),
    });
    const text = await response.text();
    // biome-ignore lint/suspicious/noExplicitAny: each test knows the shape of its response
    const parsed: any = response.headers.get('content-type')?.includes('json') ? JSON.parse(text) : text;
    return { status: response.status, body: parsed };
  }

  return {
    get: (path: string) => send('GET', path),
    post: (path: string, body?: object) => send('POST', path, body),
    put: (path: string, body?: object) => send('PUT', path, body),
    patch: (path: string, body?: object) => send('PATCH', path, body),
    delete: (path: string) => send('DELETE', path),

    // The original caller stays signed out, so use the returned one. Each call makes a real login
    // request with the demo password.
    async signIn(user: Account) {
      const { body } = await send('POST', '/api/v2/user/login', {
        username: user.email,
        password: demoPassword,
      });
      return caller(platform, body.token);
    },
  };
}
