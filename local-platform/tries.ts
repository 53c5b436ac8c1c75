import { refuse } from './answers';

/** Slows down guessing: so many tries for a key within a while, then 429. */
export class Tries {
  private readonly times = new Map<string, number[]>();

  constructor(
    private readonly most: number,
    private readonly milliseconds: number,
  ) {}

  /** Call it before the check, so that guesses sent at once count too. */
  take(key: string) {
    const recent = (this.times.get(key) ?? []).filter(time => time > Date.now() - this.milliseconds);
    if (recent.length >= this.most) {
      const message = 'Too many tries. Please wait a minute and try again.';
      throw refuse(429, message, { error: message });
    }
    this.times.set(key, [...recent, Date.now()]);
  }

  forgive(key: string) {
    this.times.delete(key);
  }
}
