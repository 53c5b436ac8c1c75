import { randomInt } from 'node:crypto';

const LIFETIME = 10 * 60_000;
const MOST_TRIES = 5;

interface Code {
  digits: string;
  expires: number;
  triesLeft: number;
}

/** One-time codes of four digits, one at a time for each receiver and purpose. */
export class Codes {
  private readonly codes = new Map<string, Code>();

  make(to: string, purpose: string) {
    const digits = String(randomInt(10_000)).padStart(4, '0');
    this.codes.set(keyOf(to, purpose), {
      digits,
      expires: Date.now() + LIFETIME,
      triesLeft: MOST_TRIES,
    });
    return digits;
  }

  /** With `use: false` the code stays valid, because a later request sends it again. */
  check(to: string, purpose: string, digits: string, { use }: { use: boolean }) {
    const key = keyOf(to, purpose);
    const code = this.codes.get(key);
    if (!code || code.expires < Date.now() || code.triesLeft === 0) return false;
    if (code.digits !== digits) {
      code.triesLeft -= 1;
      return false;
    }
    if (use) this.codes.delete(key);
    return true;
  }
}

function keyOf(to: string, purpose: string) {
  return `${purpose} ${to.toLowerCase().replace(/\s/g, '')}`;
}
