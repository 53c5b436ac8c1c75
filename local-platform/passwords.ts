/*
 * Turns secrets into salted scrypt hashes and checks a secret against such a hash.
 */
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify(scrypt) as (secret: string, salt: Buffer, length: number) => Promise<Buffer>;

export interface Hash {
  salt: Buffer;
  key: Buffer;
}

export async function hashSecret(secret: string): Promise<Hash> {
  const salt = randomBytes(16);
  return { salt, key: await derive(secret, salt, 32) };
}

export async function matches(secret: string, { salt, key }: Hash) {
  // `timingSafeEqual` throws if the lengths differ, so the new key is derived with the length of
  // the stored one.
  return timingSafeEqual(await derive(secret, salt, key.length), key);
}
