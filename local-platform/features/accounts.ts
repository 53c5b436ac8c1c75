/*
 * Signs users in by password and keeps the tokens by which later requests are matched to a user. A
 * login counts the try, looks up the user, compares hashes and then stores a random token in
 * `sessions`; signing out deletes that one entry. The state is seeded with copies of the demo
 * users, so changes to an account don't reach the originals.
 */
import { randomBytes } from 'node:crypto';
import type { Account } from '#/core/records';
import { bare, refuse } from '../answers';
import { demoPassword, demoUsers } from '../demoUsers';
import { type Hash, hashSecret, matches } from '../passwords';
import type { Feature, PlatformState } from '../platform';
import { Tries } from '../tries';

interface Accounts {
  users: Account[];
  /** By user id. */
  passwords: Map<number, Promise<Hash>>;
  /** User ids by access token. */
  sessions: Map<string, number>;
  /**
   * Counted by trimmed, lower-case user name, whether or not such a user exists.
   */
  signInTries: Tries;
}

declare module '../platform' {
  interface PlatformState {
    accounts: Accounts;
  }
}

const MINUTE = 60_000;
/**
 * Hashed once for all demo users. It is kept as a promise, so loading the module doesn't wait for
 * it.
 */
const demoHash = hashSecret(demoPassword);

export const accounts: Feature = platform => {
  platform.seed('accounts', () => {
    const users = structuredClone(Object.values(demoUsers));
    return {
      users,
      passwords: new Map(users.map(user => [user.id, demoHash])),
      sessions: new Map(),
      signInTries: new Tries(5, MINUTE),
    };
  });

  platform.post('/api/v2/user/login', { auth: false }, async request => {
    const { signInTries, passwords } = platform.state.accounts;
    const userName = request.text('username').trim().toLowerCase();
    // This has to come before the first `await`: otherwise requests sent together could all reach
    // the comparison before any of them is counted.
    signInTries.take(userName);
    const user = userByName(platform.state, userName);
    const hash = await (user && passwords.get(user.id));
    // Hashes for unknown users too, so that the time taken doesn't tell who has an account.
    const isRight = await matches(request.text('password'), hash ?? (await demoHash));
    if (!user || !hash || !isRight) {
      const error = 'Wrong phone number, e-mail address or password.';
      throw refuse(401, error, { error });
    }
    // Reached only with the right password, so that earlier typing mistakes don't count against
    // the next sign-in.
    signInTries.forgive(userName);
    return { message: `Welcome back, ${user.name}`, user, token: signIn(platform.state, user) };
  });

  platform.post('/api/user/logout', request => {
    platform.state.accounts.sessions.delete(request.token);
    return { message: 'Signed out' };
  });

  platform.get('/api/user', request => bare(request.user));
};

/** Opens a session and gives its access token. */
export function signIn({ accounts }: PlatformState, user: Account) {
  const token = randomBytes(32).toString('base64url');
  accounts.sessions.set(token, user.id);
  return token;
}

/**
 * An unknown token gives `undefined` as the id, which matches no user, so the result is
 * `undefined` too.
 */
export function userOfToken({ accounts }: PlatformState, token: string) {
  const id = accounts.sessions.get(token);
  return accounts.users.find(user => user.id === id);
}

/** By e-mail address, or by dial code and number: "+264 81 123 4567" as well as "+264811234567". */
export function userByName({ accounts }: PlatformState, userName: string) {
  const name = userName.trim().toLowerCase();
  // "+264 81 123 4567" becomes "264811234567". The stored side starts with "+", which `slice(1)`
  // takes off before the two are compared.
  const digits = name.replace(/\D/g, '');
  return accounts.users.find(user =>
    name.includes('@')
      ? user.email.toLowerCase() === name
      : digits === (user.cellphone_country_code + user.cellphone).slice(1),
  );
}
