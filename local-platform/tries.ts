import { refuse } from './responses';

/** Limits guessing: after `most` tries for a key within some time, further tries are refused with 429. */
export class Tries {
  private readonly times = new Map<string, number[]>();

  constructor(
    private readonly most: number,
    private readonly milliseconds: number,
  ) {}

  /** Call it before the check, so that simultaneous guesses count too. */
  consume(key: string) {
    const recent = (this.times.get(key) ?? []).filter(time => time > Date.now() - this.milliseconds);
    if (recent.length >= this.most) {
      const message = 'Too many tries. Please wait a minute and try again.';
      throw refuse(429, message, { error: message });
    }
    this.times.set(key, [...recent, Date.now()]);
  }

  reset(key: string) {
    this.times.delete(key);
  }
}
