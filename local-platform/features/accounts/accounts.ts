import { randomBytes } from 'node:crypto';
import type { Account } from '#/core/platform/records';
import { demoPassword, demoUsers } from '../../demoUsers';
import { type Hash, hashSecret, matches } from '../../passwords';
import type { Feature, PlatformState } from '../../platform';
import { refuse, withoutSuccessField } from '../../responses';
import { Tries } from '../../tries';

interface Accounts {
  users: Account[];
  /** By user id. */
  passwords: Map<number, Promise<Hash>>;
  /** User ids by access token. */
  sessions: Map<string, number>;
  /** Password tries, by user name. Tries to delete an account are counted separately, by user id. */
  passwordTries: Tries;
  /** Codes sent, by receiver. They are limited because each new code allows new guesses. */
  codeTries: Tries;
}

declare module '../../platform' {
  interface PlatformState {
    accounts: Accounts;
  }
}

const MINUTE = 60_000;
const NEW_PASSWORD = 'choose a new password';
const demoHash = hashSecret(demoPassword);

export const accounts: Feature = platform => {
  platform.seed('accounts', () => {
    const users = structuredClone(Object.values(demoUsers));
    return {
      users,
      passwords: new Map(users.map(user => [user.id, demoHash])),
      sessions: new Map(),
      passwordTries: new Tries(5, MINUTE),
      codeTries: new Tries(5, MINUTE),
    };
  });

  platform.post('/api/v2/user/login', { auth: false }, async request => {
    const { passwordTries, passwords } = platform.state.accounts;
    const userName = request.text('username').trim().toLowerCase();
    passwordTries.consume(userName);
    const user = userByName(platform.state, userName);
    const hash = await (user && passwords.get(user.id));
    // Compare a hash for unknown users too, so that the response time doesn't reveal who has an account.
    const isRight = await matches(request.text('password'), hash ?? (await demoHash));
    if (!user || !hash || !isRight) {
      const error = 'Wrong phone number, e-mail address or password.';
      throw refuse(401, error, { error });
    }
    passwordTries.reset(userName);
    return { message: `Welcome back, ${user.name}`, user, token: signIn(platform.state, user) };
  });

  platform.post('/api/user/logout', request => {
    platform.state.accounts.sessions.delete(request.token);
    return { message: 'Signed out' };
  });

  platform.get('/api/user', request => withoutSuccessField(request.user));

  platform.get('/api/user/forgotpassword/otp/:username', { auth: false }, request => {
    const userName = request.text('username').trim();
    platform.state.accounts.codeTries.consume(userName);
    if (userByName(platform.state, userName)) platform.sendCode(userName, NEW_PASSWORD);
    // The response is the same for everybody, so that it doesn't reveal who has an account.
    return { message: `We sent a code to ${userName}, if it has an account.` };
  });

  platform.post('/api/user/forgotpassword/otp/validate', { auth: false }, async request => {
    const userName = request.text('username').trim();
    const password = newPassword(request.text('password'));
    const user = userByName(platform.state, userName);
    if (!user || !platform.checkCode(userName, NEW_PASSWORD, request.text('otp'), { use: true })) {
      throw refuse(422, 'This code is wrong or too old. Ask for a new one.');
    }
    setPassword(platform.state, user, password);
    endSessions(platform.state, user);
    return { message: 'Your password is changed.' };
  });

  platform.post('/api/user/delete', async request => {
    const { accounts } = platform.state;
    const { user } = request;
    request.text('reason');
    const tries = `delete ${user.id}`;
    accounts.passwordTries.consume(tries);
    const hash = await accounts.passwords.get(user.id);
    if (!hash || !(await matches(request.text('password'), hash)))
      throw refuse(422, 'The password is wrong.');
    accounts.passwords.delete(user.id);
    endSessions(platform.state, user);
    accounts.users = accounts.users.filter(({ id }) => id !== user.id);
    return { message: 'Your account is deleted.' };
  });
};

/** Checks the rules that the application shows next to the password field. */
export function newPassword(password: string) {
  const rules = [/.{8}/, /[A-Z]/, /[a-z]/, /[0-9]/];
  if (rules.every(rule => rule.test(password))) return password;
  throw refuse(422, 'The password needs 8 characters, with upper and lower case letters and a number.');
}

export function setPassword({ accounts }: PlatformState, user: Account, password: string) {
  accounts.passwords.set(user.id, hashSecret(password));
}

function endSessions({ accounts }: PlatformState, user: Account) {
  for (const [token, id] of accounts.sessions) if (id === user.id) accounts.sessions.delete(token);
}

/** Starts a session and returns its access token. */
export function signIn({ accounts }: PlatformState, user: Account) {
  const token = randomBytes(32).toString('base64url');
  accounts.sessions.set(token, user.id);
  return token;
}

export function userOfToken({ accounts }: PlatformState, token: string) {
  const id = accounts.sessions.get(token);
  return accounts.users.find(user => user.id === id);
}

/** Finds a user by e-mail address, or by dial code and number: "+264 81 123 4567" or "+264811234567". */
export function userByName({ accounts }: PlatformState, userName: string) {
  const name = userName.trim().toLowerCase();
  const digits = name.replace(/\D/g, '');
  return accounts.users.find(user =>
    name.includes('@')
      ? user.email.toLowerCase() === name
      : digits === (user.cellphone_country_code + user.cellphone).slice(1),
  );
}
